/*
 * Sends a ray from the main camera through a chosen point of its frame and puts the object where
 * it lands.
 */
#include "ViewRectAnchor2D.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(ViewRectAnchor2D);

void ViewRectAnchor2D::AnchorToViewPoint() {
    const auto camera = Camera::Main();
    if (!camera) return;
    const Ray ray = camera->RayAt(camera->Frame().At(_anchorPivot));
    if (_plane) return Object().SetWorldPosition(_plane->Raycast(ray) + _offset);
    // Steps along the ray to the object's own depth: from z -10 with direction z 0.5, depth 0 is
    // 20 steps away.
    const float way = (Object().WorldPosition().z - ray.from.z) / ray.direction.z;
    if (way >= 0 && std::isfinite(way)) Object().SetWorldPosition(ray.from + ray.direction * way + _offset);      // not when the ray misses it
}

}
