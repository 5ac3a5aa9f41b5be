#pragma once
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"

namespace game {

/// Turned by its aeroplane's speed, or by itself.
class Propeller : public engine::Component {
public:
    static constexpr float SPIN_RATIO = 0.8f; ///< degrees for each unit of spin

    bool inverseSpinning = false;
    bool idleSpinning = false;
    float idleSpeed = 800; ///< units of spin a second
    glm::vec3 axis{0, 0, 1};

    void Rotate(float value) {
        const float angle = (inverseSpinning ? -value : value) * SPIN_RATIO;
        Object().RotateAround(Object().Position(), Object().DirectionToWorld(axis), angle);
    }

    void OnFrame() override {
        if (idleSpinning) Rotate(idleSpeed * engine::Time::Delta());
    }

    BOOST_DESCRIBE_CLASS(Propeller, (engine::Component), (inverseSpinning, idleSpinning, idleSpeed, axis), (), ())
};

} // namespace game
