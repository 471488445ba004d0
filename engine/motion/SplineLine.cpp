/*
 * Samples the stretch evenly into the Line's points, brought from world space into the object's
 * own.
 */
#include "SplineLine.h"
#include "engine/data/Describe.h"
#include "engine/draw/Line.h"

COMPONENT(SplineLine);

void SplineLine::Lay() {
    const Spline& path = Path();
    auto& points = Get<Line>()->points;
    points.clear();
    if (to <= from) return;
    const Matrix own = Object().FromWorld();
    // 1.02 units make 21 steps, so 22 points.
    const int steps = std::max(1, int(std::ceil(path.Length(from, to) / _step)));
    for (int i = 0; i <= steps; ++i) points.push_back(own * path.At(from + (to - from) * i / steps));
}
