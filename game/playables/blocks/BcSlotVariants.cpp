/*
 * Varies how a slot takes its piece in: several pieces spread over points, a direct move without
 * the snapping flight, or a piece that shrinks away after arriving. The first two run the actions
 * for a correct piece on acceptance and skip BcSlot::OnItemPositioned, which would run them again
 * on arrival.
 */
#include "BcSlotVariants.h"
#include "BcDraggable.h"
#include "TweenerHelper.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"

namespace KivoWorld::Playables {

COMPONENT(BcSlotMultiple);
COMPONENT(BcSlotJustMove);
COMPONENT(BcSlotDestroy);

// Several

void BcSlotMultiple::PositionItem(BcDraggable& item, bool, std::optional<Vec2>) {
    // A piece that is already listed gets no second point and runs no actions.
    if (std::ranges::find(_attachedDraggables, Ref(item)) != _attachedDraggables.end()) return GiveUpMovingIn();
    InvokeExtensions::InvokeArray(_actionSlotReceivedObjectCorrect);
    item.SetColliderState(false);
    _attachedDraggables.push_back(item);
    StartPositionItemSequence(item, {});
}

void BcSlotMultiple::StartPositionItemSequence(BcDraggable& item, Vec2) {
    SceneObject& point = GetClosestSlotPoint(item);
    item.HangOn(Object());
    Bring(SnapTo(item, point));
}

void BcSlotMultiple::OnItemPositioned(BcDraggable& item) {
    ActionArea::OnItemPositioned(item);
    item.OnItemReachedDestinationSlot();
}

// A point is used up when it is handed out. With points 1 and 4 away, the first piece gets the
// nearer, the second the other, and a third falls back to the attach point.
SceneObject& BcSlotMultiple::GetClosestSlotPoint(const BcDraggable& item) {
    const auto closest = std::ranges::min_element(_cachedPosition, {}, [&](const auto& point) {
        return distance(point->WorldPosition(), item.Object().WorldPosition());
    });
    if (closest == _cachedPosition.end()) return AttachPoint();
    SceneObject& point = **closest;
    _cachedPosition.erase(closest);
    return point;
}

// Straight there

void BcSlotJustMove::PositionItem(BcDraggable& item, bool, std::optional<Vec2>) {
    InvokeExtensions::InvokeArray(_actionSlotReceivedObjectCorrect);
    item.SetColliderState(false);
    StartPositionItemSequence(item, {});
}

void BcSlotJustMove::StartPositionItemSequence(BcDraggable& item, Vec2) {
    if (IsItemTransitionSmooth) {
        _itemMoveTweener = MoveTo(item.Object(), Object().WorldPosition(), _smoothTime).Ease(Ease::Linear).OnDone([this, &item] { OnItemPositioned(item); });
        return;
    }
    // Hung on first, because the zero position below is relative to the parent. The smooth way
    // moves in world space and hangs the piece on at arrival.
    item.HangOn(Object());
    item.Object().position = Vec3(0);
    OnItemPositioned(item);
}

void BcSlotJustMove::OnItemPositioned(BcDraggable& item) {
    item.HangOn(Object());
    ActionArea::OnItemPositioned(item);
    item.OnItemReachedDestinationSlot();
}

void BcSlotJustMove::OnDestroy() {
    BcSlot::OnDestroy();
    _itemMoveTweener.Kill();
}

// Away

void BcSlotDestroy::OnItemPositioned(BcDraggable& item) {
    BcSlot::OnItemPositioned(item);
    // The piece is switched off at the end, not destroyed.
    _scalingSequence = TweenerHelper::ScaleDownItemDraggable(item, [](BcDraggable& gone) { gone.Object().SetActive(false); });
}

// The flight's callback uses this slot, so it must not outlive it.
void BcSlotDestroy::OnDestroy() {
    BcSlot::OnDestroy();
    MovingSequence.Kill();
    _scalingSequence.Kill();
}

}
