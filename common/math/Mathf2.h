#pragma once
#include "engine/core/Math.h"
#include <vector>

namespace Mathf2 {

struct Range { Vec2 start{0}, end{0}; };

/// Both ends may come, each half as often as a number between them.
int BetterRandomInt(int min, int max);
inline bool Between(float val, float a, float b) { return a <= val && val <= b; }
/// 0, 1, 2 ...
std::vector<int> createNumberList(int amount);
/// A smooth curve through all its points: from p1 at 0 to p2 at 1.
Vec2 GetSplinePoint(Vec2 p0, Vec2 p1, Vec2 p2, Vec2 p3, float t);

}
