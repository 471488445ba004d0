/*
 * Moves a character along x and tells its ActorDecision where it is going. The way to an item ends
 * in OnReached, called at once or by the walk's callback, and that informs the trigger. A plain
 * walk is only started here, and leaving either state stops the walking.
 */
#include "WalkingStates.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/characters/triggers/VisitTriggers.h"

namespace KivoWorld::House {

COMPONENT(GoToItemState);
COMPONENT(WalkingState);
COMPONENT(IdleOnComfortZoneState);

// Needs the trigger, which OnEnter looks up if none was assigned; without an item the answer is
// the zero point.
Vec3 GoToItemState::ItemPosition() const { return _reachItemTrigger->ItemToReachInfo ? _reachItemTrigger->ItemToReachInfo->Position : Vec3(0); }

void GoToItemState::OnEnter() {
    _positionWasReached = false;
    if (!_reachItemTrigger) _reachItemTrigger = GetTrigger<ReachItemTrigger>();
    if (!_reachItemTrigger) throw std::runtime_error("ReachItemTrigger is no assigned to the GoToItemState component of " + Object().name);
    const ItemToReachInfo item = std::exchange(Args, {});
    _reachItemTrigger->ItemToReachInfo = item;
    // The nearest x within the offset: for an item at 5 with offset 1, who stands at 2 walks to 4,
    // and who stands at 4.5 has arrived already. A negative offset would break std::clamp, which
    // needs its bounds in order.
    const float here = Actor()->Object().WorldPosition().x, x = std::clamp(here, item.Position.x - item.Offset, item.Position.x + item.Offset);
    if (IsAbout(x, here)) return OnReached();
    Actor()->SetGoingTo({x, item.Position.y, item.Position.z});
    Actor()->Bridge()->WalkToX(x, [self = Ref(this)] { if (self) self->OnReached(); }, item.ReachExactPosition);
}

void GoToItemState::OnReached() {
    _positionWasReached = true;
    _reachItemTrigger->OnReached();
}

void GoToItemState::OnExit() {
    if (!_positionWasReached) Core::Messaging::MessageCenter::Instance().TriggerEvent(Core::Messaging::MessageID::Gameplay_GoToItemCancelled);
    Actor()->Bridge()->StopWalking();
}

void WalkingState::OnEnter() {
    SceneObject& actor = Actor()->Object();
    // Stores the new floor and compares the old one in one step. On a change, tweens end before
    // the position is set, as one still running could move the actor away again.
    if (std::exchange(Actor()->CurrentFloor, Args.ToFloor) != Args.ToFloor) {
        KillTweens(actor);                          // it may just have hopped off a seat
        Actor()->Bridge()->ReachFloor();
        actor.SetWorldPosition(Args.From);
    } else actor.SetWorldPosition({Args.From.x, actor.WorldPosition().y, Args.From.z});          // who comes down from a seat is still above
    Actor()->SetGoingTo(Args.To);
    Actor()->Bridge()->WalkToX(Args.To.x);
}

void WalkingState::OnExit() { Actor()->Bridge()->StopWalking(); }

void IdleOnComfortZoneState::OnEnter() {
    if (!Actor()->Bridge()->IsIn(_visibilityZone)) Actor()->Bridge()->ComfortZoneCheck();
}

}
