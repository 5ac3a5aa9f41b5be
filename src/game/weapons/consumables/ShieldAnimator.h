#pragma once
#include "engine/core/Component.h"
#include "engine/math/Curve.h"

namespace engine {
class Renderer;
} // namespace engine

namespace game {

/// One dome of a robot's shield. It does not turn with the robot, and comes and goes by the "_Slice" of its material.
class ShieldAnimator : public engine::Component {
public:
    engine::Task<> AnimateAppearing(float appearingTime) { return AnimateAppearingOrDisappearing(appearingTime, true); }
    engine::Task<> AnimateDisappearing(float time) { return AnimateAppearingOrDisappearing(time, false); }

    void OnFrame() override;

    engine::Ref<engine::Renderer> shieldMaterialRenderer = engine::needed;
    engine::Curve sliceAnimationCurve; ///< over 0..1 of the way in

    BOOST_DESCRIBE_CLASS(ShieldAnimator, (engine::Component), (shieldMaterialRenderer, sliceAnimationCurve), (), ())

private:
    engine::Task<> AnimateAppearingOrDisappearing(float animationTime, bool isAppearing);
};

} // namespace game
