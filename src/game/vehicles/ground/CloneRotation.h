#pragma once
#include "engine/core/Time.h"
#include "engine/math/Angles.h"
#include "engine/math/Numbers.h"
#include "engine/math/Rotations.h"

namespace game {

/// How fast a copy turns: it is placed and not simulated, so its body does not know.
class CloneRotation {
public:
    /// To be called when the copy has been placed; a second call in a frame does nothing.
    void Store(const engine::Quaternion& rotation) {
        const double now = engine::Time::Now();
        if (now == storedAt) return;
        const auto [deltaRotationMagnitude, deltaRotationAxis] =
            engine::ToAngleAxis(engine::Product(rotation, engine::Inverse(lastRotation)));
        angularVelocity = deltaRotationAxis * deltaRotationMagnitude *
                          static_cast<float>(engine::RADIANS_PER_DEGREE / (now - storedAt));
        lastRotation = rotation;
        storedAt = now;
    }
    const engine::Vector3& AngularVelocity() const { return angularVelocity; } ///< radians a second

private:
    engine::Quaternion lastRotation = engine::NO_ROTATION;
    engine::Vector3 angularVelocity{0};
    double storedAt = 0; ///< game time
};

} // namespace game
