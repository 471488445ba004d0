#include "Beyond.h"
#include "Camera.h"
#include "View.h"

namespace draw {

static constexpr float ALMOST = 0.02f;                      // units: drawings are fitted to whole pixels of their file
static constexpr float SEAM = 2;                             // pixels that lie under the drawing's soft edge
static constexpr float BEHIND = 1000;                       // so that a neighbour of the same order covers it, and what goes on above and below that covers copies
static constexpr int MOST_COPIES = 4;                       // to each side

/// A stretch of the drawing from left to right; a mirrored one has its ends exchanged.
struct Stretch { float from, to; };

/// The drawing itself comes first.
static std::vector<Stretch> Row(const Box& where, bool goesLeft, bool goesRight, const Box& seen) {
    std::vector<Stretch> row{{where.from.x, where.to.x}};
    const float width = where.Size().x;
    for (int i = 1; i <= MOST_COPIES; ++i) {
        const float left = where.from.x - width * float(i), right = where.to.x + width * float(i - 1);
        const auto add = [&](float at) { row.push_back(i % 2 ? Stretch{at + width, at} : Stretch{at, at + width}); };
        if (goesLeft && left + width > seen.from.x) add(left);
        if (goesRight && right < seen.to.x) add(right);
    }
    return row;
}

void DrawBeyond(const View& view, const Region& picture, const Box& where, Tint tint) {
    const Camera* const camera = view.camera;
    if (!camera || camera->width <= 0 || camera->isPerspective) return;
    const Vec2 half{camera->width - ALMOST, camera->size - ALMOST};
    const Matrix& look = view.look;
    const Box frame = camera->Frame();
    const Vec2 middle = frame.Middle();
    const float zoom = glm::length(Vec2(camera->Lens()[0])), height = (look[3][1] - middle.y) / zoom;       // levels slide in from the side only
    const bool goesLeft = where.from.x <= -half.x, goesRight = where.to.x >= half.x;
    const bool goesDown = where.from.y + std::max(height, 0.0f) <= -half.y, goesUp = where.to.y + std::min(height, 0.0f) >= half.y;
    if (!(goesLeft || goesRight || goesDown || goesUp)) return;

    const bool isUpright = std::abs(look[0][1]) < zoom * 1e-3f && std::abs(std::abs(look[0][0]) - zoom) < zoom * 0.01f && look[1][1] > 0;
    if (!isUpright) return;                                 // turned or made smaller, it is a picture and no scenery
    const Vec2 reach = Vec2(camera->width, camera->size) * zoom - SEAM;
    const Box outside[] = {{frame.from, {middle.x - reach.x, frame.to.y}}, {{middle.x + reach.x, frame.from.y}, frame.to},
                           {{middle.x - reach.x, middle.y + reach.y}, {middle.x + reach.x, frame.to.y}}, {{middle.x - reach.x, frame.from.y}, {middle.x + reach.x, middle.y - reach.y}}};
    const auto inside = [&](Vec2 pixel) { return (pixel - Vec2(look[3])) / Vec2(look[0][0], look[1][1]); };
    const Vec2 a = inside(frame.from), b = inside(frame.to);
    const Box seen{min(a, b), max(a, b)};
    const float pixel = 1 / float(std::max(picture.height, 1));
    const Box lowest{{0, pixel * 3}, {1, pixel * 3.01f}}, highest{{0, 1 - pixel * 3.01f}, {1, 1 - pixel * 3}};
    const float low = where.from.y + SEAM / zoom, high = where.to.y - SEAM / zoom;

    const std::vector<Stretch> row = Row(where, goesLeft, goesRight, seen);
    View own = view;
    for (const Box& part : outside) {
        own.clip = view.clip.Cut(part);
        if (own.clip.Size().x < 1 || own.clip.Size().y < 1) continue;
        for (const Stretch& stretch : row) {
            const bool isCopy = &stretch != row.data();
            own.sort.distance = view.sort.distance + (isCopy ? 2 * BEHIND : BEHIND);
            if (isCopy) own.Draw(picture, {{stretch.from, where.from.y}, {stretch.to, where.to.y}}, tint);
            if (goesDown && seen.from.y < where.from.y) own.Draw(picture, {{stretch.from, seen.from.y}, {stretch.to, low}}, tint, lowest);
            if (goesUp && seen.to.y > where.to.y) own.Draw(picture, {{stretch.from, high}, {stretch.to, seen.to.y}}, tint, highest);
        }
    }
}

}
