/*
 * Each child first gets a column and a row, then the cells are measured, and last the children are
 * placed in them. Until the final loop, offsets count rightwards and downwards from the first
 * corner, whichever it is; there they are turned to the real corner and to a y axis that grows
 * upwards. OnArrange leads through these steps, and Seat fills in the columns and rows that the
 * measuring depends on.
 */
#include "Layout.h"
#include "engine/data/Describe.h"

COMPONENT(Layout);

static constexpr float ROUNDING = 0.01f;

struct Layout::Place {
    SceneObject* child;
    Vec2 size;
    std::size_t column = 0, row = 0;
    Vec2 corner{0};                                         // from the first corner of the whole, whichever that is
};

// Columns win if both counts are set. With rows 2 alone, child 3 gets column 1 and row 1.
void Layout::Seat(std::vector<Place>& places) const {
    float widest = 0, end = 0;
    for (const Place& place : places) widest = std::max(widest, place.size.x);
    const float room = wraps ? Object().Extent().x - padding.from.x - padding.to.x + ROUNDING : INFINITY;
    std::size_t column = 0, row = 0;
    // When wrapping into a room of 100 with spacing 10, children 30 wide would end at 30, 70 and
    // 110, so the third opens a new row. The very first stays in row 0 however wide it is.
    for (std::size_t i = 0; i < places.size(); ++i) {
        Place& place = places[i];
        const float width = ownWidths ? place.size.x : widest;
        if (rows && !columns) column = i / std::size_t(rows), row = i % std::size_t(rows);
        else if (columns) column = i % std::size_t(columns), row = i / std::size_t(columns);
        else if (i && end + width > room) column = 0, ++row, end = 0;
        else column = i ? column + 1 : 0;
        place.column = column;
        place.row = row;
        end += width + spacing.x;
    }
}

void Layout::OnArrange() {
    std::vector<Place> places;
    Object().EachActive([&](SceneObject& child) {
        const Vec2 stretch = child.anchor.Size();
        if (stretch.x == 0 || stretch.y == 0) places.push_back({&child, max(cell, child.Extent())});
    });
    if (places.empty()) return FitTo(Object(), padding.from + padding.to, fit);
    Seat(places);

    // A column or row number stays below the number of children, so one slot for each child is
    // enough.
    std::vector<float> widths(places.size(), 0), heights(places.size(), 0), tops(places.size(), 0), ends(places.size(), 0);
    for (const Place& place : places) {
        widths[place.column] = std::max(widths[place.column], place.size.x);
        heights[place.row] = std::max(heights[place.row], place.size.y);
    }
    for (std::size_t row = 1; row < places.size(); ++row) tops[row] = tops[row - 1] + heights[row - 1] + spacing.y;
    Vec2 all{0};
    for (Place& place : places) {
        place.size = {ownWidths ? place.size.x : widths[place.column], heights[place.row]};
        place.corner = {ends[place.row], tops[place.row]};
        ends[place.row] += place.size.x + spacing.x;
        all = max(all, place.corner + place.size);
    }
    // An end includes the spacing behind the last cell, so that is given back: a whole of 320 and
    // a row whose end is 220, at spacing 10, leave 110 to share out.
    if (wraps) for (Place& place : places) place.corner.x += (all.x - ends[place.row] + spacing.x) * align.x;      // a short last row
    FitTo(Object(), all + padding.from + padding.to, fit);

    // Must be read after FitTo, which can change the rectangle.
    const Box bounds = Object().Bounds(), room{bounds.from + padding.from, bounds.to - padding.to};
    const Vec2 start = room.from + (room.Size() - all) * align;
    const bool isMirrored = from == Corner::TopRight || from == Corner::BottomRight, isUpwards = from == Corner::BottomLeft || from == Corner::BottomRight;
    for (const auto& [child, size, column, row, corner] : places) {
        const Vec2 far = all - corner - size, low{isMirrored ? far.x : corner.x, isUpwards ? corner.y : far.y};
        const Vec2 pivot = start + low + (size - child->Extent()) * alignInCell + child->Extent() * child->pivot;
        // A position counts from the child's anchor point in this rectangle, so that point is
        // taken off.
        child->position = Vec3(pivot - bounds.At(child->anchor.At(child->pivot)), child->position.z);
    }
}
