/*
 * Builds a figure from its drawing, with one Trace for each stroke, and leads through them in
 * order. OnCreate makes the traces, OnStart hides them all and GetPath shows the first that isn't
 * done. From then on OnUpdate watches the current trace; when it is done, GetPath moves on or sets
 * IsDone, which starts OnFinish and its closing show. Hints follow the current trace through its
 * OnTraceHandler.
 */
#include "TraceLevel.h"
#include "Strokes.h"
#include "TracesSequence.h"
#include "engine/core/Delay.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/loop/Difficulty.h"
#include "game/playables/loop/HintSystem.h"
#include "game/presentation/sound/GameSoundsHandler.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

using namespace Core::Helpers::Extensions;
using Presentation::GameSoundsBaseHandler;
using Presentation::SoundManagerGame;

COMPONENT(TraceLevel);

static constexpr double HINT_RESETS = 1, FORM_SHOWS = 1.2, NAME_SOUNDS = 0.5, INTRO_WAITS = 0.45;      // seconds

void TraceLevel::OnCreate() {
    if (_finalFormSvg) {
        // Remembered before FinalFormSvgVisible sets the scale to zero or animates it.
        _originalScaleFinalForm = _finalFormSvg->Object().scale;
        if (_finalFormSvg->art.empty()) _finalFormSvg->art = _figure;
    }
    for (const Stroke& stroke : ReadStrokes(_figure)) {
        const auto made = (IsDot(stroke) ? _dot : _stroke)->Instantiate(&Object(), [&](SceneObject& object) {
            // A dot's object moves to its point; a line's object stays put and its splines take
            // over the points, which are already relative to the figure.
            if (IsDot(stroke)) object.position = stroke[0].at;
            else for (const auto& way : object.GetAllBelow<Spline>(true)) way->points = stroke;
        });
        _traces.push_back(made->GetBelow<Trace>());
    }
}

void TraceLevel::Setup(TracesSequence& sequence) { Sequence = sequence; }

void TraceLevel::OnStart() {
    // CurrentTrace indexes the list unchecked, so nothing below may run without a stroke.
    if (_traces.empty()) return;
    for (const auto& trace : _traces) trace->Object().SetActive(false);
    Restart();
    GetPath();
    if (const auto sounds = GameSoundsBaseHandler::Instance()) sounds->OnIntroPlayed.Add(this, &TraceLevel::OnIntroPlayed);
    // On the first level the figure's introduction waits for the OnIntroPlayed event; on later
    // ones it starts right away.
    if (!GameSoundsBaseHandler::IsFirstLevel()) OnIntroPlayed();
    Decorate();
}

void TraceLevel::OnDestroy() { _scaleTween.Kill(); }

void TraceLevel::Decorate() {
    // Needs at least one configuration. Four give a bound of 3, which leaves out the last; a
    // single one gives max(1, 0) = 1 and is taken itself.
    const auto config = _stepConfig[std::size_t(ListExtensions::RandomInt(std::max(1, int(_stepConfig.size()) - 1)))];
    _color = config->PathsColor;
    for (const StepData& step : _stepData.empty() ? StepsByLength() : _stepData) {
        _traces.at(std::size_t(step.TraceToColor))->SetPathsColor(_color);
        const auto steps = _traces.at(std::size_t(step.StepController))->SpawnItemsOnPath();
        // Skips only the decorations: the stroke has its colour by now.
        if (!steps || step.StepAmount <= 0) continue;
        SpawningStepConfigTracingLetterExtensions::SetupStepController(*config, *steps->Get<SplineUser>(), step.StepAmount);
        steps->SetActive(true);
    }
}

std::vector<StepData> TraceLevel::StepsByLength() const {
    std::vector<StepData> steps;
    for (int i = 0; i < int(_traces.size()); ++i) {
        const auto& trace = *_traces[std::size_t(i)];
        // One lies at the beginning, hence the + 1: a length of 3.2 with a gap of 0.5 gives 6 + 1
        // = 7. An amount of 0 makes Decorate skip the stroke.
        steps.push_back({i, _stepGap > 0 && trace.Path() ? int(trace.Path()->Length() / _stepGap) + 1 : 0, i});
    }
    return steps;
}

