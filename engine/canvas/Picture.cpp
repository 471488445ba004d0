/*
 * OnDraw picks the region of a bitmap or drawing, scales it by the shape and hands it on to be
 * drawn whole, in part, in nine parts or as a fan. A texture goes before art, and with neither a
 * plain area is filled. Boxes have y upwards, while the ring reckons in shares of the picture with
 * y downwards.
 */
#include "Picture.h"
#include "engine/data/Describe.h"
#include "engine/draw/Studio.h"
#include "engine/text/Fit.h"

COMPONENT(Picture);

// A multiple of 8, so that the rays of an untrimmed picture also hit its four corners.
static constexpr int RING_PARTS = 32;

static void DrawStretched(const View& view, const draw::Region& region, Vec2 own, const Box& box, float border, const draw::Tint& tint) {
    // The border is a share of the drawing in one case and of the box in the other. A border of 60
    // in a drawing of 200 is 0.3; in a box of 100 by 400 it is held to 50, giving 0.5 across and
    // 0.125 up, so opposite corners meet but never overlap.
    const Vec2 size = box.Size(), share = border / own, edge = Vec2(std::min({border, size.x / 2, size.y / 2})) / size;
    const Vec2 places[] = {{0, 0}, edge, 1.0f - edge, {1, 1}}, parts[] = {{0, 0}, share, 1.0f - share, {1, 1}};
    const auto part = [](const Vec2 (&all)[4], int x, int y) { return Box{{all[x].x, all[y].y}, {all[x + 1].x, all[y + 1].y}}; };
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 3; ++x) {
            const Box place = part(places, x, y);
            view.Draw(region, {box.At(place.from), box.At(place.to)}, tint, part(parts, x, y));
        }
}

/// A fan from the top, clockwise, out to the rim of what is kept of the picture.
static void DrawRing(const View& view, const draw::Region& region, const Box& box, float filled, const draw::Tint& tint) {
    const auto ray = [&](float turn) {                      // shares, y downwards
        const Vec2 way{std::sin(turn * 6.2831853f), -std::cos(turn * 6.2831853f)};
        // The distance from the middle to the kept edge on the side the ray points to. The nearer
        // of the two edges ends the ray: an eighth of a turn in an untrimmed picture ends at (1,
        // 0), the upper right corner.
        const Vec2 room = mix(0.5f - region.trimAt, region.trimAt + region.trimSize - 0.5f, Vec2(greaterThan(way, Vec2(0))));
        return 0.5f + way * std::min(room.x / std::max(std::abs(way.x), 1e-6f), room.y / std::max(std::abs(way.y), 1e-6f));
    };
    const auto place = [&](Vec2 share) { return Vec3(box.At({share.x, 1 - share.y}), 0); };
    const auto at = [&](Vec2 share) { return mix(region.from, region.to, (share - region.trimAt) / region.trimSize); };
    // The last slice is cut to the exact share: 0.3 takes ten slices, the tenth ending at 0.3
    // instead of 0.3125.
    for (int i = 0; float(i) / RING_PARTS < filled; ++i) {
        const Vec2 middle(0.5f), a = ray(float(i) / RING_PARTS), b = ray(std::min(float(i + 1) / RING_PARTS, filled));
        view.Quad(region, {place(middle), place(a), place(b), place(b)}, {at(middle), at(a), at(b), at(b)}, tint);
    }
}

Vec2 Picture::OwnSize() const {
    if (texture) return {texture->Width(), texture->Height()};
    return art.empty() ? Object().Extent() : draw::VectorArt::BoxOf(art).Size();
}

void Picture::TakeOwnSize() { FitTo(Object(), OwnSize(), Fit::Both); }

void Picture::OnDraw(const View& view) {
    const Box bounds = Object().Bounds();
    // Comes before all the tests below, so that a fully transparent picture still catches touches.
    if (touchable) view.Catch(Object(), bounds);
    if (bounds.IsEmpty() || !view.Sees(bounds)) return;
    draw::Studio* studio = draw::StudioFor(view);
    const draw::Tint tint{Shown(), 0, material.Get()};
    if (!studio || tint.color.a * view.alpha <= 0) return;
    const Vec2 end{shape == Shape::Bar ? std::clamp(filled, 0.0f, 1.0f) : 1, 1};
    if (art.empty() && !texture) return view.Fill({bounds.from, bounds.At(end)}, tint);

    const Vec2 size = bounds.Size(), own = OwnSize();
    const Vec2 ratio = size / own;
    // A drawing of 200 by 100 in a square of 300 has ratios 1.5 and 3: whole it becomes 300 by
    // 150, as a cover 600 by 300, which reaches beyond the rectangle.
    const float scale = shape == Shape::Stretched ? 1 : shape == Shape::Cover ? std::max(ratio.x, ratio.y) : std::min(ratio.x, ratio.y);
    const Vec2 fitting = own * scale;
    const float pixels = std::max(fitting.x, fitting.y) * view.PixelsPerUnit();
    const draw::Region region = texture ? texture->Region() : studio->art.Get(art, pixels).region;
    if (shape == Shape::Stretched) return DrawStretched(view, region, own, bounds, border, tint);
    const Box box{bounds.Middle() - fitting / 2.0f, bounds.Middle() + fitting / 2.0f};
    if (shape == Shape::Ring) return DrawRing(view, region, box, filled, tint);
    // Box and drawing are cut by the same share, so a bar uncovers its picture instead of
    // squeezing it.
    if (end.x > 0) view.Draw(region, {box.from, box.At(end)}, tint, {{0, 0}, end});
}
