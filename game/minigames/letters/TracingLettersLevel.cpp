/*
 * Runs the end of a traced letter: OnFinish clears hints, reports the answer, shows an effect and
 * then hands over to the word's animation. OnFinishTrace passes the end on to the sequence that
 * the level belongs to, if there is one.
 */
#include "TracingLettersLevel.h"
#include "TracingLettersAnimation.h"
#include "engine/data/Describe.h"
#include "game/minigames/tracing/TracesSequence.h"
#include "game/playables/loop/HintSystem.h"
#include "game/presentation/effects/EffectController.h"

namespace KivoWorld::Playables::CategoryGames::TracingLetters {

COMPONENT(TracingLettersLevel);

static constexpr double EFFECT_SHOWS = 0.66;                // seconds

void TracingLettersLevel::OnStart() {
    TraceLevel::OnStart();
    if (!_sequenceCtrl) return;
    _sequenceCtrl->Initialize();
    _sequenceCtrl->Setup(*this);
}

Routine TracingLettersLevel::OnFinish() {
    if (const auto hints = HintSystem::Instance()) hints->ClearHints();
    ReportCorrect();
    _drawFinishedEffectController->Play();
    // The effect gets its 0.66 seconds before the spawned things are hidden and the word begins.
    AWAIT(Seconds(EFFECT_SHOWS));
    HideAllSpawnable();
    if (_sequenceCtrl) _sequenceCtrl->PlayCompleteAnimation(*CurrentTrace()->LoadedPointer());
    else {
        Log::Error("the letter has no word", Object().Path());
        // With no animation to run, the level ends itself here.
        OnFinishTrace();
    }
}

void TracingLettersLevel::OnFinishTrace() {
    if (Sequence) Sequence->OnFinishTrace();
}

void TracingLettersLevel::OnDestroy() {
    TraceLevel::OnDestroy();
    if (_drawFinishedEffectController) _drawFinishedEffectController->Stop();
}

}
