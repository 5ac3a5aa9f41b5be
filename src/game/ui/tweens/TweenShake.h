/*
 * Holds the settings of a shake that is measured from one remembered position.
 */
#pragma once
#include "engine/math/Vectors.h"
#include "engine/value/Enum.h"
#include "game/ui/tweens/TweenBase.h"

namespace game {

/// Shakes the object once, ever less towards the end.
class TweenShake : public TweenBase {
public:
    ENUM_IN_CLASS(AnimationType, int, Perlin = 0, Random = 1, Periodic = 2)

    AnimationType animationType = AnimationType::Perlin;
    float duration = 0.5f; ///< seconds
    // Way through the noise, or radians of the waves, over the whole shake, whatever its duration;
    // Random doesn't use it.
    float speed = 5;
    float magnitude = 10; ///< units

    BOOST_DESCRIBE_CLASS(TweenShake, (TweenBase), (animationType, duration, speed, magnitude), (), ())

protected:
    void OnInit() override;
    void OnSetToInitialState() override;
    engine::Routine Animate() override;
    bool IsParametersValid() const override { return duration > 0; }

private:
    // Local; offsets are added to this, so they don't pile up.
    engine::Vector3 startPosition{0};
};

} // namespace game
