#pragma once
#include <utility>

/// Sorts hits by a comparison as touches need them: below 0 if the first belongs before the second, 0 if they are alike. Such comparisons may
/// call a alike b and b alike c, but not a alike c, which std::sort does not survive. Those alike keep their order.
template <class List, class Compare> void SortHits(List& hits, const Compare& compare) {
    for (std::size_t i = 1; i < std::size(hits); ++i)
        for (std::size_t j = i; j > 0 && compare(hits[j], hits[j - 1]) < 0; --j) std::swap(hits[j], hits[j - 1]);
}
