#pragma once
#include "engine/draw/SortingGroup.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

/// Draws its object by an order that changes with its place. What is drawn in front stands in front too, so that fingers find it first.
class TrashSortingSortable : public Component {
public:
    static constexpr int PER_SORTINGORDER_ZOFFSET = -1;

    void SetSortingOrder(int order) { _sortingOrder = order; }
    int GetSortingOrder() const { return _sortingOrder; }
    /// On top of the order, for a while.
    void SetSpecialSortingOrder(int order) { _SpecialSortingOrder = order; }
    int GetSpecialSortingOrder() const { return _SpecialSortingOrder; }
    void SetStartZOffsetOrder(int offset) { _startZOffsetOrder = offset; }
    int GetStartZOffsetOrder() const { return _startZOffsetOrder; }
    void SetNeedZOffset(bool isNeeded) { _isNeedZOffset = isNeeded; }
    int GetRealSortingOrder() const { return _sortingOrder + _SpecialSortingOrder; }
    Ref<::SortingGroup> SortingGroup() const { return _sortingGroup; }

    /// Returns how deep it stands in the world now.
    float RefreshSortingOrder();
    /// As deep as its parent.
    void Reset();

private:
    void OnCreate() override { _sortingGroup = Get<::SortingGroup>(); }

    Ref<SceneObject> _sortingOrderNode;
    int _sortingOrder = 0, _startZOffsetOrder = 0, _SpecialSortingOrder = 0;
    bool _isNeedZOffset = true;
    Ref<::SortingGroup> _sortingGroup;

    BOOST_DESCRIBE_CLASS(TrashSortingSortable, (Component), (), (), (_sortingOrderNode, _sortingOrder, _startZOffsetOrder, _SpecialSortingOrder, _isNeedZOffset))
};

}
