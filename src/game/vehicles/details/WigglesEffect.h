#pragma once
#include <limits>

#include "engine/core/SceneObject.h"
#include "engine/math/Vectors.h"
#include "game/world/effects/PlayableEffectBase.h"

namespace game {

/// Shakes a gun along its z for a while after each shot, and once when it starts.
class WigglesEffect : public PlayableEffectBase {
public:
    engine::Ref<engine::SceneObject> transformForMove; ///< the own object when none
    float shakeDistance = 0.15f;                       ///< metres
    float cycleDuration = 0.1f;                        ///< seconds out and back
    float effectDuration = 1;                          ///< seconds after the last call in which cycles begin

    void OnStarted() override;
    void OnFrame() override;
    void PlayEffect() override;

    BOOST_DESCRIBE_CLASS(WigglesEffect, (engine::Component),
                         (transformForMove, shakeDistance, cycleDuration, effectDuration), (), ())

private:
    void StartCycle();

    engine::Vector3 startPosition{0};
    engine::Vector3 toPosition{0};
    double timeStartPosition = 0;
    double lastCallTime = std::numeric_limits<double>::lowest();
};

} // namespace game
