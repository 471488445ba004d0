/*
 * Does the geometry of convex cores swollen by a radius: size, nearest points, rays and gaps. The
 * constructor puts the corners in counter-clockwise order and includes the radius in the box; the
 * inside test and the outward normals rely on that order. Has() and Nearest() measure from the
 * bare core through NearestInCore() and apply the radius afterwards, Cast() starts with Has(), and
 * Gap() leaves the distance of the cores to Box2D.
 */
#include "Convex.h"
#include <box2d/b2_distance.h>
#include <numbers>

Affine Affine::Inverse() const {
    // Divides by the determinant, so the place must not be flat. For x (2, 0), y (0, 4) and at (6,
    // 8) the share is 1/8, which gives x (0.5, 0), y (0, 0.25) and at (-3, -2).
    const float share = 1 / Cross(x, y);
    const Affine turn({y.y * share, -x.y * share}, {-y.x * share, x.x * share}, Vec2(0));
    return {turn.x, turn.y, -turn.Turn(at)};
}

// Needs at least one corner, as the first and the last are read at once; those after the eighth
// are dropped.
Convex::Convex(std::span<const Vec2> all, float radius) : count(int(std::min(all.size(), MOST))), radius(radius) {
    std::copy_n(all.begin(), count, corners.begin());
    // Twice the signed area: below 0 means that the corners run clockwise.
    float area = 0;
    Vec2 low = all[0], high = all[0], last = corners[std::size_t(count) - 1];
    for (int i = 0; i < count; ++i) {
        const Vec2 corner = corners[i];
        area += Cross(last, corner);
        low = min(low, corner);
        high = max(high, corner);
        last = corner;
    }
    if (area < 0) std::reverse(corners.begin(), corners.begin() + count);       // mirrored
    bounds = {low - radius, high + radius};
}

Convex Convex::Swollen(float by) const {
    Convex swollen = *this;
    swollen.radius += by;
    swollen.bounds = {bounds.from - by, bounds.to + by};
    return swollen;
}

float Convex::Thickness() const {
    if (radius > 0) return radius;
    Vec2 from = corners[0], diagonal(0);
    for (int i = 0; i < count; ++i)
        for (int j = 0; j < i; ++j)
            if (const Vec2 way = corners[i] - corners[j]; dot(way, way) > dot(diagonal, diagonal)) from = corners[j], diagonal = way;
    const float length = glm::length(diagonal);
    if (count < 3 || length == 0) return length;
    float most = 0;
    // The cross product divided by the diagonal's length is a corner's distance from it. A
    // rectangle of 4 by 3 has a diagonal of 5 and a product of 12, so 2.4 comes out.
    for (int i = 0; i < count; ++i) most = std::max(most, std::abs(Cross(diagonal, corners[i] - from)));
    return most / length;
}

float Convex::Area() const {
    float twice = 0, around = 0;
    for (int i = 0; i < count; ++i) {
        const Vec2 corner = corners[i], next = corners[(i + 1) % count];
        twice += Cross(corner, next);
        around += distance(corner, next);
    }
    // The core, a strip along its border, and the round corners, which together make one full
    // circle. A line of length 4 with radius 1 is walked there and back: 0 + 8 + 3.14.
    return twice / 2 + around * radius + std::numbers::pi_v<float> * radius * radius;
}

Vec2 Convex::NearestInCore(Vec2 point) const {
    if (count == 1) return corners[0];
    Vec2 nearest = corners[0];
    float least = std::numeric_limits<float>::max();
    bool isInside = count > 2;
    for (int i = 0; i < count; ++i) {
        const Vec2 corner = corners[i], side = corners[i + 1 < count ? i + 1 : 0] - corner, way = point - corner;
        // Right of a single side is outside already, since the corners run counter-clockwise.
        if (Cross(side, way) < 0) isInside = false;
        // The lower limit keeps two equal corners from dividing by 0; the share is then 0 and the
        // corner itself is taken.
        const float share = dot(way, side) / std::max(dot(side, side), 1e-20f);
        const Vec2 there = corner + side * std::clamp(share, 0.0f, 1.0f), gap = point - there;
        if (const float square = dot(gap, gap); square < least) least = square, nearest = there;
    }
    return isInside ? point : nearest;
}

