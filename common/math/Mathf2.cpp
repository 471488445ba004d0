/*
 * Small helpers for random whole numbers, number lists and curves.
 */
#include "Mathf2.h"
#include "engine/core/Random.h"
#include "engine/core/World.h"
#include <numeric>

namespace Mathf2 {

int BetterRandomInt(int min, int max) { return min + int(std::nearbyint(The<Random>().Between(0.0f, 1000.0f) * float(max - min) / 1000)); }

std::vector<int> createNumberList(int amount) {
    // A negative amount gives an empty list.
    std::vector<int> all(std::size_t(std::max(amount, 0)));
    std::iota(all.begin(), all.end(), 0);
    return all;
}

Vec2 GetSplinePoint(Vec2 p0, Vec2 p1, Vec2 p2, Vec2 p3, float t) {
    // A uniform Catmull-Rom curve: its slope at p1 is half of p2 - p0, so pieces that follow each
    // other join without a kink.
    return 0.5f * (2.0f * p1 + (p2 - p0) * t + (2.0f * p0 - 5.0f * p1 + 4.0f * p2 - p3) * (t * t) + (3.0f * p1 - p0 - 3.0f * p2 + p3) * (t * t * t));
}

}
