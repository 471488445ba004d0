/*
 * Applies a layer and order to a piece's renderers and its optional sorting group, and lets solid
 * contacts end a drag.
 */
#include "BcDraggableEvent.h"
#include "common/input/KivDrag.h"
#include "engine/data/Describe.h"
#include "engine/draw/SortingGroup.h"
#include "engine/physics/Contact.h"

namespace KivoWorld::Playables {

using namespace Core::Helpers::Extensions;

COMPONENT(BcDraggableEvent);
COMPONENT(DraggableLayerEvent);
COMPONENT(DragCanceller);

void DraggableLayerEvent::Apply(LayerName layer, int order) const {
    for (const auto& renderer : _renderers) renderer.ApplyConfig(layer, order);
    if (_sortingGroup) SortingExtensions::SetSortingGroupOrder(*_sortingGroup, layer, order);
}

void DragCanceller::OnContactEnter(const Contact& contact) {
    // Passing through a trigger does not end the drag; a solid contact does.
    if (contact.isTrigger) return;
    if (const auto drag = contact.other.Get<KivCommon::KivDrag2D>()) drag->ForceStopDragging();
}

}
