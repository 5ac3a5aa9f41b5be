#pragma once
#include <glm/gtc/quaternion.hpp>

#include "engine/value/ByteReader.h"

/// Fractions as another player sends them. One that is no number would spread through whatever it moves, and a huge one
/// becomes none at the first product; either fails the reader.
namespace engine::wire_numbers {

constexpr float LARGEST = 1e9f;
constexpr float FARTHEST = 1e5f; ///< metres, on each axis

inline float ReadFloat(ByteReader& in, ByteOrder order = ByteOrder::Little, float limit = LARGEST) {
    const float number = in.Float(order);
    if (!(std::abs(number) <= limit)) in.Fail();
    return number;
}

inline double ReadDouble(ByteReader& in) {
    const double number = in.Double();
    if (!std::isfinite(number)) in.Fail();
    return number;
}

inline glm::vec3 ReadVector(ByteReader& in) {
    glm::vec3 vector;
    for (int axis = 0; axis < 3; ++axis) vector[axis] = ReadFloat(in, ByteOrder::Little, FARTHEST);
    return vector;
}

inline glm::quat ReadQuaternion(ByteReader& in) {
    glm::quat q;
    for (float* part : {&q.x, &q.y, &q.z, &q.w}) *part = ReadFloat(in, ByteOrder::Little, FARTHEST);
    return q;
}

} // namespace engine::wire_numbers
