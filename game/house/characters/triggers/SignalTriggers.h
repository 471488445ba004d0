#pragma once
#include "SignalTrigger.h"
#include "game/core/helpers/Attributes.h"

namespace KivoWorld::House {

/// Opens when scene events or states say so.
class OnOffTrigger : public DecisionTrigger {
public:
    void TriggerStart(ActorDecision&) override { _activated = false; }
    void ResetTrigger() override { _activated = false; }
    Ref<ActorState> TriggeredState() override { return std::exchange(_activated, false) ? StateToEnter : nullptr; }
    void Activate() { _activated = true; }
    void Deactivate() { _activated = false; }

private:
    bool _activated = false;

    BOOST_DESCRIBE_CLASS(OnOffTrigger, (DecisionTrigger), (Activate, Deactivate), (), ())
};

/// The actor's walk is over, wherever it ended.
class EndWalkingTrigger : public SignalTrigger {
    void Listen(bool isOn) override;
    void OnEndWalking() { _isSignalled = true; }

    BOOST_DESCRIBE_CLASS(EndWalkingTrigger, (SignalTrigger), (), (), ())
};

/// Back to doing nothing.
class ForceIdleStateTrigger : public SignalTrigger {
public:
    void GoToIdleState() { _isSignalled = true; }
    void CancelGotoState() { _isSignalled = false; }

private:
    void OnCreate() override;

    BOOST_DESCRIBE_CLASS(ForceIdleStateTrigger, (SignalTrigger), (GoToIdleState, CancelGotoState), (), ())
};

/// Time to dress up, turned to something.
class DressingStateTrigger : public SignalTrigger {
public:
    void GoToDressingState(Ref<SceneObject> lookAt);

private:
    BOOST_DESCRIBE_CLASS(DressingStateTrigger, (SignalTrigger), (GoToDressingState), (), ())
};

/// The child picks the actor up.
class IsDraggedTrigger : public SignalTrigger {
public:
    void OnDrag() { _isSignalled = true; }
    /// Who had something to finish, like a drink, is no longer in the hand when he gets to it.
    void OnDrop() { _isSignalled = false; }

private:
    BOOST_DESCRIBE_CLASS(IsDraggedTrigger, (SignalTrigger), (OnDrag), (), ())
};

/// The child lets go of the actor.
class IsDroppedTrigger : public SignalTrigger {
public:
    void OnDrop() { _isSignalled = bool(_actor); }

private:
    BOOST_DESCRIBE_CLASS(IsDroppedTrigger, (SignalTrigger), (OnDrop), (), ())
};

/// Leads nowhere itself: a tap on the actor makes one of the events of a list happen, which other triggers hear of.
class TappedTrigger : public SignalTrigger {
    void OnCreate() override {}
    void Listen(bool isOn) override;
    void OnTapped();

    PeriodicEventAttribute() int _onTapped = 0;

    BOOST_DESCRIBE_CLASS(TappedTrigger, (SignalTrigger), (), (), (_onTapped))
};

}
