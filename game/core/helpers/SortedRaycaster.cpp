#include "SortedRaycaster.h"
#include "common/input/SortHits.h"

namespace KivoWorld::Core::Helpers {

static constexpr std::size_t MOST_HITS = 64;                // of one ray
static constexpr float LEVEL = 0.01f;                       // units; nearer ones are alike

/// Drawn at the same depth: the lower one first; on one level the one that was hit nearer to its middle.
static int SortRaycastHit2DByLowestFirst(const RayHit& a, const RayHit& b) {
    if (a.point.y > b.point.y) return 1;
    if (b.point.y - a.point.y >= LEVEL) return -1;
    const float first = DistanceFromMiddle(a), second = DistanceFromMiddle(b);
    return first > second ? 1 : second - first < LEVEL ? 0 : -1;
}

std::vector<RayHit> SortedRaycaster::Hits(std::span<const Vec2> origins, Vec2 direction, Layers mask, bool isSorted, float distance) {
    std::vector<RayHit> all;
    for (const Vec2& origin : origins) {
        std::array<RayHit, MOST_HITS> hits;
        const int count = The<PhysicsWorld>().Raycast(origin, direction, distance, hits, mask);
        all.insert(all.end(), hits.begin(), hits.begin() + count);
    }
    if (isSorted) SortHits(all, [](const RayHit& a, const RayHit& b) { return CompareFrontToBack(a, b, "Sorted Raycaster", SortRaycastHit2DByLowestFirst); });
    return all;
}

}
