/*
 * Spreads the children over the whole path, then switches each one by whether the stretch covers
 * its share.
 */
#include "SplineRow.h"
#include "engine/data/Describe.h"

COMPONENT(SplineRow);

void SplineRow::Lay() {
    const Spline& path = Path();
    const auto children = Object().Children();
    const bool isRound = path.shape ? path.shape->isClosed : path.isClosed;
    // Four children stand at thirds of an open path, but at quarters of a closed one, whose end is
    // its beginning.
    const double gaps = std::max(1, int(children.size()) - (isRound ? 0 : 1));
    for (std::size_t i = 0; i < children.size(); ++i) {
        const double share = double(i) / gaps;
        children[i]->SetWorldPosition(path.At(share));
        if (_turns) {
            const Vec3 way = path.Direction(share);
            children[i]->SetWorldRotation(ToQuat(glm::degrees(std::atan2(way.y, way.x))));
        }
        children[i]->SetActive(from <= share && share <= to && from < to);
    }
}
