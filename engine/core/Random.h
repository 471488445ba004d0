#pragma once
#include <cstdint>
#include <random>
#include <span>
#include <utility>

/// Chance. The game shares one, The<Random>(), which tests seed; a component that must repeat itself has its own.
class Random {
public:
    explicit Random(std::uint64_t seed = std::random_device{}()) { Seed(seed); }
    void Seed(std::uint64_t seed);

    std::uint32_t Next();
    /// Both ends may come.
    float Between(float from, float to);
    /// The upper end never comes; an empty range gives the lower one.
    int Between(int from, int below);
    bool Chance(float share) { return Between(0.0f, 1.0f) < share; }
    template <class T> void Shuffle(std::span<T> all) {
        for (int i = int(all.size()) - 1; i > 0; --i) std::swap(all[i], all[Between(0, i + 1)]);
    }

private:
    std::uint64_t _state = 0;
};

/// Chance for what only looks alive, The<Whim>(): blinks and trembles must not change what happens.
class Whim : public Random {
public:
    Whim() : Random(1) {}
};
