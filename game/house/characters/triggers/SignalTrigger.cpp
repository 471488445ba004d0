/*
 * Ties a signal to one actor: listening begins at TriggerStart and ends at ResetTrigger, and an
 * earlier signal survives either step only if RemembersSignal says so.
 */
#include "SignalTrigger.h"
#include "engine/data/Describe.h"
#include "game/house/characters/body/ActorBridge.h"

namespace KivoWorld::House {

BASE(SignalTrigger);
COMPONENT(MessageBasedTrigger);

Core::Messaging::MessageReceiverID SignalTrigger::Id() const { return {_actor->Bridge()->ActorId()}; }

void SignalTrigger::TriggerStart(ActorDecision& actor) {
    _isSignalled = _isSignalled && RemembersSignal();
    _actor = actor;
    Listen(true);
}

void SignalTrigger::ResetTrigger() {
    _isSignalled = _isSignalled && RemembersSignal();
    if (_actor) Listen(false);
    _actor = nullptr;
}

}
