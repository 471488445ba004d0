/*
 * Sorts an object through its sorting group or, without one, through its drawing.
 * InitializeSorting finds which of the two there is and must run before the depth is changed,
 * since it also fills the materials and notes the original values. Every setter and getter then
 * asks for the group first.
 */
#include "DraggableSorting.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House {

BASE(DraggableSorting);

using namespace Core::Helpers::Extensions;

void DraggableSorting::InitializeSorting() {
    if (!_sortingGroup) _sortingGroup = Get<SortingGroup>();
    if (!_sortingGroup) {
        if (!_svgRenderer) _svgRenderer = Object().GetBelow<Drawable>();
        // Only while the list is empty, so a repeated call can't take a lifted material for the
        // drawing's own.
        if (_svgRenderer && _materials.empty()) {
            _materials = {_svgRenderer->material};
            // The order must follow the values of Depth, which serve as indexes into this list.
            for (const char* path : {MIDDLE_MATERIAL_PATH, FRONT_MATERIAL_PATH, DRAGGABLE_MATERIAL_PATH})
                _materials.push_back(Ref(World::Get().Load<Material>(path)));
        }
    }
    _originalMaterialDepth = _materialDepth;
    // Read after the search above, because without a group or drawing the order is just 0.
    _originalSortingOrder = GetSortingOrder();
}

void DraggableSorting::SetSortingLayerValueAndOrder(Depth materialDepth, LayerName sortingLayer, int sortingOrder) {
    // Only one step is remembered: setting the same depth twice makes both values equal.
    _cachedMaterialDepth = std::exchange(_materialDepth, materialDepth);
    const auto depth = std::size_t(materialDepth);
    if (_sortingGroup) {
        static constexpr int ORDERS[] = {SORTING_GROUP_ORDER_BACK, SORTING_GROUP_ORDER_MIDDLE, SORTING_GROUP_ORDER_FRONT, SORTING_GROUP_ORDER_DRAGGABLE};
        // Index 2 gives 100, for example; a depth beyond the table leaves the order as it was.
        if (depth < std::size(ORDERS)) _sortingGroup->order = ORDERS[depth];
    } else if (_svgRenderer) {
        if (depth < _materials.size()) _svgRenderer->material = _materials[depth];
        // A drawing needs both: the material for the depth, and the caller's layer and order.
        SetSorting(sortingLayer, sortingOrder);
    }
}

void DraggableSorting::SetSorting(LayerName sortingLayer, int sortingOrder) {
    if (_sortingGroup) SortingExtensions::SetSortingGroupOrder(*_sortingGroup, sortingLayer, sortingOrder);
    else if (_svgRenderer) SortingExtensions::SetRendererOrder(*_svgRenderer, sortingLayer, sortingOrder);
    else Log::Error(Object().name + " has neither a sorting group nor a drawing that could be sorted.", Object().Path());
}

// Without group or drawing the answer is 0, and no error is logged, unlike in SetSorting.
int DraggableSorting::GetLayerValue() { return _sortingGroup ? _sortingGroup->layer.index : _svgRenderer ? _svgRenderer->layer.index : 0; }
int DraggableSorting::GetSortingOrder() { return _sortingGroup ? _sortingGroup->order : _svgRenderer ? _svgRenderer->order : 0; }

SortedObject::LayerName DraggableSorting::GetSortingLayer() {
    return _sortingGroup ? SortingExtensions::NameOfLayer(_sortingGroup->layer)
         : _svgRenderer  ? SortingExtensions::NameOfLayer(_svgRenderer->layer) : LayerName::Background;
}

}
