/*
 * Keeps a countdown whose length the derived class supplies, either fixed or drawn from a range.
 * ResetTrigger loads it and TriggeredState uses it up.
 */
#pragma once
#include "game/core/helpers/Chance.h"
#include "game/house/characters/decision/DecisionTrigger.h"

namespace KivoWorld::House {

/// Opens after a time, which runs only while it is asked.
class WaitTriggerBase : public DecisionTrigger {
public:
    // The length is asked for at each reset, so a random wait is drawn anew.
    void ResetTrigger() override { _timeLeft = TimeToWait(); }
    Ref<ActorState> TriggeredState() override;
    // Replaces only what is left of the current wait; the next reset returns to TimeToWait.
    void UpdateTimeToWait(float seconds) { _timeLeft = seconds; }

protected:
    virtual float TimeToWait() const = 0;

private:
    float _timeLeft = 0;

    BOOST_DESCRIBE_CLASS(WaitTriggerBase, (DecisionTrigger), (), (), ())
};

class WaitTrigger : public WaitTriggerBase {
    float TimeToWait() const override { return _timeToWait; }

    float _timeToWait = 0;

    BOOST_DESCRIBE_CLASS(WaitTrigger, (WaitTriggerBase), (), (), (_timeToWait))
};

/// Another time whenever its state is entered.
class RandomWaitTrigger : public WaitTriggerBase {
    float TimeToWait() const override { return _rangeToWait.GetRandomValue(); }

    Core::Helpers::MinMaxRange _rangeToWait;

    BOOST_DESCRIBE_CLASS(RandomWaitTrigger, (WaitTriggerBase), (), (), (_rangeToWait))
};

}
