/*
 * Gives a slot's renderers and optional sorting group the layer and order for the outcome of a
 * drop.
 */
#include "BcSlotEvent.h"
#include "engine/data/Describe.h"
#include "engine/draw/SortingGroup.h"

namespace KivoWorld::Playables {

COMPONENT(BcSlotEvent);
COMPONENT(SlotLayerEvent);

void SlotLayerEvent::Apply(const std::vector<RendererLayerValue>& renderers, LayerName layer, int order) const {
    for (const auto& renderer : renderers) renderer.ApplyConfig(layer, order);
    if (_sortingGroup) Core::Helpers::Extensions::SortingExtensions::SetSortingGroupOrder(*_sortingGroup, layer, order);
}

Routine SlotLayerEvent::ApplySuccess() {
    // Until this frame is over, the look set by OnItemPositionedStarted stays.
    AWAIT(NextFrame());
    Apply(_onSuccessAttach, _layerOnSuccess, _orderOnSuccess);
}

}
