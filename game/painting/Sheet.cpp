/*
 * Builds the triangles by which rays hit a picture, each corner with its place and its share of
 * the picture from 0 to 1. One SheetOver covers the whole box, the other only the cells with
 * something visible, and AddSheet gives the whole box to objects without a collider.
 */
#include "Sheet.h"
#include "engine/core/World.h"
#include "engine/draw/Drawable.h"

namespace Kiv::Painting {

static constexpr int CELL = 16;                             // texels

static void AddBox(std::vector<MeshCollider::Corner>& corners, const Box& area, const Box& share) {
    const Vec2 a = share.from, b{share.to.x, share.from.y}, c = share.to, d{share.from.x, share.to.y};
    // Two triangles that share the diagonal from a to c and wind the same way round.
    for (const Vec2& at : {a, b, c, a, c, d}) corners.push_back({Vec3(area.At(at), 0), at});
}

std::vector<MeshCollider::Corner> SheetOver(const Box& area) {
    std::vector<MeshCollider::Corner> corners;
    AddBox(corners, area, {{0, 0}, {1, 1}});
    return corners;
}

std::vector<MeshCollider::Corner> SheetOver(const Box& area, const draw::Image& picture) {
    const glm::ivec2 size{picture.width, picture.height};
    const auto isEmpty = [&](glm::ivec2 from) {
        // Cells at the far edges may be smaller than CELL, so the search ends with the picture.
        const glm::ivec2 to = min(from + CELL, size);
        for (int y = from.y; y < to.y; ++y)
            for (int x = from.x; x < to.x; ++x)
                if (picture.At(x, y)[3] != 0) return false;
        return true;
    };
    std::vector<MeshCollider::Corner> corners;
    for (int y = 0; y < size.y; y += CELL)
        for (int x = 0, begin = 0; x < size.x; x += CELL) {            // one box for all cells of a row that lie side by side
            if (isEmpty({x, y})) {
                begin = x + CELL;
                continue;
            }
            // The run goes on while the next cell shows something. In a picture 40 texels wide
            // with only the first cell clear, begin becomes 16, the cell at 16 waits, and the one
            // at 32 closes a box from 0.4 to 1.
            if (x + CELL < size.x && !isEmpty({x + CELL, y})) continue;
            AddBox(corners, area, {Vec2(begin, y) / Vec2(size), Vec2(min(glm::ivec2(x, y) + CELL, size)) / Vec2(size)});
            begin = x + CELL;
        }
    return corners;
}

void AddSheet(SceneObject& object) {
    // A collider that is already there keeps its triangles, even if it has none.
    if (object.Get<MeshCollider>()) return;
    Log::Info("You forgot about Mesh Collider :(, adding one...", object.Path());
    const auto collider = object.Add<MeshCollider>();
    if (const auto renderer = object.Get<Drawable>()) collider->triangles = SheetOver(renderer->Area());
}

}
