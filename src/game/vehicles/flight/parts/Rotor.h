#pragma once
#include "engine/core/SceneObject.h"
#include "engine/value/Enum.h"

namespace game {

/// Turned by its helicopter's speed, or slowly by itself.
class Rotor : public engine::Component {
public:
    ENUM_IN_CLASS(TurnAxis, int, X = 0, Y = 1, Z = 2)

    // Degrees a second.
    static constexpr float MIN_SPIN_SPEED = 576;
    static constexpr float MAX_SPIN_SPEED = 1008;
    static constexpr float IDLE_SPIN_RATIO = 0.25f; ///< of the lowest speed

    TurnAxis turnOver = TurnAxis::X;
    bool inverseSpinning = false;
    bool idleSpinning = false;
    float spinRatio = 1;

    void Rotate();            ///< one idle frame
    void Rotate(float value); ///< one step; 0 while hovering, 1 at full speed
    glm::vec3 GetAxisVector(TurnAxis axis) const;

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(Rotor, (engine::Component), (turnOver, inverseSpinning, idleSpinning, spinRatio), (), ())

private:
    void Spin(float degreesPerSecond);
};

} // namespace game
