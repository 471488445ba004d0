#pragma once
#include "SignalTrigger.h"
#include "game/house/characters/walking/MinorItemToReachInfoHolder.h"

namespace KivoWorld::House {

class BarkState;
class DialogueState;

/// Something calls the actor. What can wait does so until the state has lasted a while.
class ComeHereItemTrigger : public SignalTrigger {
public:
    void TriggerStart(ActorDecision& actor) override;
    Ref<ActorState> TriggeredState() override;

private:
    void OnCreate() override;
    void Listen(bool isOn) override { Hear(isOn, MessageID::Gameplay_ComeHereItemClicked, this, &ComeHereItemTrigger::OnComeHere); }
    void OnComeHere(ItemToReachInfo item);
    void HandOn(const ItemToReachInfo& item);

    bool _acceptMinor = false;
    float _triggerMinorTime = 1;                    // seconds
    Ref<MinorItemToReachInfoHolder> _minorItemToReachInfoHolder;
    double _timeToTriggerMinor = 0;

    BOOST_DESCRIBE_CLASS(ComeHereItemTrigger, (SignalTrigger), (), (), (_acceptMinor, _triggerMinorTime))
};

/// What has called the actor does not need it any more.
class CancelComeHereItemTrigger : public SignalTrigger {
public:
    void TriggerStart(ActorDecision& actor) override;

private:
    void Listen(bool isOn) override { Hear(isOn, MessageID::Gameplay_ComeHereItemClicked, this, &CancelComeHereItemTrigger::OnComeHere); }
    void OnComeHere(ItemToReachInfo item) { _isSignalled |= !item.Come; }

    BOOST_DESCRIBE_CLASS(CancelComeHereItemTrigger, (SignalTrigger), (), (), ())
};

/// The actor is where it was called to, and does there what it was called for.
class ReachItemTrigger : public DecisionTrigger {
public:
    std::optional<House::ItemToReachInfo> ItemToReachInfo;

    void ResetTrigger() override { _reached = false; }
    Ref<ActorState> TriggeredState() override;
    /// Tells whoever has called, once.
    void OnReached();

private:
    Ref<DialogueState> _dialogueState;
    Ref<BarkState> _barkState;
    bool _reached = false;

    BOOST_DESCRIBE_CLASS(ReachItemTrigger, (DecisionTrigger), (OnReached), (), (_dialogueState, _barkState))
};

}
