/*
 * Connects the dragging of an item with the body of a character. The bridge receives callbacks to
 * query, switch and stop the dragging, and is told in turn when the character leaves a floor and
 * reaches one. Picking up and letting go are passed on to the triggers below this object and to
 * the message center. A change of floor, by the camera during a drag or by the place where the
 * character lands, goes through MoveToFloor.
 */
#include "DraggableActor.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/characters/triggers/SignalTriggers.h"
#include "game/house/world/areas/ActionArea.h"
#include "game/house/world/camera/CameraController.h"
#include "game/house/world/camera/CameraFloorLevel.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(DraggableActor);

void DraggableActor::OnStart() {
    if (!_actorBridge) _actorBridge = Get<ActorBridge>();
    if (!_actorBridge) return;
    _actorBridge->SetDraggableDelegate([this] { return IsDraggable(); }, [this](bool isOn) { EnableDraggable(isOn); }, [this] { ForceStopDragging(); });
    _actorBridge->SetTweeningDelegate([this] { KillPositionSequence(); });
}

void DraggableActor::OnEnable() {
    DraggableItem::OnEnable();
    OnItemDragStart.Add(this, &DraggableActor::OnPickedUp);
    OnItemDragEnd.Add(this, &DraggableActor::OnReleased);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Gameplay_CameraChangedFloor, this, &DraggableActor::OnCameraChangedFloor);
}

void DraggableActor::OnDisable() {
    DraggableItem::OnDisable();
    OnItemDragStart.Remove(this, &DraggableActor::OnPickedUp);
    OnItemDragEnd.Remove(this, &DraggableActor::OnReleased);
    MessageCenter::Instance().RemoveEventListener(MessageID::Gameplay_CameraChangedFloor, this, &DraggableActor::OnCameraChangedFloor);
}

void DraggableActor::OnPickedUp(DraggableBase&) {
    // Lets OnCameraChangedFloor ignore changes of floor while nobody holds this character.
    _isHeld = true;
    if (_actorBridge) {
        _actorBridge->LeaveFloor();
        _actorBridge->StayAt();                     // in the hand it is before all
    }
    MessageCenter::Instance().TriggerEvent(MessageID::House_OnDraggingActor, true);
    for (const auto& trigger : Object().GetAllBelow<IsDraggedTrigger>()) trigger->OnDrag();
}

void DraggableActor::OnReleased(DraggableBase&) {
    _isHeld = false;
    // Triggers that wait for the end of a drag hear of it before those that wait for a drop.
    for (const auto& trigger : Object().GetAllBelow<IsDraggedTrigger>()) trigger->OnDrop();
    for (const auto& trigger : Object().GetAllBelow<IsDroppedTrigger>()) trigger->OnDrop();
    for (const auto& collider : _collider) collider->SetEnabled(false);
    // Counted in real time, so a slowed or halted game clock does not make the 1.5 seconds longer.
    After(UNTOUCHABLE, this, &DraggableActor::BecomeTouchable, Clock::Real);
    MessageCenter::Instance().TriggerEvent(MessageID::House_OnDraggingActor, false);
}

void DraggableActor::BecomeTouchable() {
    for (const auto& collider : _collider) collider->SetEnabled(true);
}

Ref<KivPlane> DraggableActor::FindDragPlane() {
    // The bridge's plane goes first; the item's own is used without a bridge or if it has none to
    // offer.
    const auto plane = _actorBridge ? _actorBridge->FindDragPlane() : nullptr;
    return plane ? plane : DraggableItem::FindDragPlane();
}

/// Whoever is held while another finger changes the floor comes along.
void DraggableActor::OnCameraChangedFloor() {
    if (!_isHeld || !_actorBridge) return;
    // The floor comes first, so that the bridge is asked for its drag plane when CurrentFloor is
    // already the new one.
    MoveToFloor(World::Get().First<CameraController>()->CurrentFloorLevelID());
    _kivDrag2D->DragAreaController().fallbackPlane = FindDragPlane();
}

void DraggableActor::OnPositionSequenceSetup(Interaction::ActionArea& area, const Tween& sequence, Vec3 targetPosition) {
    DraggableItem::OnPositionSequenceSetup(area, sequence, targetPosition);
    if (const auto floors = World::Get().First<CameraFloorLevelContainer>(); floors && _actorBridge) MoveToFloor(floors->GetNearestLevelIndex(targetPosition));
}

// The exchange stores the new floor and returns the old one, so the bridge gets the difference:
// from 1 to 3 it is 2, from 3 to 1 it is -2. Callers must have checked that there is a bridge.
void DraggableActor::MoveToFloor(int floor) { _actorBridge->LeaveFloor(floor - std::exchange(_actorBridge->Actor()->CurrentFloor, floor)); }

void DraggableActor::OnBeforeKillingPositionSequence() {
    DraggableItem::OnBeforeKillingPositionSequence();
    if (_actorBridge) _actorBridge->ReachFloor();
    // Comes last, so listeners find the bridge already told that the floor is reached.
    OnLanded();
}

}
