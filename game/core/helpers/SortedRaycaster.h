#pragma once
#include "engine/physics/PhysicsWorld.h"

namespace KivoWorld::Core::Helpers {

/// Finds components of a class at a point of the world, or just above or below it. Sorted, the front-most comes first, as the player
/// sees it; the objects then need an IKivRaycastReceiverSortingProxy.
class SortedRaycaster {
public:
    static constexpr float RaycastDistance = 1;

    /// One hit for each target. True if there is any.
    template <class T> struct Found {
        std::vector<Ref<T>> targets;
        std::vector<RayHit> hits;
        explicit operator bool() const { return !targets.empty(); }
    };

    /// From several points, what lies under two of them is found twice.
    template <class T>
    static Found<T> RaycastAllTargets(std::span<const Vec2> origins, Vec2 direction, Layers mask, bool sortedHits, float distance = RaycastDistance) {
        Found<T> found;
        for (const RayHit& hit : Hits(origins, direction, mask, sortedHits, distance))
            if (const auto target = hit.collider->template Get<T>()) {
                found.targets.push_back(target);
                found.hits.push_back(hit);
            }
        return found;
    }
    template <class T> static Found<T> RaycastAllTargets(Vec2 origin, Vec2 direction, Layers mask, bool sortedHits, float distance = RaycastDistance) {
        return RaycastAllTargets<T>(std::span(&origin, 1), direction, mask, sortedHits, distance);
    }

    template <class T> static Found<T> RaycastForwardSorted(Vec2 origin, Layers mask, float distance = RaycastDistance) {
        return RaycastAllTargets<T>(origin, FORWARD, mask, true, distance);
    }
    template <class T> static Found<T> RaycastForwardSorted(std::span<const Vec2> origins, Layers mask, float distance = RaycastDistance) {
        return RaycastAllTargets<T>(origins, FORWARD, mask, true, distance);
    }
    template <class T> static Found<T> RaycastForwardUnsorted(Vec2 origin, Layers mask, float distance = RaycastDistance) {
        return RaycastAllTargets<T>(origin, FORWARD, mask, false, distance);
    }
    template <class T> static Found<T> RaycastDownSorted(Vec2 origin, Layers mask, float distance = RaycastDistance) {
        return RaycastAllTargets<T>(origin, DOWN, mask, true, distance);
    }
    template <class T> static Found<T> RaycastDownUnsorted(Vec2 origin, Layers mask, float distance = RaycastDistance) {
        return RaycastAllTargets<T>(origin, DOWN, mask, false, distance);
    }
    template <class T> static Found<T> RaycastUpSorted(Vec2 origin, Layers mask, float distance = RaycastDistance) {
        return RaycastAllTargets<T>(origin, -DOWN, mask, true, distance);
    }
    template <class T> static Found<T> RaycastUpUnsorted(Vec2 origin, Layers mask, float distance = RaycastDistance) {
        return RaycastAllTargets<T>(origin, -DOWN, mask, false, distance);
    }

private:
    static constexpr Vec2 FORWARD{0, 0}, DOWN{0, -1};       // into the picture: what contains the point
    static std::vector<RayHit> Hits(std::span<const Vec2> origins, Vec2 direction, Layers mask, bool isSorted, float distance);
};

}
