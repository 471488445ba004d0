/*
 * Scatters points by drawing candidates in the collider's box and keeping those inside the area. A
 * first pass chooses candidates farther than the minimum distance from those already chosen. What
 * is still lacking is filled with the farthest candidates left, then with the middle of the box,
 * so a positive amount is met exactly. Distances are compared squared.
 */
#include "PositioningUtils.h"
#include "engine/core/Random.h"
#include "engine/core/World.h"
#include <glm/gtx/norm.hpp>

namespace KivoWorld::Playables::PositioningUtils {

static constexpr int DRAWS_PER_CANDIDATE = 100;         // for areas that fill little of their box
static constexpr float FAR = 1.8446743e19f;

static float ToNearest(const std::vector<Vec3>& points, const Vec3& from) {
    float least = FAR;
    for (const Vec3& point : points) least = std::min(least, glm::distance2(point, from));
    return least;
}

std::vector<Vec3> GetRandomPointsInCollider(const Collider& randomArea, int amount, float minDistance) {
    if (amount < 1) return {};
    const Box bounds = randomArea.Bounds();
    const std::size_t wanted = std::size_t(amount), enough = wanted * CANDIDATES_PER_POINT;
    Random& random = The<Random>();
    std::vector<CandidatePoint> candidates;
    // For two points 100 candidates are wanted and at most 10,000 draws made; the limit ends the
    // loop when hardly a draw hits the area.
    for (std::size_t draws = enough * DRAWS_PER_CANDIDATE; draws > 0 && candidates.size() < enough; --draws) {
        const float x = random.Between(bounds.from.x, bounds.to.x), y = random.Between(bounds.from.y, bounds.to.y);
        if (randomArea.Contains({x, y})) candidates.push_back({{x, y, 0}});
    }
    if (candidates.empty()) return std::vector(wanted, Vec3(bounds.Middle(), 0));

    std::vector<Vec3> chosen{candidates.front().position};
    candidates.erase(candidates.begin());
    // Runs backwards, so that an erase at i leaves the indices still to come as they were.
    for (std::size_t i = candidates.size(); i-- > 0 && chosen.size() < wanted;)
        if (ToNearest(chosen, candidates[i].position) > minDistance * minDistance) {
            chosen.push_back(candidates[i].position);
            candidates.erase(candidates.begin() + std::ptrdiff_t(i));
        }
    while (chosen.size() < wanted) chosen.push_back(candidates.empty() ? Vec3(bounds.Middle(), 0) : GetTheBestNonOptimalPoint(chosen, candidates));
    return chosen;
}

Vec3 GetTheBestNonOptimalPoint(const std::vector<Vec3>& chosen, std::vector<CandidatePoint>& candidates) {
    // Measured anew on each call, because the point chosen last may now be the nearest. The list
    // must not be empty, or there is no best to read.
    for (CandidatePoint& candidate : candidates) candidate.sqrMinDistanceWithCloser = ToNearest(chosen, candidate.position);
    const auto best = std::ranges::max_element(candidates, {}, &CandidatePoint::sqrMinDistanceWithCloser);
    const Vec3 position = best->position;
    candidates.erase(best);
    return position;
}

}
