/*
 * Steps a 64-bit state linearly and scrambles each old state into 32 bits, from which every other
 * kind of draw is built. The increment must be odd for the full period, hence the shifted number
 * with its lowest bit set.
 */
#include "engine/random/RandomStream.h"

#include <bit>
#include <cmath>
#include <numbers>

namespace engine {

RandomStream::RandomStream(uint64_t seed, uint64_t number) : increment(number << 1 | 1) { Seed(seed); }

void RandomStream::Seed(uint64_t seed) {
    state = increment + seed;
    Next();
}

uint32_t RandomStream::Next() {
    uint64_t old = state;
    state = old * 6364136223846793005u + increment;
    return std::rotr(static_cast<uint32_t>((old >> 18 ^ old) >> 27), static_cast<int>(old >> 59));
}

uint64_t RandomStream::Next64() {
    uint64_t high = Next();
    return high << 32 | Next();
}

float RandomStream::Float() { return static_cast<float>(Next() >> 8) / 0xFFFFFF; }

float RandomStream::Range(float from, float to) {
    double t = Float();
    return static_cast<float>(from * (1 - t) + to * t); // meets both ends exactly
}

int RandomStream::Range(int from, int end) {
    // Drawn before the range is checked, so an empty range also uses up one step. From 2 to 5, a
    // draw of 0x80000000 gives 2 + 1 = 3.
    uint64_t draw = Next();
    if (end <= from) return from;
    uint64_t count = static_cast<uint64_t>(int64_t{end} - from);
    return static_cast<int>(from + static_cast<int64_t>(draw * count >> 32));
}

double RandomStream::Double() { return static_cast<double>(Next64() >> 11) * 0x1p-53; }

Vector3 RandomStream::UnitVector() {
    // Uniform height gives uniform directions, because equal slices of a sphere have equal area.
    float height = Range(-1.0f, 1.0f);
    float turn = Range(0.0f, 2 * std::numbers::pi_v<float>);
    float radius = std::sqrt(1 - height * height);
    return {radius * std::cos(turn), height, radius * std::sin(turn)};
}

RandomStream RandomStream::Fresh() { return RandomStream(Next64()); }

} // namespace engine
