/*
 * Keeps a window of items around the visible area of a long row. In each frame, ends that lie too
 * far outside are released through one callback, and neighbours are requested through the other
 * until the area is covered or the data ends. The index in an end item tells which neighbour comes
 * next, which is why tidying leaves at least one.
 */
#include "DragScrollList.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(DragScrollList);

void DragScrollList::Initialize(CreateListItem onCreateListItem, ReleaseListItem onReleaseListItem, int dataCount) {
    // Before the callbacks change, so that old items go back through the release callback they
    // came with.
    Uninitialize();
    _onCreateListItem = std::move(onCreateListItem);
    _onReleaseListItem = std::move(onReleaseListItem);
    _dataCount = dataCount;
    if (_dataCount > 0) _items.push_back(_onCreateListItem(0));
    Validate();
}

void DragScrollList::Uninitialize() {
    while (!_items.empty()) Release(true);
}

void DragScrollList::Release(bool isFirst) {
    const auto item = isFirst ? _items.front() : _items.back();
    isFirst ? _items.pop_front() : _items.pop_back();
    if (item) _onReleaseListItem(item);
}

Vec3 DragScrollList::PlaceOf(int index) const {
    const float way = _itemSpan * float(index);
    return _layoutType == LayoutType::Horizontal ? Vec3(way, 0, 0) : Vec3(0, way, 0);
}

Box DragScrollList::AreaOf(const DragScrollListItem& item) const {
    const Vec2 middle = Vec2(Object().FromWorld() * item.Object().WorldPosition()) + item.GetCenter(), half = item.GetSize() / 2.0f;
    return {middle - half, middle + half};
}

/// One more span than is seen, or the item beyond a gap would come and go in each frame.
bool DragScrollList::IsNear(const DragScrollListItem& item) const {
    return !AreaOf(item).Cut({_showArea.from - _itemSpan, _showArea.to + _itemSpan}).IsEmpty();
}

void DragScrollList::Validate() {
    if (_items.empty()) return;
    // Horizontal is 0 and Vertical 1, which are also the indices of x and y in a vector.
    const int axis = int(_layoutType);
    const auto tidy = [this](bool isFirst) {
        while (_items.size() > 1 && !IsNear(isFirst ? *_items.front() : *_items.back())) Release(isFirst);
    };
    tidy(true);
    tidy(false);
    // After a long throw the row is walked along, and what is left behind goes at once.
    while (_items.back()->Index < _dataCount - 1 && AreaOf(*_items.back()).to[axis] < _showArea.to[axis]) {
        _items.push_back(_onCreateListItem(_items.back()->Index + 1));
        tidy(true);
    }
    while (_items.front()->Index > 0 && AreaOf(*_items.front()).from[axis] > _showArea.from[axis]) {
        _items.push_front(_onCreateListItem(_items.front()->Index - 1));
        tidy(false);
    }
}

}
