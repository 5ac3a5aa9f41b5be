#pragma once
#include "game/ui/indicators/Indicator.h"

namespace game {

class TweenBase;

/// Plays its tween again and again while it shows a value.
class AnimatedIndicator : public Indicator {
public:
    static constexpr double INTERVAL = 3; ///< seconds

    engine::Ref<TweenBase> tweenBase;

    void SetValue(const std::string& value) override;
    void Animate();

    BOOST_DESCRIBE_CLASS(AnimatedIndicator, (Indicator), (tweenBase), (), ())
};

} // namespace game
