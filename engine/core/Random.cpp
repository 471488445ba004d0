/*
 * Draws numbers from a 64-bit state that moves on with each Next, so equal seeds and equal calls
 * give equal results.
 */
#include "Random.h"

// PCG: small, fast, and the same on every machine.
void Random::Seed(std::uint64_t seed) {
    _state = seed + 1442695040888963407u;
    Next();
}

std::uint32_t Random::Next() {
    const std::uint64_t old = _state;
    _state = old * 6364136223846793005u + 1442695040888963407u;
    const auto mixed = std::uint32_t(((old >> 18) ^ old) >> 27);
    const auto turn = std::uint32_t(old >> 59);
    // Turns the bits right; the mask keeps the left shift below 32 when turn is 0.
    return (mixed >> turn) | (mixed << (-turn & 31));
}

float Random::Between(float from, float to) { return from + (to - from) * float(double(Next()) / 4294967295.0); }

int Random::Between(int from, int below) {
    if (below <= from) return from;
    const std::uint64_t range = std::uint64_t(std::int64_t(below) - from);
    // Scales without a division: from 3, below 7, a draw of 2^31 gives 3 + 2 = 5.
    return int(from + std::int64_t(std::uint64_t(Next()) * range >> 32));
}
