/*
 * Works out positions for items from a layout, a count and sizes. Line spreads a given number
 * along one axis, and Cells first finds how many fit. LocalPositions crosses the two axes, and
 * Positions adds the object's world position.
 */
#include "ItemArea.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Jobs {

COMPONENT(ItemArea);

/// The outer ones touch the ends.
static std::vector<float> Line(float length, float item, int count) {
    // A single item lies in the middle; the formula below would divide by zero.
    if (count == 1) return {0};
    // Length 3 with three items of 2 gives 6 - 2 = 4, so the places are -2, 0 and 2.
    const float room = std::max(length, float(count) * item) - item;
    std::vector<float> places;
    for (int i = 0; i < count; ++i) places.push_back(room * (float(i) / float(count - 1) - 0.5f));
    return places;
}

// The small addition keeps a quotient such as 2.99999 from being cut to 2. An item larger than the
// area still gets one cell.
static std::vector<float> Cells(float length, float item) { return Line(length, item, std::max(1, int(length / item + 1e-4f))); }

void ItemArea::UpdateLayoutAndItemCount(Layout layout, int count, Vec2 itemSize) {
    _layout = layout;
    _itemCount = count;
    _itemSize = itemSize;
}

std::vector<Vec3> ItemArea::LocalPositions() const {
    if (_itemCount <= 0) return {};
    const std::vector<float> middle{0};
    const auto columns = _layout == Layout::Vertical ? middle : _layout == Layout::All ? Cells(_size.x, _itemSize.x) : Line(_size.x, _itemSize.x, _itemCount);
    const auto rows = _layout == Layout::Horizontal ? middle : _layout == Layout::All ? Cells(_size.y, _itemSize.y) : Line(_size.y, _itemSize.y, _itemCount);
    std::vector<Vec3> places;
    for (const float x : columns)
        for (const float y : rows) places.push_back(Vec3(x, y, 0) * Object().WorldScale());
    return places;
}

std::vector<Vec3> ItemArea::Positions() const {
    auto places = LocalPositions();
    for (Vec3& place : places) place += Object().WorldPosition();
    return places;
}

}
