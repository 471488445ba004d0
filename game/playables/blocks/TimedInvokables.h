#pragma once
#include "engine/core/Delay.h"
#include "engine/motion/StateMachine.h"
#include "game/actions/Invokable.h"
#include "game/core/helpers/Attributes.h"
#include "game/core/helpers/Chance.h"

namespace KivoWorld::Playables {

/// Fires all at once and then again after random pauses.
class RandomTimeInvokable : public Invokable {
public:
    void InvokeAction() override;
    /// Does not end the pause that is under way.
    void StartAnimation();
    void StopAnimation() { _timerHandle.Cancel(); }
    /// Once, beside the others.
    void TriggerInvokable();

private:
    void OnCreate() override;
    void OnDestroy() override { StopAnimation(); }
    void HandleOnTrigger();

    std::vector<Ref<Invokable>> _invokables;
    bool _playOnAwake = false;
    MinMaxRangeAttribute(0, 60) Core::Helpers::MinMaxRange _randomTime;  // seconds
    int _loopTimes = 0;                             // one more than it fires; -1: endless
    Delay _timerHandle;
    int _loopTimeRemaining = 0;

    BOOST_DESCRIBE_CLASS(RandomTimeInvokable, (Invokable), (StartAnimation, StopAnimation, TriggerInvokable), (),
                         (_invokables, _playOnAwake, _randomTime, _loopTimes))
};

/// Sets a trigger of a state machine after a moment, and then rests.
class PlayTrigger : public Invokable {
public:
    void InvokeAction() override { Play(); }
    void Play();

private:
    void OnEnable() override { _ready = true; }     // a rest that was under way has ended with the object
    Routine Run();

    Ref<StateMachine> _animator;                    // else the one of its own object
    std::string _triggerName;
    float _coolDown = 0.5f, _delay = 0.5f;          // seconds
    bool _ready = true;

    BOOST_DESCRIBE_CLASS(PlayTrigger, (Invokable), (Play), (), (_animator, _triggerName, _coolDown, _delay))
};

/// Now and then raises its event. Whoever owns it fires it in each frame.
class RandomTrigger : public Invokable {
public:
    void InvokeAction() override;

private:
    void OnStart() override { _currentTime = 0; }

    float _triggerChanger = 0.5f;                   // the share of frames in which it stays quiet
    float _intervalTime = 0;                        // seconds between two events, at least
    Event<> _onInvoke;
    float _currentTime = 0;

    BOOST_DESCRIBE_CLASS(RandomTrigger, (Invokable), (), (), (_triggerChanger, _intervalTime, _onInvoke))
};

/// Fires all whenever another period of the game's time begins.
class PeriodicInvokeAction : public Component {
public:
    void Start();
    void Stop() { _isStarted = false; }

private:
    void OnStart() override { Start(); }
    void OnUpdate() override;
    double PeriodAt(double time) const { return std::floor((time + World::MOMENT + _periodicCorrection) / _periodicInSecond); }

    float _periodicCorrection = 0, _periodicInSecond = 1;
    std::vector<Ref<Invokable>> _targets;
    bool _isStarted = false;
    double _lastUpdateTime = 0;

    BOOST_DESCRIBE_CLASS(PeriodicInvokeAction, (Component), (Start, Stop), (), (_periodicCorrection, _periodicInSecond, _targets))
};

}
