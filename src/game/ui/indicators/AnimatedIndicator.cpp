/*
 * Replays a tween every INTERVAL seconds for as long as the label has a text.
 */
#include "game/ui/indicators/AnimatedIndicator.h"

#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/ui/tweens/TweenBase.h"

namespace game {

using namespace engine;

void AnimatedIndicator::SetValue(const std::string& value) {
    Indicator::SetValue(value);
    // Without this each call would add one more timer beside the old one.
    CancelTimed(On<&AnimatedIndicator::Animate>(this));
    if (lblValue->text.empty()) return;
    Animate();
    Every(INTERVAL, INTERVAL, On<&AnimatedIndicator::Animate>(this));
}

void AnimatedIndicator::Animate() {
    if (tweenBase) tweenBase->Play();
}

} // namespace game
