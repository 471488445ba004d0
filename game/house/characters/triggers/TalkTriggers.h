#pragma once
#include "SignalTrigger.h"
#include "game/house/characters/dialogue/DialogueGraph.h"

namespace KivoWorld::House {

/// The actor is asked for a bark.
class BarkTrigger : public MessageBasedWithArgTrigger<int> {
public:
    BarkTrigger() : MessageBasedWithArgTrigger(MessageID::Gameplay_Bark) {}

private:
    void OnCreate() override;

    BOOST_DESCRIBE_CLASS(BarkTrigger, (MessageBasedWithArgTrigger<int>), (), (), ())
};

/// The actor is asked for a dialogue.
class DialogueTrigger : public MessageBasedWithArgTrigger<Ref<Dialogue::DialogueGraph>> {
public:
    DialogueTrigger() : MessageBasedWithArgTrigger(MessageID::Gameplay_DialogueRequired) {}
    void TriggerStart(ActorDecision& actor) override;
    Ref<ActorState> TriggeredState() override;

protected:
    /// Whether it takes part at all when its state is entered.
    virtual bool DefaultActivation() const { return true; }
    bool _activated = false;

private:
    void OnCreate() override;
    bool RemembersSignal() const override { return false; }

    BOOST_DESCRIBE_CLASS(DialogueTrigger, (MessageBasedWithArgTrigger<Ref<Dialogue::DialogueGraph>>), (), (), ())
};

/// Takes one dialogue after somebody has allowed it; others are forgotten.
class OnOffDialogueTrigger : public DialogueTrigger {
public:
    void Activate() { _activated = true; }
    void Deactivate() { _activated = false; }

private:
    bool DefaultActivation() const override { return false; }

    BOOST_DESCRIBE_CLASS(OnOffDialogueTrigger, (DialogueTrigger), (Activate, Deactivate), (), ())
};

/// Nobody talks any more.
class FinishedTalkingTrigger : public DecisionTrigger {
public:
    Ref<ActorState> TriggeredState() override;

private:
    BOOST_DESCRIBE_CLASS(FinishedTalkingTrigger, (DecisionTrigger), (), (), ())
};

}
