/*
 * Carries a collider's outline into the world and walks its sides to find the point nearest to a
 * given one. ClampInto chooses the search by the collider's kind, and a polygon of several paths
 * keeps the best result among them. Distances are measured after the transform, so scaled or
 * turned colliders compare in world units.
 */
#include "PhysicsExtensions.h"

namespace KivoWorld::Core::Helpers::Extensions::PhysicsExtensions {

static bool IsNearer(Vec2 a, Vec2 b, Vec2 point) { return distance(a, point) < distance(b, point); }

static Vec2 ClosestToPath(const Collider& collider, Path path, Vec2 point, bool isEdge) {
    const Matrix place = collider.Object().ToWorld();
    // The offset is added before the matrix, so it turns and scales with the object.
    for (Vec2& corner : path) corner = place * (corner + collider.Offset());
    return ClosestPointToPolygon(path, point, isEdge);
}

Vec2 FindClosestToPolygonCollider2D(const PolygonCollider& collider, Vec2 point) {
    std::optional<Vec2> closest;
    for (const Path& path : collider.Paths())
        if (const Vec2 found = ClosestToPath(collider, path, point, false); !closest || IsNearer(found, *closest, point)) closest = found;
    return closest.value_or(Vec2(0));
}

Vec2 FindClosestToEdgeCollider2D(const LineCollider& collider, Vec2 point) { return ClosestToPath(collider, collider.Points(), point, true); }

Vec2 ClampInto(const Collider& collider, Vec2 point) {
    if (collider.Contains(point)) return point;
    if (const auto* polygon = dynamic_cast<const PolygonCollider*>(&collider)) return FindClosestToPolygonCollider2D(*polygon, point);
    if (const auto* edge = dynamic_cast<const LineCollider*>(&collider)) return FindClosestToEdgeCollider2D(*edge, point);
    const Box bounds = collider.Bounds();
    return clamp(point, bounds.from, bounds.to);
}

Vec2 ClosestPointToPolygon(std::span<const Vec2> points, Vec2 point, bool isEdge) {
    std::optional<Vec2> closest;
    // A closed outline gets one round more: with 4 corners, i runs from 1 to 4, and 4 % 4 joins
    // the last to the first. An edge stops at 3.
    for (std::size_t i = 1; i < points.size() + !isEdge; ++i)
        if (const Vec2 found = PointToSegDist(point, points[i - 1], points[i % points.size()]); !closest || IsNearer(found, *closest, point)) closest = found;
    return closest.value_or(Vec2(0));
}

Vec2 PointToSegDist(Vec2 point, Vec2 segStart, Vec2 segEnd) {
    const Vec2 way = segEnd - segStart;
    const float along = dot(way, point - segStart), whole = dot(way, way);
    // A segment without length has along = 0 and returns its start before any division. From (0,0)
    // to (4,0), the point (1,3) gives 4 / 16, hence (1,0).
    return along <= 0 ? segStart : along >= whole ? segEnd : segStart + way * (along / whole);
}

}
