/*
 * Measures how far an actor gets in a round of its walk animation and ends the walk when the
 * animation is no longer in it. The state machine tells when a state is entered and left, and the
 * difference in x goes to the actor's bridge. The behaviours find their actor through an
 * ActorReference on the same object.
 */
#include "WalkBehaviours.h"
#include "MinorItemToReachInfoHolder.h"
#include "engine/data/Describe.h"
#include "engine/motion/StateMachine.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"

namespace KivoWorld::House {

COMPONENT(ActorReference);
COMPONENT(WalkBehaviour);
COMPONENT(StopWalkBehaviour);
COMPONENT(MinorItemToReachInfoHolder);

void ActorReference::OnCreate() {
    // An actor that is already assigned is kept.
    if (!_actorDecision) _actorDecision = Object().GetAbove<ActorDecision>();
}

ActorDecision& ActorReference::Of(const Component& behaviour) {
    const auto reference = behaviour.Get<ActorReference>();
    if (!reference) throw std::runtime_error("The game object " + behaviour.Object().name + " should have an ActorReference component!");
    return *reference->Decision();
}

void WalkBehaviour::OnCreate() {
    const auto machine = Get<StateMachine>();
    machine->entered.Add(this, &WalkBehaviour::OnStateEntered);
    machine->left.Add(this, &WalkBehaviour::OnStateLeft);
}

// Noted for any state, since the tag is tested only on leaving.
void WalkBehaviour::OnStateEntered(std::string) { _from = ActorReference::Of(*this).Object().WorldPosition().x; }

void WalkBehaviour::OnStateLeft(std::string) {
    if (Get<StateMachine>()->Tag() != WALK_TAG) return;
    ActorDecision& actor = ActorReference::Of(*this);
    // Only the distance counts, not the direction: from 2 to 0.5 gives 1.5.
    actor.Bridge()->EndRound(std::abs(actor.Object().WorldPosition().x - _from));
}

void StopWalkBehaviour::OnEnable() {
    if (Get<StateMachine>()->Tag() != WalkBehaviour::WALK_TAG) ActorReference::Of(*this).Bridge()->StopWalking();
}

}
