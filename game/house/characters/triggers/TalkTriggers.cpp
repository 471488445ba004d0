#include "TalkTriggers.h"
#include "engine/data/Describe.h"
#include "game/house/characters/dialogue/RuntimeDialoguePlayer.h"
#include "game/house/characters/states/TalkingStates.h"

namespace KivoWorld::House {

COMPONENT(BarkTrigger);
COMPONENT(DialogueTrigger);
COMPONENT(OnOffDialogueTrigger);
COMPONENT(FinishedTalkingTrigger);

void BarkTrigger::OnCreate() {
    DecisionTrigger::OnCreate();
    AssertStateToEnter<BarkState>();
}

void DialogueTrigger::OnCreate() {
    DecisionTrigger::OnCreate();
    AssertStateToEnter<DialogueState>();
}

void DialogueTrigger::TriggerStart(ActorDecision& actor) {
    MessageBasedWithArgTrigger::TriggerStart(actor);
    _activated = DefaultActivation();
}

Ref<ActorState> DialogueTrigger::TriggeredState() {
    const auto state = SignalTrigger::TriggeredState();
    if (!state || !_activated) return nullptr;
    _activated = DefaultActivation();
    return state;
}

Ref<ActorState> FinishedTalkingTrigger::TriggeredState() { return Dialogue::RuntimeDialoguePlayer::IsTalking() ? nullptr : StateToEnter; }

}
