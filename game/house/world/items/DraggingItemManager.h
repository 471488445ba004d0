#pragma once
#include "DraggableBase.h"

namespace KivoWorld::House {

/// Knows all items that fingers hold now, for those who watch them or keep quiet meanwhile.
class DraggingItemManager {
public:
    Event<const std::vector<Ref<DraggableBase>>&> OnItemDragStart;
    Event<> OnItemDragEnd;                          ///< the last one is let go

    static DraggingItemManager& Instance() { return The<DraggingItemManager>(); }
    void OnDragStart(DraggableBase& item);
    void OnDragEnd(DraggableBase& item);
    Ref<DraggableBase> LastDraggable() const { return _draggingItems.empty() ? nullptr : _draggingItems.back(); }

private:
    std::vector<Ref<DraggableBase>> _draggingItems;
};

}
