/*
 * Reads the borders of a polygon from lists of points or from a drawing. A drawing is painted
 * small, each edge of its painted area is walked along, tiny ones are dropped, and the rest is
 * thinned to few corners and brought into units around the middle.
 */
#include "Shapes.h"
#include "engine/data/Describe.h"
#include "engine/draw/DrawingFiles.h"
#include "engine/draw/Sprite.h"

namespace {

constexpr int LONGEST = 128;                                    // pixels in which a drawing is looked at
constexpr float LEAST_AREA = 20, SLACK = 2;                     // in them

/// The painted pixels of a drawing, and the borders around them.
struct Silhouette {
    glm::ivec2 size{0};
    std::vector<std::uint8_t> pixels;
    std::set<std::pair<int, int>> seen;                         // pixels whose upper side was walked along

    // Outside the picture nothing is painted, so walks turn at its rim. The fourth byte, the
    // alpha, decides.
    bool Has(glm::ivec2 at) const {
        return at.x >= 0 && at.y >= 0 && at.x < size.x && at.y < size.y && pixels[std::size_t(at.y * size.x + at.x) * 4 + 3] >= 128;
    }
    /// Along the pixels' sides, with the drawing on the right hand.
    Path Walk(glm::ivec2 start) {
        // The start must be painted with nothing above it; the walk ends when it is there again,
        // heading right.
        Path border;
        glm::ivec2 at = start, way(1, 0);
        do {
            // y grows downwards: heading right this is the pixel at the corner itself, heading
            // down the one to its left.
            const glm::ivec2 right(-way.y, way.x), ahead = at + (way + right - 1) / 2;         // the pixel ahead, on the right
            if (way.x > 0) seen.emplace(at.x, at.y);
            border.push_back(Vec2(at));
            at += way;
            const glm::ivec2 next = ahead + way;
            // Asked first, so pixels that meet only at a corner share one border.
            if (Has(next - right)) way = -right;
            else if (!Has(next)) way = right;
        } while (at != start || way != glm::ivec2(1, 0));
        return border;
    }
};

float AreaOf(const Path& border) {
    float twice = 0;
    for (std::size_t i = 0; i < border.size(); ++i) twice += Cross(border[i], border[(i + 1) % border.size()]);
    return std::abs(twice) / 2;
}

/// Leaves out the corners between two that lie nearly on a line; 'to' itself is not added.
void Straighten(const Path& border, std::size_t from, std::size_t to, Path& corners) {
    // A whole border begins and ends at the same corner, which gives no line, so the distance from
    // that corner counts instead.
    const Vec2 a = border[from], b = border[to % border.size()], along = b == a ? Vec2(1, 0) : normalize(b - a);
    std::size_t farthest = from;
    float most = SLACK;
    for (std::size_t i = from + 1; i < to; ++i) {
        const float away = b == a ? distance(a, border[i]) : std::abs(Cross(along, border[i] - a));
        if (away > most) most = away, farthest = i;
    }
    // Adds only its start; the end is the start of the next stretch.
    if (farthest == from) return corners.push_back(a);
    Straighten(border, from, farthest, corners);
    Straighten(border, farthest, to, corners);
}

}

void Read(const Value& value, Borders& borders) {
    borders.clear();
    if (!value.IsText()) return void(Read(value, static_cast<std::vector<Path>&>(borders)));
    if (!World::Get().resources.Has("art/" + value.Text() + ".svg")) value.Fail("no such drawing");
    const auto& drawing = The<draw::DrawingFiles>().Get(value.Text());
    Silhouette shape{draw::DrawingFiles::SizeOf(drawing, LONGEST), {}, {}};
    shape.pixels = draw::DrawingFiles::Paint(drawing, shape.size);
    const Vec2 units = drawing.box.Size() / Sprite::UNITS, pixel = units / Vec2(shape.size);
    for (int y = 0; y < shape.size.y && !shape.pixels.empty(); ++y)
        for (int x = 0; x < shape.size.x; ++x) {
            // An upper side not walked yet belongs to a new border, be it an outer one or the
            // lower edge of a hole.
            if (!shape.Has({x, y}) || shape.Has({x, y - 1}) || shape.seen.contains({x, y})) continue;
            const Path border = shape.Walk({x, y});
            if (AreaOf(border) < LEAST_AREA) continue;
            Path& corners = borders.emplace_back();
            Straighten(border, 0, border.size(), corners);
            // Moves the middle to 0 and turns y upwards: in a drawing of 2 by 2 units, pixel
            // corner (0, 0) becomes (-1, 1).
            for (Vec2& corner : corners) corner = (corner * pixel - units / 2.0f) * Vec2(1, -1);
        }
    if (borders.empty()) value.Fail("the drawing is empty");
}

void Write(Writer& writer, const Borders& borders) { Write(writer, static_cast<const std::vector<Path>&>(borders)); }
