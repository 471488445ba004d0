/*
 * Saves a sorting group's layer and order and writes them back on request. The first save is made
 * on creation, right after the group is found or added.
 */
#include "CacheSortingGroup.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House {

COMPONENT(CacheSortingGroup);

void CacheSortingGroup::OnCreate() {
    _sortingGroup = Object().GetOrAdd<SortingGroup>();
    Cache();
}

void CacheSortingGroup::Cache() {
    _cachedLayer = _sortingGroup->layer;
    _cachedOrder = _sortingGroup->order;
}

void CacheSortingGroup::ResetToCached() {
    _sortingGroup->layer = _cachedLayer;
    _sortingGroup->order = _cachedOrder;
}

}