bool Convex::Has(Vec2 point) const {
    const float reach = radius + TOUCH;
    if (point.x < bounds.from.x - TOUCH || point.y < bounds.from.y - TOUCH || point.x > bounds.to.x + TOUCH || point.y > bounds.to.y + TOUCH) return false;
    if (count == 2 && radius == 0) return false;                                // a line has no inside
    const Vec2 gap = point - NearestInCore(point);
    return dot(gap, gap) <= reach * reach;
}

Vec2 Convex::Nearest(Vec2 point) const {
    const Vec2 core = NearestInCore(point), way = point - core;
    const float length = glm::length(way);
    // Past the first case the length is above the radius and so above 0, which makes the division
    // sound.
    return length <= radius ? point : core + way * (radius / length);
}

float Convex::Cast(Vec2 from, Vec2 along, float reach, Vec2& normal) const {
    if (Has(from)) {
        normal = Vec2(0) - along;
        return 0;
    }
    // Shrinks with each hit, so a later side or corner counts only if it is no farther away.
    float best = reach;
    bool isHit = false;
    const auto keep = [&](float way, Vec2 facing) { best = way, normal = facing, isHit = true; };
    for (int i = 0; i < count && reach > 0; ++i) {
        const Vec2 corner = corners[i];
        if (count > 1) {                                                        // the side from here to the next corner
            const Vec2 side = corners[i + 1 < count ? i + 1 : 0] - corner;
            const float length = glm::length(side);
            const Vec2 outward = Vec2(side.y, -side.x) / length, start = corner + radius * outward;
            const float facing = dot(along, outward);
            // Only sides that the ray meets from outside; this also keeps a parallel one from
            // dividing by 0.
            if (facing < 0) {
                // For the side (0, 0) to (1, 0) and a ray from (0.5, -2) upwards, way is 2 and at
                // is 0.5. As side is not of unit length, at runs up to the length squared.
                const float way = dot(start - from, outward) / facing, at = dot(from + way * along - start, side);
                if (way >= 0 && way <= best && at >= 0 && at <= length * length) keep(way, outward);
            }
        }
        if (radius > 0) {                                                       // the round corner
            const Vec2 back = from - corner;
            // Solves for where the ray is one radius from the corner; below 0 it passes by. From 5
            // away, straight at a corner of radius 1, half is -5 and inside is 1, so the nearer
            // solution is 4. The arcs hidden within the piece do no harm, as its outside is
            // reached earlier.
            const float half = dot(back, along), inside = half * half - dot(back, back) + radius * radius;
            if (inside < 0) continue;
            const float way = -half - std::sqrt(inside);
            if (way >= 0 && way <= best) keep(way, (back + way * along) / radius);
        }
    }
    return isHit ? best : -1;
}

Box BoundsOf(std::span<const Convex> pieces) {
    // There must be at least one piece; Collider::Bounds() sorts out the empty case before.
    Box bounds = pieces[0].bounds;
    for (const Convex& piece : pieces.subspan(1)) bounds = bounds.Join(piece.bounds);
    return bounds;
}

float Gap(const Convex& a, const Convex& b, Vec2& middle) {
    const auto copy = [](const Convex& piece, b2Vec2* into) {
        for (int i = 0; i < piece.count; ++i) into[i].Set(piece.corners[i].x, piece.corners[i].y);
    };
    b2Vec2 ofA[Convex::MOST], ofB[Convex::MOST];
    copy(a, ofA);
    copy(b, ofB);
    b2DistanceInput input;
    input.proxyA.Set(ofA, a.count, 0);
    input.proxyB.Set(ofB, b.count, 0);
    input.transformA.SetIdentity();
    input.transformB.SetIdentity();
    // The cores are measured bare, because the radii are needed separately for the middle below.
    input.useRadii = false;
    b2SimplexCache cache;
    cache.count = 0;
    b2DistanceOutput output;
    b2Distance(&output, &cache, &input);
    const Vec2 onA(output.pointA.x, output.pointA.y), onB(output.pointB.x, output.pointB.y);
    const float apart = output.distance;
    // Halfway between the swollen borders, not the cores: with cores 10 apart and radii 3 and 1,
    // the borders lie at 3 and 9 and the share is 0.6. Cores that meet have no direction between
    // them, so a point of theirs is taken.
    middle = apart > 0 ? onA + (onB - onA) * std::clamp((apart + a.radius - b.radius) / 2 / apart, 0.0f, 1.0f) : onA;
    return std::max(apart - a.radius - b.radius, 0.0f);
}