// From stroke to stroke

void TraceLevel::Restart() {
    _currentPath = 0;
    IsDone = false;
    for (const auto& trace : _traces) {
        trace->Setup(trace == _traces.back());
        trace->Restart();
    }
    After(HINT_RESETS, this, &TraceLevel::ResetHint);
}

void TraceLevel::GetPath() {
    // At the last stroke _currentPath stays where it is and IsDone ends the loop, so CurrentTrace
    // remains valid after the figure is finished.
    while (CurrentTrace()->IsDone && !IsDone)
        if (CurrentTrace() == _traces.back()) IsDone = true;
        else ++_currentPath;
    CurrentTrace()->Object().SetActive(true);
    ResetHint();
}

void TraceLevel::OnUpdate() {
    // Reacts once to each stroke: afterwards either the current trace is one not yet done, or
    // IsDone is set.
    if (!_traces.empty() && !IsDone && CurrentTrace()->IsDone) OnFinishCurrentPath();
}

void TraceLevel::OnFinishCurrentPath() {
    GetPath();
    SoundManagerGame::PlaySfx(_finalSound, Object());
    if (IsDone) Start(OnFinish());
}

// Help

void TraceLevel::ResetHint() {
    const auto hints = HintSystem::Instance();
    if (!hints || IsDone) return;
    hints->ClearHints();
    // The hint begins where the line has come to, not at the start of the path.
    hints->AddHintTrace(CurrentTrace()->Path(), CurrentTrace()->Traced());
    CurrentTrace()->OnTraceHandler = Handler<double>(this, &TraceLevel::OnTraced);
}

void TraceLevel::OnTraced(double percent) {
    if (const auto hints = HintSystem::Instance()) hints->ResetTrace(percent);
}

// The end

Routine TraceLevel::OnFinish() {
    if (const auto hints = HintSystem::Instance()) hints->ClearHints();
    ReportCorrect();
    HideAllSpawnable();
    FinalFormSvgVisible(true);
    AWAIT(Seconds(FORM_SHOWS));
    PlayShapeName();
    AWAIT(Seconds(NAME_SOUNDS));
    // Reached 1.7 seconds after the last stroke, once the figure has shown itself and its name has
    // been started. The sequence then replaces the figure.
    if (Sequence) Sequence->OnFinishTrace();
}

void TraceLevel::ReportCorrect() {
    if (const auto points = PlayerSkillPointsToAdd::Instance()) points->OnCorrectAction();
}

void TraceLevel::FinalFormSvgVisible(bool isVisible) {
    if (!_finalFormSvg) return;
    SceneObject& form = _finalFormSvg->Object();
    // A tween still running would overwrite the scale set next.
    _scaleTween.Kill();
    form.scale = isVisible ? _originalScaleFinalForm : Vec3(0);
    form.SetActive(isVisible);
    if (!isVisible) return;
    if (!_randomFinalSvg.empty()) _finalFormSvg->art = ListExtensions::RandomEntry(_randomFinalSvg);
    // _maxScale is a scale in itself, not a factor: from an original of 1 the form swells to 1.1
    // and settles back to 1.
    _scaleTween = ::Sequence(this).Append(To(form, form.scale, Vec3(_maxScale), _scaleTimeUp).Ease(_startEase))
                      .Append(To(form, form.scale, _originalScaleFinalForm, _scaleTimedown).Ease(_endEase));
}

void TraceLevel::HideAllSpawnable() {
    for (const auto& trace : _traces) trace->HideSpawned();
}

void TraceLevel::PlayShapeName() { SoundManagerGame::PlaySfx(_shapeName, Object().Parent()); }

Routine TraceLevel::PlayIntroSound() {
    AWAIT(Seconds(INTRO_WAITS));
    // IsDone is asked after the wait, as the figure may have been finished meanwhile.
    if (_shapeIntro && !IsDone) SoundManagerGame::PlaySfx(_shapeIntro, Object().Parent());        // quick children are done before the game's introduction
}

}
