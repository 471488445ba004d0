/*
 * Runs a session of tracing figures. LoadNextTrace takes figures off the front of the list until
 * Show finds one that can be traced; that figure reports back through OnFinishTrace, and
 * TransitionCorroutine then ends the level and either reaches the goal or brings the next figure.
 * _previousTrace owns the figure on stage, so it is destroyed before another is made.
 */
#include "TracesSequence.h"
#include "TracingLevelBuilder.h"
#include "engine/data/Describe.h"
#include "framework/core/log/KivLogger.h"
#include "game/playables/blocks/BcUpdateGoal.h"
#include "game/playables/loop/MinigameController.h"
#include "game/playables/loop/TransitionAnimation.h"
#include "game/presentation/sound/SoundManagerFeedBack.h"
#include "game/shell/assets/AssetLoader.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

COMPONENT(TracesSequence);

static constexpr const char* CLASS_NAME = "TracesSequence";
static constexpr double DELAY_TRANSITION_TIME = 1.5;        // seconds

void TracesSequence::LoadNextTrace() {
    _transition->Initialize();
    while (!_prefabLibrary.empty()) {
        const TemplateName figure = _prefabLibrary.front();
        _prefabLibrary.erase(_prefabLibrary.begin());
        // The list is injected afresh between levels and may name old figures again: after A, a
        // list of A, B, C goes on with B.
        if (std::ranges::find(_playedTraces, figure) != _playedTraces.end()) continue;
        // Noted before showing, so a figure that can't be traced isn't tried again either.
        _playedTraces.push_back(figure);
        if (Show(figure)) return;
    }
    Start(Finish());
}

Ref<TraceLevel> TracesSequence::Show(const TemplateName& figure) {
    CheckPrevious();
    Core::ContentManagement::AssetLoader::Load<SceneObject>(figure, [this](Ref<SceneObject> loaded) { if (loaded) _previousTrace = loaded->Instantiate(&Object()); });
    // Relies on Load having called back by now; otherwise _previousTrace is still null and the
    // figure counts as untraceable.
    const auto level = _previousTrace ? _previousTrace->GetBelow<TraceLevel>() : nullptr;
    if (level && !level->Traces().empty()) {
        level->Setup(*this);
        return level;
    }
    Log::Error("there is nothing to trace in " + figure, Object().Path());
    return nullptr;
}

void TracesSequence::CheckPrevious() {
    if (const auto figure = std::exchange(_previousTrace, nullptr)) figure->Destroy();
}

Routine TracesSequence::Finish() {
    KivLogger::LogError(CLASS_NAME, "Not enough traces was found for the session!");
    AWAIT(NextFrame());                                     // the stage may still be set up, and its goal not yet known
    _goal->OnReceiveTap();
}

Routine TracesSequence::TransitionCorroutine() {
    const auto game = MinigameController::Instance();
    AWAIT(Seconds(_delayToTraceNext));
    game->OnLevelEnds();
    Presentation::SoundManagerFeedBack::PlayFeedBackGreat();
    AWAIT(Seconds(DELAY_TRANSITION_TIME));
    if (game->LevelsToPlay() <= 0) {
        _goal->OnReceiveTap();
        co_return;
    }
    game->SaveSkillLevelAndUpdateDifficulty();
    // Asked for after the difficulty update, so that the list fits the new difficulty. With
    // another kind of generator the remaining list stays in use.
    if (const auto* builder = dynamic_cast<const TracingLevelBuilder*>(game->LevelGenerator().Get())) InjectLevelList(builder->TraceLevels());
    _transition->StartTransition();
    // The old figure stays until the transition's first part has had its time.
    AWAIT(Seconds(_transition->AnimInTime));
    LoadNextTrace();
    game->OnLevelStart();
}

}
