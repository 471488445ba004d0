/*
 * Paints a turning page as a row of narrow columns. Paint() first lays them end to end from the
 * fold, as a curve of place and height, then orders them by height, and last projects each one and
 * paints the side that shows. Perspective is worked out here, so the view gets flat points.
 */
#include "PageStrip.h"
#include "Studio.h"
#include "View.h"
#include "engine/data/Describe.h"
#include <numeric>

COMPONENT(PageStrip);

static constexpr int COLUMNS = 32;
static constexpr float EYE = 6;                             // how far the reader is away, in page widths
static constexpr float DARKEST = 0.55f;

/// Narrow columns on a curve, seen from above and painted far to near, so that they need no depth buffer.
void PageStrip::Paint(const View& view, draw::Studio& studio) {
    const float now = std::clamp(turn, 0.0f, 1.0f), half = glm::pi<float>();
    Vec2 place[COLUMNS + 1]{};                              // across the book, and above it
    float lean[COLUMNS];
    for (int i = 0; i < COLUMNS; ++i) {
        const float along = (float(i) + 0.5f) / COLUMNS;
        // The sine is 0 at turn 0 and 1, so the page lies flat there. At turn 0.5 and bend 0.5 the
        // column at the fold leans about 45 degrees and the outermost about 135.
        lean[i] = half * std::clamp(now + bend * std::sin(half * now) * (along - 0.5f), 0.0f, 1.0f);
        place[i + 1] = place[i] + Vec2(std::cos(lean[i]), std::sin(lean[i])) * (page.x / COLUMNS);
    }
    std::array<int, COLUMNS> order;
    std::iota(order.begin(), order.end(), 0);
    std::stable_sort(order.begin(), order.end(), [&](int a, int b) { return place[a].y + place[a + 1].y < place[b].y + place[b + 1].y; });

    const float pixels = std::max(page.x, page.y) * view.PixelsPerUnit();
    const auto region = [&](const Ref<Texture>& texture, const std::string& art) {
        return texture ? texture->Region() : art.empty() ? studio.white : studio.art.Get(art, pixels).region;
    };
    const draw::Region sides[] = {region(frontTexture, front), region(backTexture, back)};
    const Vec2 lamp = normalize(Vec2(-0.5f, 1));
    const auto seen = [&](Vec2 there, float y) {
        // A point one page width above the book is enlarged by 6 / (6 - 1) = 1.2.
        const float nearer = EYE * page.x / (EYE * page.x - there.y);
        return Vec3(there.x * nearer, y * nearer, 0);
    };
    for (const int i : order) {
        // Once a column's ends have swapped sides on the screen, its back is seen.
        const bool isFront = seen(place[i], 0).x <= seen(place[i + 1], 0).x;
        const Vec2 upwards = Vec2(-std::sin(lean[i]), std::cos(lean[i])) * (isFront ? 1.0f : -1.0f);
        // A flat page reaches 1.05 and is cut to 1, so a slight lean away from the lamp doesn't
        // darken it yet.
        const float light = std::clamp(DARKEST + (1.05f - DARKEST) * dot(upwards, lamp) / lamp.y, DARKEST, 1.0f);
        const draw::Region& side = sides[!isFront];
        // The part of this column on which the picture is not empty.
        const float start = isFront ? side.trimAt.x : 1 - side.trimAt.x - side.trimSize.x;
        const float from = std::max(float(i) / COLUMNS, start), to = std::min(float(i + 1) / COLUMNS, start + side.trimSize.x);
        if (from >= to) continue;
        const auto at = [&](float along) { return glm::mix(side.from.x, side.to.x, ((isFront ? along : 1 - along) - side.trimAt.x) / side.trimSize.x); };
        const auto there = [&](float along) { return glm::mix(place[i], place[i + 1], along * COLUMNS - float(i)); };
        const float top = (0.5f - side.trimAt.y) * page.y, foot = top - side.trimSize.y * page.y;
        draw::Tint tint = Tint();
        tint.color = tint.color * Color{light, light, light, 1};
        view.Quad(side, {seen(there(from), top), seen(there(to), top), seen(there(from), foot), seen(there(to), foot)},
                  {{at(from), side.from.y}, {at(to), side.from.y}, {at(from), side.to.y}, {at(to), side.to.y}}, tint);
    }
}
