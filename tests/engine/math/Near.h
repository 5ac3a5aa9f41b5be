#pragma once
#include <gtest/gtest.h>

#include "engine/math/Rotations.h"

/// For EXPECT_TRUE: equal but for rounding, and both printed when not.
template <int N>
testing::AssertionResult Near(const glm::vec<N, float>& a, const glm::vec<N, float>& b, float tolerance = 1e-4f) {
    if (glm::distance(a, b) <= tolerance) return testing::AssertionSuccess();
    auto result = testing::AssertionFailure();
    for (int i = 0; i < N; i++) result << (i ? ", " : "(") << a[i];
    for (int i = 0; i < N; i++) result << (i ? ", " : ") is not (") << b[i];
    return result << ")";
}

/// The same turn, of whichever sign.
inline testing::AssertionResult Near(const glm::quat& a, const glm::quat& b) {
    float sign = glm::dot(a, b) < 0 ? -1 : 1;
    return Near(glm::vec4(a.x, a.y, a.z, a.w), glm::vec4(b.x, b.y, b.z, b.w) * sign, 1e-5f);
}
