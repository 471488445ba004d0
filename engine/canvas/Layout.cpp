#include "Layout.h"
#include "engine/data/Describe.h"

COMPONENT(Layout);

void Layout::OnArrange() {
    std::vector<SceneObject*> children;
    Object().EachActive([&](SceneObject& child) {
        const Vec2 stretch = child.anchor.Size();
        if (stretch.x == 0 || stretch.y == 0) children.push_back(&child);
    });
    const int count = int(children.size());
    if (!count) return FitTo(Object(), padding.from + padding.to, fit);
    const int across = columns ? columns : rows ? (count + rows - 1) / rows : count, down = rows ? rows : (count + across - 1) / across;
    const auto column = [&](int i) { return std::size_t(rows ? i / down : i % across); };
    const auto row = [&](int i) { return std::size_t(rows ? i % down : i / across); };

    std::vector<float> widths(std::size_t(across), cell.x), heights(std::size_t(down), cell.y);
    for (int i = 0; i < count; ++i) {
        const Vec2 size = children[std::size_t(i)]->Extent();
        widths[column(i)] = std::max(widths[column(i)], size.x);
        heights[row(i)] = std::max(heights[row(i)], size.y);
    }
    std::vector<Box> cells;                                 // from the first corner on, whichever that is
    std::vector<float> rowEnds(std::size_t(down), 0), columnEnds(std::size_t(across), 0);
    Vec2 all{0};
    for (int i = 0; i < count; ++i) {
        float &x = rowEnds[row(i)], &y = columnEnds[column(i)];
        const Vec2 size{ownWidths ? std::max(cell.x, children[std::size_t(i)]->Extent().x) : widths[column(i)], heights[row(i)]};
        cells.push_back({{x, y}, Vec2(x, y) + size});
        all = max(all, cells.back().to);
        x += size.x + spacing.x;
        y += size.y + spacing.y;
    }
    FitTo(Object(), all + padding.from + padding.to, fit);

    const Box bounds = Object().Bounds(), room{bounds.from + padding.from, bounds.to - padding.to};
    const Vec2 start = room.from + (room.Size() - all) * align;
    const bool isMirrored = from == Corner::TopRight || from == Corner::BottomRight, isUpwards = from == Corner::BottomLeft || from == Corner::BottomRight;
    for (int i = 0; i < count; ++i) {
        SceneObject& child = *children[std::size_t(i)];
        const Box& place = cells[std::size_t(i)];
        const Vec2 corner{isMirrored ? all.x - place.to.x : place.from.x, isUpwards ? place.from.y : all.y - place.to.y};
        const Vec2 pivot = start + corner + (place.Size() - child.Extent()) * alignInCell + child.Extent() * child.pivot;
        child.position = Vec3(pivot - bounds.At(child.anchor.At(child.pivot)), child.position.z);
    }
}
