#pragma once
#include "engine/core/Random.h"
#include "engine/core/World.h"
#include "engine/data/Enum.h"

namespace KivoWorld::Core::Helpers {

/// A range that data sets; as it is made it spans everything.
struct MinMaxRange {
    float start = std::numeric_limits<float>::lowest(), end = std::numeric_limits<float>::max();
    /// Both ends may come.
    float GetRandomValue() const { return The<Random>().Between(start, end); }
    BOOST_DESCRIBE_CLASS(MinMaxRange, (), (start, end), (), ())
};
struct MinMaxIntRange {
    int start = std::numeric_limits<int>::min(), end = std::numeric_limits<int>::max();
    int GetRandomValue() const { return The<Random>().Between(start, end == std::numeric_limits<int>::max() ? end : end + 1); }
    BOOST_DESCRIBE_CLASS(MinMaxIntRange, (), (start, end), (), ())
};

namespace EnumTools {
template <class E> E GetRandomValue() {
    const auto all = NamesOf<E>();
    return E(all[std::size_t(The<Random>().Between(0, int(all.size())))].value);
}
}

/// Draws places of a list, none twice in a row unless it is the only one.
class NeverTwice {
public:
    /// From 0 to below the count, which must not be 0.
    int Draw(int count) {
        if (count == 1) return 0;
        const bool isFresh = _last < 0 || _last >= count;
        const int drawn = The<Random>().Between(0, isFresh ? count : count - 1);
        return _last = drawn + (!isFresh && drawn >= _last);
    }

private:
    int _last = -1;
};

/// Draws keys, each as often as its weight says. The weights stay the caller's, and there must be some.
template <class T, class Weights = std::map<T, int>> class WeightedRandomizer {
public:
    explicit WeightedRandomizer(const Weights& weights) : _random(The<Random>().Next()), _weights(weights) {}

    T TakeOne() {
        int total = 0;
        for (const auto& [key, weight] : _weights) total += weight;
        int drawn = _random.Between(0, total);
        const T* last = nullptr;                        // if nothing weighs anything
        for (const auto& [key, weight] : _weights) {
            last = &key;
            if (drawn < weight) break;
            drawn -= weight;
        }
        return *last;
    }

private:
    Random _random;                                     // its own, so that others don't change what it draws
    const Weights& _weights;
};

}
