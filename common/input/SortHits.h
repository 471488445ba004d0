#pragma once
#include "engine/physics/PhysicsWorld.h"

/// Sorts hits by a comparison as touches need them: below 0 if the first belongs before the second, 0 if they are alike. Such comparisons may
/// call a alike b and b alike c, but not a alike c, which std::sort does not survive. Those alike keep their order.
template <class List, class Compare> void SortHits(List& hits, const Compare& compare) {
    for (std::size_t i = 1; i < std::size(hits); ++i)
        for (std::size_t j = i; j > 0 && compare(hits[j], hits[j - 1]) < 0; --j) std::swap(hits[j], hits[j - 1]);
}

/// Such a comparison: front to back as the player sees them, by the sorting proxies beside the colliders. 'tie' decides between those that
/// are drawn at the same depth. A collider without a proxy is an error of 'who', and like all others.
int CompareFrontToBack(const RayHit& a, const RayHit& b, const char* who, int (*tie)(const RayHit& a, const RayHit& b));
/// How far the hit lies from its object's position.
float DistanceFromMiddle(const RayHit& hit);
