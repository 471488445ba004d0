/*
 * Turns the sum of both orders into the group's draw order and, where wanted, the node's local
 * depth: start 0 and order 30 give z -30.
 */
#include "TrashSortingSortable.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

COMPONENT(TrashSortingSortable);

float TrashSortingSortable::RefreshSortingOrder() {
    const int order = GetRealSortingOrder();
    if (_sortingGroup) _sortingGroup->order = order;
    if (_isNeedZOffset) _sortingOrderNode->position.z = float(_startZOffsetOrder + order * PER_SORTINGORDER_ZOFFSET);
    return _sortingOrderNode->WorldPosition().z;
}

void TrashSortingSortable::Reset() {
    if (_isNeedZOffset) _sortingOrderNode->position.z = 0;
}

}
