#pragma once
#include "engine/core/Random.h"
#include "engine/core/World.h"

/// What games do with lists. All that draw need something to draw from, and indices must lie inside.
namespace KivoWorld::Core::Helpers::Extensions::ListExtensions {

template <class T> void Shuffle(std::vector<T>& list) { The<Random>().Shuffle(std::span(list)); }

/// From 0 to below 'max'.
inline int RandomInt(int max) { return The<Random>().Between(0, max); }

/// A single entry comes without drawing.
template <class T> const T& RandomEntry(const std::vector<T>& list) {
    return list.size() == 1 ? list.front() : list.at(std::size_t(RandomInt(int(list.size()))));
}

/// So many from different places, mixed; all in their own order if there are fewer.
template <class T> std::vector<T> RandomEntries(std::vector<T> list, int amount) {
    if (int(list.size()) < amount) return list;
    Shuffle(list);
    list.erase(list.begin() + std::max(amount, 0), list.end());
    return list;
}

template <class T> int NextCircularIndex(const std::vector<T>& list, int index) { return (index + 1) % int(list.size()); }
template <class T> int PreviousCircularIndex(const std::vector<T>& list, int index) { return (index + int(list.size()) - 1) % int(list.size()); }
template <class T> const T& NextCircularItem(const std::vector<T>& list, int index) { return list[std::size_t(NextCircularIndex(list, index))]; }
template <class T> const T& PreviousCircularItem(const std::vector<T>& list, int index) { return list[std::size_t(PreviousCircularIndex(list, index))]; }

template <class T> std::vector<T> GetRangeOrRemaining(const std::vector<T>& list, int start, int count) {
    const auto from = list.begin() + start;
    return {from, from + std::min<std::ptrdiff_t>(count, list.end() - from)};
}

template <class T> std::vector<T>& Swap(std::vector<T>& list, int index0, int index1) {
    if (index0 != index1) std::swap(list[std::size_t(index0)], list[std::size_t(index1)]);
    return list;
}

}
