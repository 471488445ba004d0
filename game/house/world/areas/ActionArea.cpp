/*
 * Takes dropped items, makes them children of the area and brings them to a place inside it.
 * TriggerAction decides, or passes the item to the fallback area; PositionItem then sets it down
 * at once or starts a tween, and both ways end in OnItemPositioned. ItemDraggableSequences holds
 * the running tweens, and picking an item up again ends its entry through OnActionInterrupted.
 */
#include "ActionArea.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/PhysicsExtensions.h"
#include "game/house/world/items/ItemTweens.h"

namespace KivoWorld::House::Interaction {

COMPONENT(ActionArea);
COMPONENT(AreaIdentification);

static constexpr float SAME_PLACE = 1e-5f;

void ActionArea::OnStart() {
    // The list is emptied before the loop, so it runs over its own copy and each entry is handled
    // once.
    for (const auto& item : std::exchange(ItemInitialized, {}))
        if (item) DoInitializeItem(*item);
}

void ActionArea::DoInitializeItem(DraggableBase& item) { item.SetSortingLayerValueAndOrder(_depth, GetSortingLayer(), GetSortingOrder()); }

void ActionArea::OnDestroy() {
    // The tweens call back into this area when they finish, so they must not outlive it.
    for (const auto& [item, sequence] : ItemDraggableSequences) sequence.Kill();
}

// Taking

bool ActionArea::TriggerAction(DraggableBase& item, bool useTween, std::optional<Vec2> desiredPosition, ForceReposition forceReposition) {
    // FORCE skips the question whether the item fits; ONLY_IF_FALLBACK doesn't skip it here.
    if (forceReposition == ForceReposition::FORCE || CanItemTriggerArea(item, false)) {
        OnActionTriggered(item);
        PositionItem(item, useTween, desiredPosition);
        return true;
    }
    if (!FallbackArea) return false;
    // Reached when the chain comes round: if A passes to B and B back to A, A refuses here instead
    // of recursing without end.
    if (_isPassingOn) {
        Log::Error("The fallback areas lead back to " + Object().name + ".", Object().Path());
        return false;
    }
    // The destructor clears the flag on every way out, also when an exception passes through.
    const struct Passing { bool& is; ~Passing() { is = false; } } passing{_isPassingOn = true};
    // ONLY_IF_FALLBACK turns into FORCE, so the next area takes the item unasked. FORCE itself
    // never gets this far.
    return FallbackArea->TriggerAction(item, useTween, desiredPosition,
        forceReposition == ForceReposition::ONLY_IF_FALLBACK ? ForceReposition::FORCE : ForceReposition::NONE);
}

void ActionArea::OnActionTriggered(DraggableBase& item) {
    item.OnTriggerAreaSuccessful(*this);
    _onActionTriggered();
    // Removed before it is added, so an item taken twice in a row still reports its pick-up only
    // once.
    item.OnItemDragStart.Remove(this, &ActionArea::OnActionInterrupted);
    item.OnItemDragStart.Add(this, &ActionArea::OnActionInterrupted);
}

void ActionArea::OnActionInterrupted(DraggableBase& item) {
    _onInterrupted();
    // The tween ends before the item is told, so it no longer pulls at an item that is being
    // dragged.
    TryKillItemDraggableSequence(item);
    item.OnItemDragStart.Remove(this, &ActionArea::OnActionInterrupted);
    item.OnActionInterrupted(*this);
}

// Placing

void ActionArea::PositionItem(DraggableBase& item, bool useTween, std::optional<Vec2> desiredPosition) {
    // Keeping the world place lets the glide start where the item was dropped, not where its old
    // local position would put it.
    item.Object().SetParent(Object(), Keep::WorldPlace);
    item.Object().SetIndex(-1);                     // before all that lies here, also if it lay here itself
    item.Object().position.z = 0;
    // The target is in world space; each way of placing converts it to the parent's space.
    const Vec2 target = GetItemTargetPosition(item.Object().WorldPosition(), desiredPosition);
    if (useTween) StartPositionItemSequence(item, target);
    else SetDown(item, target);
}

void ActionArea::SetDown(DraggableBase& item, Vec2 target) {
    SceneObject& object = item.Object();
    object.position = Vec3(object.Parent()->FromWorld() * target, 0);
    object.rotation = item.GetRotationByType();
    object.scale = Scale();
    // Raises the same events as a finished tween, so listeners needn't know which way was taken.
    OnItemPositioned(item);
}

Vec3 ActionArea::RandomPosition(Vec3 position) { return position + Vec3(The<Whim>().Between(-RANDOM_OFFSET, RANDOM_OFFSET), 0, 0); }

Vec2 ActionArea::GetItemTargetPosition(Vec2 itemPosition, std::optional<Vec2> desiredPosition) {
    const Vec2 wish = desiredPosition.value_or(itemPosition);
    // Without a wish the item stays where it is, and without a collider nothing limits the place.
    return AreaCollider ? GetClampPositionInArea(*AreaCollider, wish) : wish;
}

Vec2 ActionArea::GetClampPositionInArea(Collider& area, Vec2 targetPosition) {
    return Core::Helpers::Extensions::PhysicsExtensions::ClampInto(area, targetPosition);
}

void ActionArea::StartPositionItemSequence(DraggableBase& item, Vec2 targetPosition) {
    // One tween for each item: a second request is logged and dropped, and the first runs on.
    if (std::ranges::find(ItemDraggableSequences, Ref(item), &Placing::first) != ItemDraggableSequences.end())
        return Log::Error("ActionArea: item " + item.Object().name + " is trying to start position tween, while it's already in tweening!", Object().Path());
    SceneObject& object = item.Object();
    const Vec2 target = object.Parent()->FromWorld() * targetPosition;
    // The turn is given the time of the move, so that both end together.
    const float turns = ItemTweens::GetMoveTime(object.position, target);
    Sequence sequence(item);
    // An item that is already there, to within 0.00001, gets the placing animation instead of a
    // move.
    sequence.Append(distance(target, Vec2(object.position)) < SAME_PLACE ? DoPlaceSequence(item) : DoMoveSequence(item, target));
    sequence.Join(TurnTo(object, item.GetRotationByType(), turns));
    // The target is kept in local space. An item that asks for this ends at its place when the
    // tween is cut short, not halfway.
    if (item.ShouldSnapToTargetPositionOnKill()) sequence.OnKill([&object, target] { object.position = Vec3(target, 0); });
    // The item can still add to the sequence here; it gets the target in world space, unlike the
    // tweens above.
    item.OnPositionSequenceSetup(*this, sequence, Vec3(targetPosition, 0));
    ItemDraggableSequences.emplace_back(item, sequence);
}

Tween ActionArea::DoPlaceSequence(DraggableBase& item) {
    return ItemTweens::PlaceItemDraggable(item, [this](DraggableBase& placed) { OnItemPlaced(placed); });
}

Tween ActionArea::DoMoveSequence(DraggableBase& item, Vec2 localTargetPosition) {
    return ItemTweens::MoveItemDraggable(item, localTargetPosition, IsItemTransitionSmooth, [this](DraggableBase& placed) { OnItemPlaced(placed); });
}

void ActionArea::OnItemPositioned(DraggableBase& item) {
    OnPositionedItem(item);
    _onCompleteAttach();
    // Comes last, so the entry is still listed while the listeners run. After SetDown there is
    // usually no entry, and this does nothing.
    TryKillItemDraggableSequence(item);
}

void ActionArea::TryKillItemDraggableSequence(DraggableBase& item) {
    const auto found = std::ranges::find(ItemDraggableSequences, Ref(item), &Placing::first);
    if (found == ItemDraggableSequences.end()) return;
    // Copied because erasing makes the iterator invalid. The entry goes before the kill, so a
    // callback that leads back here finds nothing to kill again.
    const Tween sequence = found->second;
    ItemDraggableSequences.erase(found);
    item.OnBeforeKillingPositionSequence();
    sequence.Kill();
}

}
