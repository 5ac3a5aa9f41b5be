#pragma once
#include "engine/ui2d/Ui2dItemControl.h"

namespace ground {

/// A round control on the screen: the knob follows the finger.
class Stick : public engine::Ui2dItemControl {
public:
    engine::Ref<engine::SceneObject> knob = engine::needed;
    float radius = 60; ///< interface units

    /// From the middle to the knob, at most 1 long.
    const engine::Vector2& Direction() const { return direction; }

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(Stick, (Ui2dItemControl), (knob, radius), (), ())

private:
    engine::Vector2 direction{0};
};

} // namespace ground
