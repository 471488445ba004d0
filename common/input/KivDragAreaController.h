#pragma once
#include "KivPlane.h"
#include "engine/physics/PhysicsWorld.h"

class MeshCollider;

namespace KivCommon {

/// Finds the point under the finger on the surfaces that a thing may be dragged over.
class KivDragAreaController {
public:
    Ref<KivPlane> fallbackPlane;                            ///< for fingers that miss all colliders
    bool dragOnPlane = false;                               ///< whether a point of that plane may be the answer
    bool preferClosest = true;                              ///< else the one that stands first in the list
    float rayDistance = std::numeric_limits<float>::max();
    Layers rayMask;

    virtual ~KivDragAreaController() = default;
    /// Nothing when there is no point. The normal is that of the surface, zero when nothing was hit.
    virtual std::optional<Vec3> Raycast(const Ray& ray, Vec3& normal) = 0;
    virtual int CollidersCount() const = 0;
};
BOOST_DESCRIBE_STRUCT(KivDragAreaController, (), (fallbackPlane, dragOnPlane, preferClosest, rayDistance, rayMask))

class KivDragAreaController2D : public KivDragAreaController {
public:
    std::vector<Ref<Collider>> dragColliders;
    int maxRayHitCapacity = 10;                             ///< more colliders at one point are not seen

    std::optional<Vec3> Raycast(const Ray& ray, Vec3& normal) override;
    int CollidersCount() const override { return int(dragColliders.size()); }
    void AddDragCollider(Collider& collider) { dragColliders.push_back(collider); }
    void RemoveDragCollider(Collider& collider);
    // Which of two hits comes first: below 0 the first, above 0 the second.
    static int SortDistance(const RayHit& a, const RayHit& b);
    int SortIndex(const RayHit& a, const RayHit& b) const { return int(IndexOf(a) - IndexOf(b)); }

private:
    /// In the list; its length for others.
    std::ptrdiff_t IndexOf(const RayHit& hit) const { return std::ranges::find(dragColliders, hit.collider) - dragColliders.begin(); }

    std::vector<RayHit> _cachedRaycastHits, _resultList;    // kept for their memory
};
BOOST_DESCRIBE_STRUCT(KivDragAreaController2D, (KivDragAreaController), (dragColliders, maxRayHitCapacity))

/// A finger beside the colliders slides over the side that it is nearest to.
class KivDragAreaController3D : public KivDragAreaController {
public:
    std::vector<Ref<MeshCollider>> colliders;

    std::optional<Vec3> Raycast(const Ray& ray, Vec3& normal) override;
    int CollidersCount() const override { return int(colliders.size()); }
};
BOOST_DESCRIBE_STRUCT(KivDragAreaController3D, (KivDragAreaController), (colliders))

}
