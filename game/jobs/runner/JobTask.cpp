/*
 * Takes a task from its start to the call that tells its owner it is over. StartTask keeps that
 * callback, EndTask either finishes at once or leaves it to the listeners of OnTaskWillEnd, and
 * Finish makes the call. A TapTask enters the same path when its object has been tapped and
 * released.
 */
#include "JobTask.h"
#include "engine/data/Describe.h"
#include "framework/core/log/KivLogger.h"
#include "game/playables/blocks/BcTappable.h"
#include "game/playables/blocks/TweenerHelper.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::Jobs {

COMPONENT(JobTask);
COMPONENT(TapTask);

static constexpr float BEAT = 1.2f, BEAT_TIME = 1;
static constexpr int BEATS = 100;

void JobTask::StartTask(const TaskEnd& onTaskEnd) {
    KivLogger::Log("StartTask " + Object().name);
    _onTaskEnd = onTaskEnd;
    OnTaskStartEvent();
    if (_finishTask) After(_finishTaskDelay, this, &JobTask::EndTask);
}

void JobTask::EndTask() {
    KivLogger::Log("EndTask " + Object().name);
    if (OnTaskWillEnd.All().empty()) Finish();
    else OnTaskWillEnd();
}

void JobTask::Finish() {
    // The callback is emptied before it is called, so a second Finish does nothing, and a callback
    // that starts this task again doesn't lose its new one.
    if (const auto end = std::exchange(_onTaskEnd, std::nullopt)) (*end)();
}

void TapTask::StartTask(const TaskEnd& onTaskEnd) {
    if (_bounceWhileWait) _sequence = Playables::TweenerHelper::BounceItem(Object(), BEAT, BEATS, BEAT_TIME);
    JobTask::StartTask(onTaskEnd);
    _tappable = Get<Playables::BcTappable>();
    _tappable->OnTapAndReleaseEvent.Add(this, &TapTask::OnTapAndRelease);
    if (const auto hints = Playables::HintSystem::Instance()) hints->ClearHints();      // the last one can still be touched
    _tappable->AddHint();
}

void TapTask::OnTapAndRelease() {
    _sequence.Kill();
    _tappable->OnTapAndReleaseEvent.Remove(this, &TapTask::OnTapAndRelease);
    OnTapAndReleaseEvent();
    EndTask();
}

}
