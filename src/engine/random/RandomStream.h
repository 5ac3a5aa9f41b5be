#pragma once
#include <cstdint>

#include "engine/math/Vectors.h"

namespace engine {

/// A repeatable sequence of random numbers (PCG32). The order of draws is part of some rules, so each kind of draw
/// always takes the same number of steps, whatever its arguments.
class RandomStream {
public:
    /// Streams of one seed but different numbers are independent.
    explicit RandomStream(uint64_t seed = 0, uint64_t number = 0);

    void Seed(uint64_t seed);

    float Float();                     ///< 0 to 1, both possible
    float Range(float from, float to); ///< both ends possible
    int Range(int from, int end);      ///< without `end`; `from` when there is nothing between
    double Double();                   ///< 0 to 1, without 1
    Vector3 UnitVector();              ///< any direction alike
    RandomStream Fresh();              ///< a new stream, seeded by a draw from this one

private:
    uint32_t Next();
    uint64_t Next64();

    uint64_t state = 0;
    uint64_t increment;
};

} // namespace engine
