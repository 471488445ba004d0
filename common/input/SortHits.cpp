/*
 * Decides which of two hits lies in front, by layer, then by order within the layer, then by the
 * caller's tie rule.
 */
#include "SortHits.h"
#include "KivRaycastReceiver.h"

int CompareFrontToBack(const RayHit& a, const RayHit& b, const char* who, int (*tie)(const RayHit& a, const RayHit& b)) {
    const auto proxyOf = [&](const RayHit& hit) {
        const SceneObject& object = hit.collider->Object();
        const auto proxy = object.Get<IKivRaycastReceiverSortingProxy>();
        if (!proxy) Log::Error(std::string(who) + ": " + object.name + " doesn't implement IKivRaycastReceiverSortingProxy.", object.Path());
        return proxy;
    };
    const auto first = proxyOf(a);
    // The second object is not looked at when the first has no proxy, so one comparison logs at
    // most one error.
    if (!first) return 0;
    const auto second = proxyOf(b);
    if (!second) return 0;
    // The higher value is in front: layer 2 with order 0 comes before layer 1 with order 99.
    if (first->GetLayerValue() != second->GetLayerValue()) return first->GetLayerValue() > second->GetLayerValue() ? -1 : 1;
    if (first->GetSortingOrder() != second->GetSortingOrder()) return first->GetSortingOrder() > second->GetSortingOrder() ? -1 : 1;
    return tie(a, b);
}

float DistanceFromMiddle(const RayHit& hit) { return distance(hit.point, Vec2(hit.collider->Object().WorldPosition())); }
