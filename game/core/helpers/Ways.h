#pragma once
#include "engine/core/Math.h"

namespace KivoWorld::Core::Helpers {

/// How near a straight way comes to a place.
inline float DistanceToWay(Vec2 place, Vec2 from, Vec2 to) {
    const Vec2 way = to - from;
    const float share = dot(way, way) > 0 ? std::clamp(dot(place - from, way) / dot(way, way), 0.0f, 1.0f) : 0;
    return distance(place, from + way * share);
}

}
