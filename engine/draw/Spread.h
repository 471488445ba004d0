#pragma once
#include "engine/core/Math.h"
#include <algorithm>
#include <vector>

/// The value at a share of the way, of a row that is spread evenly over it.
template <class T> T Spread(const std::vector<T>& row, float share) {
    if (row.size() < 2) return row.empty() ? T() : row[0];
    const float at = std::clamp(share, 0.0f, 1.0f) * float(row.size() - 1);
    const std::size_t first = std::min(std::size_t(at), row.size() - 2);
    return Blend(row[first], row[first + 1], at - float(first));
}
