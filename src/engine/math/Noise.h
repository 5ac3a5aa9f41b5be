#pragma once
#include <cstdint>

namespace engine {

/// Smooth noise from 0 to 1, the same in every run: 0.5 at whole numbers, hills and dips about one unit wide between.
float PerlinNoise(float x, float y);

/// A number from 0 to 1 that looks like chance, but is always the same for the same three.
inline float Scatter(std::int64_t a, std::int64_t b, std::int64_t c = 0) {
    auto bits = std::uint32_t(a) * 0x9E3779B9u + std::uint32_t(b) * 0x85EBCA6Bu + std::uint32_t(c) * 0xC2B2AE35u;
    bits = (bits ^ bits >> 16) * 0x7FEB352Du;
    bits = (bits ^ bits >> 15) * 0x846CA68Bu;
    return float((bits ^ bits >> 16) >> 8) / float(1 << 24);
}

} // namespace engine
