/*
 * Makes a smooth curve of cubic pieces out of loose keys. The constructor sorts them and fills in
 * the slopes that were left out; evaluation relies on both, as it searches by time and reads the
 * slopes without a check.
 */
#include "engine/math/Curve.h"

#include <algorithm>

#include "engine/math/Numbers.h"

namespace engine {
namespace {

// Ratio gives 0 for two keys at the same time, so a jump adds no endless slope.
float Steepness(const Curve::Key& a, const Curve::Key& b) { return Ratio(b.value - a.value, b.time - a.time); }

/// The harmonic mean of the steepness on both sides: flat at a peak, and never so steep that the line overshoots.
float SmoothSlope(float before, float after) { return before * after <= 0 ? 0 : 2 * before * after / (before + after); }

} // namespace

Curve::Curve(std::vector<Key> unsorted) : keys(std::move(unsorted)) {
    std::ranges::stable_sort(keys, {}, &Key::time);
    for (size_t i = 0; i < keys.size(); i++) {
        float before = i > 0 ? Steepness(keys[i - 1], keys[i]) : 0;
        float after = i + 1 < keys.size() ? Steepness(keys[i], keys[i + 1]) : before;
        if (i == 0) before = after;
        float smooth = SmoothSlope(before, after);
        keys[i].slopeIn = keys[i].slopeIn.value_or(smooth);
        keys[i].slopeOut = keys[i].slopeOut.value_or(smooth);
    }
}

float Curve::operator()(float time) const {
    if (keys.empty()) return 0;
    // The first key later than `time`, so b.time lies above a.time and the length is not 0.
    auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const Key &a = next[-1], &b = *next;
    float length = b.time - a.time;
    float t = (time - a.time) / length;
    float s = 1 - t;
    // Slopes are per unit of time, hence the length. Halfway from 0 to 10 with flat slopes: 0.25 *
    // 2 * 10 = 5.
    return s * s * ((1 + 2 * t) * a.value + t * length * *a.slopeOut) +
           t * t * ((1 + 2 * s) * b.value - s * length * *b.slopeIn);
}

float Curve::LastTime() const { return keys.empty() ? 0 : keys.back().time; }

} // namespace engine
