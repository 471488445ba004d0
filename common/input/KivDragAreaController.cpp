/*
 * Turns a finger's ray into a point and a normal on the allowed surfaces. The flat controller asks
 * the physics world for all hits and keeps those of its own colliders; the one in space casts at
 * each of its meshes itself. Both turn to the fallback plane only when no collider was hit.
 */
#include "KivDragAreaController.h"
#include "SortHits.h"
#include "engine/physics/MeshCollider.h"

namespace KivCommon {

void KivDragAreaController2D::RemoveDragCollider(Collider& collider) {
    if (const auto found = std::ranges::find(dragColliders, Ref(collider)); found != dragColliders.end()) dragColliders.erase(found);
}

int KivDragAreaController2D::SortDistance(const RayHit& a, const RayHit& b) { return a.distance < b.distance ? -1 : b.distance - a.distance > -0.001f ? 0 : 1; }

std::optional<Vec3> KivDragAreaController2D::Raycast(const Ray& ray, Vec3& normal) {
    // The length is the room for hits, and a negative capacity counts as 0. Colliders outside the
    // list take up room too, as they are sorted out afterwards.
    _cachedRaycastHits.resize(std::size_t(std::max(maxRayHitCapacity, 0)));
    _resultList.clear();
    const int count = The<PhysicsWorld>().Raycast(Vec2(ray.from), Vec2(ray.direction), rayDistance, _cachedRaycastHits, rayMask);
    // Entries past count are left over from earlier casts.
    for (const RayHit& hit : std::span(_cachedRaycastHits).first(std::size_t(count)))
        if (IndexOf(hit) < CollidersCount()) _resultList.push_back(hit);
    if (!_resultList.empty()) {
        if (preferClosest) SortHits(_resultList, &SortDistance);
        else SortHits(_resultList, [this](const RayHit& a, const RayHit& b) { return SortIndex(a, b); });
        normal = Vec3(_resultList[0].normal, 0);
        return Vec3(_resultList[0].point, 0);
    }
    if (dragOnPlane && fallbackPlane) {
        normal = fallbackPlane->Normal();
        return fallbackPlane->Raycast(ray);
    }
    normal = Vec3(0);
    return std::nullopt;
}

std::optional<Vec3> KivDragAreaController3D::Raycast(const Ray& ray, Vec3& normal) {
    std::vector<MeshHit> hits;
    const auto cast = [&](const MeshCollider& collider, const Vec3& from, const Vec3& direction) {
        if (const auto hit = collider.Cast(from, direction, rayDistance)) hits.push_back(*hit);
    };
    for (const auto& collider : colliders)
        if (collider) cast(*collider, ray.from, ray.direction);
    if (hits.empty() && fallbackPlane) {
        const Vec3 point = fallbackPlane->Raycast(ray);
        // Second try, from the point on the plane towards each collider's middle. From (5, 0, 0) a
        // box of half width 1 around the origin is hit at (1, 0, 0), and distances now count from
        // the plane's point.
        for (const auto& collider : colliders)
            if (collider) cast(*collider, point, collider->Object().WorldPosition() - point);
        if (hits.empty() && dragOnPlane) {
            normal = fallbackPlane->Normal();
            return point;
        }
    }
    normal = Vec3(0);
    if (hits.empty()) return std::nullopt;
    // Hits were gathered in list order, so the first belongs to the foremost collider that was
    // hit.
    const MeshHit& best = preferClosest ? *std::ranges::min_element(hits, {}, &MeshHit::distance) : hits[0];
    normal = best.normal;
    return best.point;
}

}
