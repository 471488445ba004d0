/*
 * Sends an item home to the parent, position and rotation that KeepPlace stored, at creation or
 * later. ReturnToOriginalPosition locks the item and builds the way back as one sequence, and
 * OnReturned unlocks it and tells the listeners.
 */
#include "ReturningItem.h"
#include "engine/data/Describe.h"
#include "game/house/world/items/ItemTweens.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::Jobs {

COMPONENT(ReturningItem);

void ReturningItem::OnCreate() {
    DraggableItem::OnCreate();
    KeepPlace();
}

void ReturningItem::KeepPlace() {
    _originalParent = Object().Parent();
    _originalPosition = Object().position;
    _originalRotate = Object().rotation;
}

void ReturningItem::ReturnToOriginalPosition(float delay) {
    if (!_originalParent) return;
    EnableDraggable(false);
    SetSorting(GetSortingLayer(), _originalSortingOrder);           // the depth alone would hide it behind the room
    // The stored position was read under this parent, so the item must hang there again before the
    // time and the glide are worked out from it. It stays where it is seen meanwhile.
    Object().SetParent(*_originalParent, Keep::WorldPlace);
    const float time = House::ItemTweens::GetMoveTime(Object().position, _originalPosition);
    _wayBack.Kill();
    _wayBack = Sequence(Object());
    _wayBack.Interval(delay);
    _wayBack.Call([this] { onStartMoveBack(); });
    _wayBack.Append(To<Vec3>(Object(), Object().position, _originalPosition, time).Ease(Ease::InOutQuad));
    _wayBack.Join(TurnTo(Object(), _originalRotate, time));
    _wayBack.Join(To<Vec3>(Object(), Object().scale, Vec3(1), time));
    _wayBack.Call(this, &ReturningItem::OnReturned);
}

void ReturningItem::OnReturned() {
    EnableDraggable(true);
    onBackComplete();
}

void ReturningItem::AddHint(SceneObject& place) {
    _hintPlace = place;
    const auto hints = Playables::HintSystem::Instance();
    if (!hints) return;
    hints->ResetTouchTime();
    hints->AddHintDrag(place, _draggableCollider, 0);
}

}
