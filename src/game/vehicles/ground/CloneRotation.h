#pragma once
#include "engine/math/Angles.h"
#include "engine/math/Numbers.h"
#include "engine/math/Rotations.h"

namespace game {

/// How fast a copy turns: it is placed and not simulated, so its body does not know.
class CloneRotation {
public:
    void Store(const engine::Quaternion& rotation, float secondsSinceLast) {
        const auto [deltaRotationMagnitude, deltaRotationAxis] =
            engine::ToAngleAxis(engine::Product(rotation, engine::Inverse(lastRotation)));
        angularVelocity =
            deltaRotationAxis * engine::Ratio(deltaRotationMagnitude * engine::RADIANS_PER_DEGREE, secondsSinceLast);
        lastRotation = rotation;
    }
    const engine::Vector3& AngularVelocity() const { return angularVelocity; } ///< radians a second

private:
    engine::Quaternion lastRotation = engine::NO_ROTATION;
    engine::Vector3 angularVelocity{0};
};

} // namespace game
