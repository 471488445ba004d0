#pragma once
#include "engine/physics/Collider.h"

namespace KivoWorld::Playables::PositioningUtils {

inline constexpr int CANDIDATES_PER_POINT = 50;

struct CandidatePoint {
    Vec3 position{0};
    float sqrMinDistanceWithCloser = 0;             ///< to the nearest chosen point
};

/// Scatters points over an area, farther apart than that where there is room, else as far as can be had. The middle, if no point of the
/// area is found.
std::vector<Vec3> GetRandomPointsInCollider(const Collider& randomArea, int amount, float minDistance);
/// Takes the candidate that is farthest from all chosen points.
Vec3 GetTheBestNonOptimalPoint(const std::vector<Vec3>& chosen, std::vector<CandidatePoint>& candidates);

}
