/*
 * Covers the object's rectangle with copies of one drawing, all from the same region and cut off
 * at the edges, while the update lets their offset wander.
 */
#include "Tiles.h"
#include "Sprite.h"
#include "Studio.h"
#include "View.h"
#include "engine/data/Describe.h"

COMPONENT(Tiles);

static constexpr float MOST = 64;                           // in a row

void Tiles::OnUpdate() {
    if (speed != Vec2(0)) offset += speed * float(World::Get().time.delta);
}

void Tiles::Paint(const View& view, draw::Studio& studio) {
    if (art.empty()) return;
    const Vec2 own = Sprite::AreaOf(art).Size();
    const Box area = Area();
    // No side is shorter than a 64th of the area, which bounds the loops: 1280 units need tiles of
    // at least 20.
    const Vec2 size = max(Vec2(tile.x > 0 ? tile.x : own.x, tile.y > 0 ? tile.y : own.y), area.Size() / MOST);
    draw::Region region = studio.art.Get(art, std::max(size.x, size.y) * view.PixelsPerUnit()).region;
    // From the middle of the outermost pixels on: tiles join without a seam.
    region.from += region.texel / 2.0f;
    region.to -= region.texel / 2.0f;
    // Starts at most one tile before the edge: with tiles of 100, an offset of 30 starts at -70
    // and one of 100 at 0.
    const Vec2 start = area.from + offset - ceil(offset / size) * size;
    for (float y = start.y; y < area.to.y; y += size.y)
        for (float x = start.x; x < area.to.x; x += size.x) {
            const Box whole{{x, y}, Vec2(x, y) + size}, seen = whole.Cut(area);
            if (!seen.IsEmpty()) view.Draw(region, seen, Tint(), {(seen.from - whole.from) / size, (seen.to - whole.from) / size});
        }
}
