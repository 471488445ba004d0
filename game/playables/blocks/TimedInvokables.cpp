/*
 * Fires actions by time in four independent ways: a list after random pauses, a trigger with a
 * delay and a rest, an event by chance, and a list at each new period. The first sets its own
 * timer again after firing, the second runs as a routine, and the others compare times whenever
 * they are called.
 */
#include "TimedInvokables.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"

namespace KivoWorld::Playables {

COMPONENT(RandomTimeInvokable);
COMPONENT(PlayTrigger);
COMPONENT(RandomTrigger);
COMPONENT(PeriodicInvokeAction);

void RandomTimeInvokable::OnCreate() {
    if (_playOnAwake) StartAnimation();
}

void RandomTimeInvokable::InvokeAction() {
    StopAnimation();
    StartAnimation();
}

void RandomTimeInvokable::StartAnimation() {
    _loopTimeRemaining = _loopTimes == -1 ? std::numeric_limits<int>::max() : _loopTimes;
    HandleOnTrigger();
}

void RandomTimeInvokable::TriggerInvokable() { InvokeExtensions::InvokeArray(_invokables); }

void RandomTimeInvokable::HandleOnTrigger() {
    // Counted down before the test: 3 fires twice, while 1 and 0 don't fire.
    if (--_loopTimeRemaining < 1) return;
    TriggerInvokable();
    _timerHandle.Cancel();
    _timerHandle = After(_randomTime.GetRandomValue(), this, &RandomTimeInvokable::HandleOnTrigger);
}

void PlayTrigger::Play() {
    if (_ready) Start(Run());
}

Routine PlayTrigger::Run() {
    AWAIT(Seconds(_delay));
    _ready = false;
    if (!_animator) _animator = Get<StateMachine>();
    if (_animator) _animator->On(_triggerName);
    AWAIT(Seconds(_coolDown));
    _ready = true;
}

void RandomTrigger::InvokeAction() {
    const float drawn = The<Random>().Between(0.0f, 1.0f);
    _currentTime += float(World::Get().time.delta);
    // Time adds up in quiet frames too, so once the interval is over the first draw above the
    // share fires.
    if (_triggerChanger >= drawn || _currentTime <= _intervalTime) return;
    _currentTime = 0;
    _onInvoke();
}

void PeriodicInvokeAction::Start() {
    _isStarted = true;
    _lastUpdateTime = 0;
}

void PeriodicInvokeAction::OnUpdate() {
    if (!_isStarted) return;
    const double last = std::exchange(_lastUpdateTime, World::Get().time.now);
    // With a period of 2 and no correction, going from 3.9 to 4.1 changes the index from 1 to 2
    // and fires. A frame that skips several periods fires once.
    if (PeriodAt(last) != PeriodAt(_lastUpdateTime)) InvokeExtensions::InvokeArray(_targets);
}

}
