/*
 * Gradient noise on a grid of whole numbers: each corner of the cell around the point has a slope
 * picked by a hash, and the four heights are blended along x, then y.
 */
#include "engine/math/Noise.h"

#include <array>
#include <cmath>
#include <cstdint>

#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"

namespace engine {
namespace {

/// How high the slope that belongs to a grid point has risen at (x, y) from it.
float Slope(int32_t column, int32_t row, float x, float y) {
    constexpr float D = 0.70710678f;
    constexpr std::array<std::array<float, 2>, 8> DIRECTIONS{
        {{1, 0}, {D, D}, {0, 1}, {-D, D}, {-1, 0}, {-D, -D}, {0, -1}, {D, -D}}};
    uint32_t hash = static_cast<uint32_t>(column) * 0x9E3779B1u ^ static_cast<uint32_t>(row) * 0x85EBCA77u;
    hash = (hash ^ hash >> 15) * 0x2C1B3C6Du;
    const auto& direction = DIRECTIONS[hash >> 29];
    return direction[0] * x + direction[1] * y;
}

// Flat at 0 and 1, so neighbouring cells join without a crease.
float Fade(float t) { return t * t * t * (t * (t * 6 - 15) + 10); }

} // namespace

float PerlinNoise(float x, float y) {
    int32_t column = Floor(x), row = Floor(y);
    // At the largest int32 a plain + 1 would overflow.
    int32_t nextColumn = WrapAdd(column, 1), nextRow = WrapAdd(row, 1);
    x -= std::floor(x);
    y -= std::floor(y);
    float low = Lerp(Slope(column, row, x, y), Slope(nextColumn, row, x - 1, y), Fade(x));
    float high = Lerp(Slope(column, nextRow, x, y - 1), Slope(nextColumn, nextRow, x - 1, y - 1), Fade(x));
    // In the middle of a cell the heights reach 0.707 at most, and 0.5 + 0.707 * 0.707 = 1.
    return Clamp01(0.5f + 0.70710678f * Lerp(low, high, Fade(y)));
}

} // namespace engine
