#pragma once
#include "engine/math/Rotations.h"

namespace game::Vector3Extensions {

/// The direction along the ground; zero for one straight up or down.
inline engine::Vector3 GetHorizontalIdentity(const engine::Vector3& source) {
    return engine::Normalized(engine::Vector3(source.x, 0, source.z));
}

/// Straight up or down, or zero.
inline engine::Vector3 GetVerticalIdentity(const engine::Vector3& source) {
    return engine::Normalized(engine::Vector3(0, source.y, 0));
}

/// By angles in degrees.
inline engine::Vector3 RotatePointAroundPivot(const engine::Vector3& point, const engine::Vector3& pivot,
                                              const engine::Vector3& angles) {
    return pivot + engine::FromEuler(angles) * (point - pivot);
}

} // namespace game::Vector3Extensions
