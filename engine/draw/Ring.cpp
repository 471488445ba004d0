/*
 * Cuts convex shapes to an upright box and splits them into quads for the vertex buffer. Cut runs
 * the ring through CutSide four times, to and fro between two rings.
 */
#include "Ring.h"
#include "DrawList.h"

namespace draw {

Box Ring::Around() const {
    Box around{Vec2(INFINITY), Vec2(-INFINITY)};
    for (int i = 0; i < count; ++i) around = around.Join({Vec2(corners[i].place), Vec2(corners[i].place)});
    return around;
}

/// Cuts to one side of a line across the screen.
static void CutSide(const Ring& from, Ring& to, int axis, float edge, float side) {
    to.count = 0;
    const auto inside = [&](const Corner& corner) { return (corner.place[axis] - edge) * side; };
    for (int i = 0; i < from.count; ++i) {
        const Corner &a = from.corners[i], &b = from.corners[(i + 1) % from.count];
        const float da = inside(a), db = inside(b);
        if (da >= 0) to.Add(a);
        if ((da >= 0) == (db >= 0)) continue;
        // For depths 1 and 3 and share 0.5, near is 0.5 and far 1/6: the new corner lies at depth
        // 1.5 and takes three quarters of a's place in the texture.
        const float share = da / (da - db), near = (1 - share) / a.place.z, far = share / b.place.z;       // what lies deeper moves less
        to.Add({Vec3(glm::mix(Vec2(a.place), Vec2(b.place), share), 1 / (near + far)), (a.at * near + b.at * far) / (near + far)});
    }
}

void Ring::Cut(const Box& box) {
    const Box around = Around();
    if (around.Cut(box) == around) return;
    Ring half;
    for (const int axis : {0, 1}) {
        CutSide(*this, half, axis, box.from[axis], 1);
        CutSide(half, *this, axis, box.to[axis], -1);
    }
}

void Ring::Fill(Vertex* quads, std::uint32_t color, std::uint32_t mask) const {
    // Five corners give quads 0, 1, 3, 2 and 0, 3, 4, 4; the second triangle of the last has no
    // area.
    for (int i = 1; i + 1 < count; i += 2)                  // a fan, two triangles a quad
        for (const int corner : {0, i, std::min(i + 2, count - 1), i + 1}) {
            const glm::u16vec2 at = glm::round(clamp(corners[corner].at, 0.0f, 1.0f) * 65535.0f);
            *quads++ = {corners[corner].place, at.x, at.y, color, mask};
        }
}

}
