/*
 * Keeps held items in the order they were picked up. Each start is announced with the whole list,
 * an end only once the list is empty.
 */
#include "DraggingItemManager.h"

namespace KivoWorld::House {

void DraggingItemManager::OnDragStart(DraggableBase& item) {
    _draggingItems.push_back(item);
    OnItemDragStart(_draggingItems);
}

void DraggingItemManager::OnDragEnd(DraggableBase& item) {
    const auto held = std::ranges::find(_draggingItems, Ref(item));
    // An item reports its end on release and again when it is disabled; the second report must not
    // announce anything.
    if (held == _draggingItems.end()) return;
    _draggingItems.erase(held);
    if (_draggingItems.empty()) OnItemDragEnd();
}

}
