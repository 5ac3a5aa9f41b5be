#pragma once
#include "engine/math/Vectors.h"
#include "engine/value/Enum.h"
#include "game/ui/tweens/TweenBase.h"

namespace game {

/// Lets the object grow once and shrink back.
class TweenScale : public TweenBase {
public:
    ENUM_IN_CLASS(AnimationType, int, Wow = 0)

    AnimationType animationType = AnimationType::Wow; ///< not read
    engine::Vector3 tweenScale{1.2f, 1.2f, 1};        ///< at the peak
    float tweenDuration = 0.5f;                       ///< seconds, up and down

    BOOST_DESCRIBE_CLASS(TweenScale, (TweenBase), (animationType, tweenScale, tweenDuration), (), ())

protected:
    void OnInit() override;
    void OnSetToInitialState() override;
    engine::Routine Animate() override;
    bool IsParametersValid() const override { return tweenDuration > 0; }

private:
    engine::Vector3 startScale{1};
    float tweenHalfDuration = 0;
};

} // namespace game
