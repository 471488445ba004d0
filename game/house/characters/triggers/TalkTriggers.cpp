/*
 * Opens the talking states: a message leaves its argument in the state and raises the signal, and
 * dialogues must also pass a switch and a check of the actor's walk.
 */
#include "TalkTriggers.h"
#include "engine/data/Describe.h"
#include "game/house/characters/body/ActorBridge.h"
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

/// Who is still on the way into the picture talks there, or the bubbles would stand beside another one.
Ref<ActorState> DialogueTrigger::TriggeredState() {
    // The signal is looked at but not taken, so the dialogue waits until the actor has arrived or
    // stopped.
    if (_isSignalled && _actor->IsInWalkingState() && !_actor->Bridge()->IsIn(VisibilityZone::COMFORT)) return nullptr;
    const auto state = SignalTrigger::TriggeredState();
    // The signal is already taken here, so a dialogue that meets a closed switch is lost.
    if (!state || !_activated) return nullptr;
    // An on-off trigger needs a new Activate for the next dialogue.
    _activated = DefaultActivation();
    return state;
}

Ref<ActorState> FinishedTalkingTrigger::TriggeredState() { return Dialogue::RuntimeDialoguePlayer::IsTalking() ? nullptr : StateToEnter; }

}
