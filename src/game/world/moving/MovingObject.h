#pragma once
#include "engine/core/Component.h"
#include "engine/math/Rotations.h"
#include "engine/math/Vectors.h"

namespace game {

/// Moves its object for ever, straight on or wandering.
class MovingObject : public engine::Component {
public:
    float speed = 5;                             ///< metres a second
    engine::Vector3 direction = engine::FORWARD; ///< in its own axes
    bool randomDirectionEnabled = false;
    bool verticalDirectionEnabled = false; ///< of the random direction
    float rotationSpeed = 10;              ///< degrees a second
    float changeDirectionSeconds = 5;
    float changeRotationSeconds = 2.5f;

    void ChangeRotation();

    void OnStarted() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(MovingObject, (engine::Component),
                         (speed, direction, randomDirectionEnabled, verticalDirectionEnabled, rotationSpeed,
                          changeDirectionSeconds, changeRotationSeconds, ChangeRotation),
                         (), ())

private:
    void ChangeDirection();

    engine::Quaternion targetRotation{};
};

} // namespace game
