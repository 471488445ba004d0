/*
 * Lays dropped items on one shared point and turns them away once the limit is reached.
 * PositionItem asks IsFull, puts the item under the holder, notes it in _attachItems and then lets
 * it glide or sets it down. An interrupted action takes the item off that list, which frees its
 * place.
 */
#include "ActionAreaSlot.h"
#include "engine/data/Describe.h"
#include "game/house/world/items/ItemTweens.h"

namespace KivoWorld::House {

COMPONENT(ActionAreaSlot);

bool ActionAreaSlot::IsFull() {
    // Who was taken elsewhere without being dragged no longer counts.
    std::erase_if(_attachItems, [this](const auto& item) { return !item || !item->Object().IsBelow(Holder()); });
    return int(_attachItems.size()) >= _limitCount;
}

void ActionAreaSlot::PositionItem(DraggableBase& item, bool useTween, std::optional<Vec2>) {
    if (IsFull()) return item.OnTriggerAreaFailed();
    // The parent is set before the item is noted and moved: IsFull drops listed items that aren't
    // below the holder, and the glide turns its target into this parent's space.
    item.Object().SetParent(Holder(), Keep::WorldPlace);
    item.Object().position.z = 0;
    Vec3 target = (SlotAttachPoint ? *SlotAttachPoint : Object()).WorldPosition();
    if (_isRandom) target = RandomPosition(target);
    _attachItems.push_back(item);
    if (useTween) StartPositionItemSequence(item, target);
    else SetDown(item, target);
}

void ActionAreaSlot::StartPositionItemSequence(DraggableBase& item, Vec2 targetPosition) {
    StartLocalPositionItemSequence(item, item.Object().Parent()->FromWorld() * targetPosition);
}

void ActionAreaSlot::StartLocalPositionItemSequence(DraggableBase& item, Vec2 localTargetPosition) {
    item.Object().rotation = item.GetRotationByType();
    ItemDraggableSequences.emplace_back(item, ItemTweens::MoveItemDraggable(item, localTargetPosition, IsItemTransitionSmooth,
        [this](DraggableBase& placed) { OnItemPositioned(placed); }));
}

void ActionAreaSlot::OnActionInterrupted(DraggableBase& item) {
    ActionArea::OnActionInterrupted(item);
    Forget(item);
}

}
