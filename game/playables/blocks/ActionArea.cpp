/*
 * Takes in a dropped piece: makes it a child, finds its target, and puts it there at once or by a
 * tween. TriggerAction locks the area until OnItemPositioned or an interruption opens it again.
 * The running tweens are kept with their pieces, so that a new drag can end the right one.
 */
#include "ActionArea.h"
#include "BcDraggable.h"
#include "TweenerHelper.h"
#include "engine/data/Describe.h"
#include "engine/physics/Shapes.h"

namespace KivoWorld::ComponentUtils {

BASE(ActionArea);

using namespace Playables;

static constexpr float SAME_PLACE = 1e-5f;

int ActionArea::GetLayerValue() { throw std::logic_error("an action area has no place among touchable things"); }
int ActionArea::GetSortingOrder() { return GetLayerValue(); }

bool ActionArea::TriggerAction(BcDraggable& item, bool useTween, std::optional<Vec2> position) {
    // A locked area refuses outright; its fallback is asked only when the piece does not fit.
    if (Locked) return false;
    if (!CanItemTriggerArea(item, false)) return FallbackArea && FallbackArea->TriggerAction(item, useTween, position);
    OnActionTriggered(item);
    // Both must be set before PositionItem, which without a tween calls OnItemPositioned at once.
    // Set afterwards, the lock would stay for good.
    Locked = true;
    _movingIn = item;
    PositionItem(item, useTween, position);
    return true;
}

bool ActionArea::ForceTriggerAction(BcDraggable& item, std::optional<Vec2> position) {
    if (Locked) return false;
    // Only the check here is forced; the fallback decides by its ordinary rules.
    if (!CanItemTriggerArea(item, true)) return FallbackArea && FallbackArea->TriggerAction(item, false, position);
    OnActionTriggered(item);
    PositionItem(item, false, position);
    return true;
}

void ActionArea::OnActionTriggered(BcDraggable& item) {
    // Removed first, so a piece that is dropped here twice is still heard only once.
    item.OnItemDragStart.Remove(this, &ActionArea::OnActionInterrupted);
    item.OnItemDragStart.Add(this, &ActionArea::OnActionInterrupted);
}

void ActionArea::OnActionInterrupted(BcDraggable& item) {
    if (const Tween* sequence = FindSequence(item)) sequence->Kill();
    ForgetSequence(item);
    // A piece that already lay here can be dragged off while another comes in; the lock then stays
    // for the other.
    if (IsMovingIn(item)) GiveUpMovingIn();
    item.OnItemDragStart.Remove(this, &ActionArea::OnActionInterrupted);
}

void ActionArea::PositionItem(BcDraggable& item, bool useTween, std::optional<Vec2> position) {
    SceneObject& object = item.Object();
    item.HangOn(Object());
    object.position.z = 0;
    const Vec2 target = GetTargetPosition(object.WorldPosition(), position);
    if (useTween) StartPositionItemSequence(item, target);
    else {
        object.SetWorldPosition(Vec3(target, 0));
        // World depth 0 need not be depth 0 below this parent, so the local one is set again.
        object.position.z = 0;
        object.rotation = Angles();
        object.scale = Scale();
        OnItemPositioned(item);
    }
    // Without a tween this comes after OnItemPositioned, so overrides cannot rely on being called
    // first.
    OnItemPositioningStarted(item);
}

Vec2 ActionArea::GetTargetPosition(Vec2 itemPosition, std::optional<Vec2> desired) const {
    const Vec2 candidate = desired.value_or(itemPosition);
    const Collider* area = AreaCollider.Get();
    // Polygons and lines take the point as it is, even outside. Other shapes clamp it to their
    // bounding box: from (0, 0) to (4, 2), a drop at (5, 1) goes to (4, 1).
    if (!area || area->Contains(candidate) || dynamic_cast<const PolygonCollider*>(area) || dynamic_cast<const LineCollider*>(area)) return candidate;
    const Box bounds = area->Bounds();
    return clamp(candidate, bounds.from, bounds.to);
}

void ActionArea::StartPositionItemSequence(BcDraggable& item, Vec2 target) {
    if (FindSequence(item))
        return Log::Error("ActionArea: item " + item.Object().name + " is trying to start position tween, while it's already in tweening!", Object().Path());
    // In the parent's space, like the piece's own position that it is compared with.
    const Vec2 place = item.Object().Parent()->FromWorld() * target;
    const Tween move = distance(place, Vec2(item.Object().position)) < SAME_PLACE ? DoPlaceSequence(item)
        : TweenerHelper::MoveItemDraggable(item, place, IsItemTransitionSmooth, [this](BcDraggable& arrived) { OnItemPositioned(arrived); });
    _itemDraggableSequences.emplace_back(item, move);
}

Tween ActionArea::DoPlaceSequence(BcDraggable& item) {
    return TweenerHelper::PlaceItemDraggable(item, [this](BcDraggable& arrived) { OnItemPositioned(arrived); });
}

void ActionArea::OnItemPositioned(BcDraggable& item) {
    Locked = false;
    _movingIn = nullptr;
    // Otherwise the next tween of this piece would be refused as already running.
    ForgetSequence(item);
}

void ActionArea::OnDestroy() {
    // The tweens' callbacks hold this area's pointer and must not outlive it.
    for (const auto& [item, sequence] : _itemDraggableSequences) sequence.Kill();
}

// The pointer leads into the list and is good only until the list changes, so Kill comes before
// ForgetSequence.
Tween* ActionArea::FindSequence(const BcDraggable& item) {
    const auto found = std::ranges::find(_itemDraggableSequences, &item, [](const auto& entry) { return entry.first.Get(); });
    return found == _itemDraggableSequences.end() ? nullptr : &found->second;
}

void ActionArea::ForgetSequence(const BcDraggable& item) {
    // Entries whose piece is gone are cleared out along the way.
    std::erase_if(_itemDraggableSequences, [&](const auto& entry) { return !entry.first || entry.first.Get() == &item; });
}

}
