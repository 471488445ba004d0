/*
 * Ties the drag and drop of the house to the stand: an area admits items by their kind and leaves
 * placing them to its listeners, while the item reports the outcome as an event.
 */
#include "IceCreamDraggable.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

using House::DraggableBase, House::Interaction::ActionArea;
COMPONENT(IceCreamDraggable);
COMPONENT(IceCreamActionArea);

void IceCreamDraggable::OnTriggerAreaSuccessful(ActionArea& area) { OnTriggerAreaSuccessfulAction(area.Get<IceCreamActionArea>()); }

bool IceCreamActionArea::CanItemTriggerArea(DraggableBase& item, bool) {
    const auto draggable = item.Get<IceCreamDraggable>();
    // Every bit of the kind must be set: with _receiveType 4 a Cone (4) passes, but a Garnish (5)
    // does not.
    return draggable && (_receiveType & int(draggable->DraggableType())) == int(draggable->DraggableType());
}

void IceCreamActionArea::PositionItem(DraggableBase& item, bool, std::optional<Vec2>) { OnPositionItem(item.Get<IceCreamDraggable>(), *this); }

}
