/*
 * Finds where rays hit triangle meshes in 3D. Enabling and disabling keep a shared list of
 * colliders; MeshRay() goes through it, takes the nearest hit that Cast() finds on each mesh of
 * the wanted layers, and sorts them by distance. A mesh without triangles of its own is cast
 * against a cube or a quad.
 */
#include "MeshCollider.h"
#include "engine/data/Describe.h"

COMPONENT(MeshCollider);

namespace {
/// The enabled ones.
struct Meshes { std::vector<MeshCollider*> all; };
}

void MeshCollider::OnEnable() { The<Meshes>().all.push_back(this); }
void MeshCollider::OnDisable() { std::erase(The<Meshes>().all, this); }

// Each turn yields a unit square as two triangles, set half a unit off the centre and then turned
// around it; at keeps the flat position from 0 to 1.
static std::vector<MeshCollider::Corner> MakeSides(std::initializer_list<Angles> turns) {
    std::vector<MeshCollider::Corner> corners;
    for (const Angles& turn : turns)
        for (const Vec2& at : {Vec2(0, 0), Vec2(1, 0), Vec2(1, 1), Vec2(0, 0), Vec2(1, 1), Vec2(0, 1)})
            corners.push_back({ToQuat(turn) * Vec3(at - 0.5f, -0.5f), at});
    return corners;
}

static std::span<const MeshCollider::Corner> CornersOf(MeshShape shape) {
    static const auto CUBE = MakeSides({{0, 0, 0}, {0, 90, 0}, {0, 180, 0}, {0, 270, 0}, {90, 0, 0}, {-90, 0, 0}});
    static const auto QUAD = [] {
        auto corners = MakeSides({{0, 0, 0}});
        // Back into the object's own plane, as a lone square needs no distance from the centre.
        for (auto& corner : corners) corner.position.z = 0;
        return corners;
    }();
    return shape == MeshShape::Cube ? CUBE : QUAD;
}

std::optional<MeshHit> MeshCollider::Cast(const Vec3& from, const Vec3& direction, float distance) const {
    const float length = glm::length(direction);
    const Matrix place = Object().ToWorld();
    // A mesh scaled to nothing along an axis has no inverse and can't be hit.
    if (length == 0 || glm::determinant(place) == 0) return std::nullopt;
    const Matrix inverse = glm::inverse(place);
    // The way is not made a unit vector again, so that reach stays in world units. At scale 2, a
    // start 5 before the centre becomes 2.5 and the way 0.5; a side at 0.5 is reached after 4, as
    // in the world.
    const Vec3 start = inverse * from, way = Vec3(inverse * Vec4(direction / length, 0));    // as the object sees them, at the same pace

    std::optional<MeshHit> nearest;
    const auto corners = triangles.empty() ? CornersOf(shape) : std::span(triangles);
    for (std::size_t i = 2; i < corners.size(); i += 3) {
        const Corner &a = corners[i - 2], &b = corners[i - 1], &c = corners[i];
        const Vec3 ab = b.position - a.position, ac = c.position - a.position, side = cross(way, ac), back = start - a.position;
        const float facing = dot(ab, side);
        if (facing == 0) continue;                          // along the triangle
        const Vec3 turned = cross(back, ab);
        // u and v are the shares of ab and ac at the hit, and reach is the distance. Dividing by
        // facing with its sign lets both faces of a triangle be hit.
        const float u = dot(back, side) / facing, v = dot(way, turned) / facing, reach = dot(ac, turned) / facing;
        if (u < 0 || v < 0 || u + v > 1 || reach < 0 || reach > (nearest ? nearest->distance : distance)) continue;
        // The transposed inverse keeps the normal upright on the surface under uneven scaling,
        // where the plain matrix would tilt it.
        const Vec3 normal = normalize(Vec3(transpose(inverse) * Vec4(cross(ab, ac), 0)));
        nearest = {const_cast<MeshCollider*>(this), reach, from + direction / length * reach, dot(normal, direction) > 0 ? -normal : normal,
                   a.at + u * (b.at - a.at) + v * (c.at - a.at)};
    }
    return nearest;
}

int MeshRay(const Vec3& from, const Vec3& direction, float distance, std::span<MeshHit> into, Layers layers) {
    std::vector<MeshHit> hits;
    for (const MeshCollider* mesh : The<Meshes>().all)
        if (layers.Has(mesh->Object().layer) && !mesh->IsEnding())
            if (const auto hit = mesh->Cast(from, direction, distance)) hits.push_back(*hit);
    // Stable, so that hits at the same distance keep the order in which their meshes were enabled.
    std::ranges::stable_sort(hits, {}, &MeshHit::distance);
    // Cut after sorting: if there is too little room, the farthest are lost.
    hits.resize(std::min(hits.size(), into.size()));
    std::ranges::copy(hits, into.begin());
    return int(hits.size());
}
