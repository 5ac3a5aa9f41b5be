/*
 * Scales the object from its remembered scale to tweenScale and back, half of the time each way.
 */
#include "game/ui/tweens/TweenScale.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"

namespace game {

using namespace engine;

void TweenScale::OnInit() {
    startScale = Object().LocalScale();
    // Worked out once; a later change of tweenDuration has no effect on the halves.
    tweenHalfDuration = tweenDuration * 0.5f;
}

void TweenScale::OnSetToInitialState() { Object().SetLocalScale(startScale); }

// The exact startScale returns through OnSetToInitialState, not through the last blend.
Routine TweenScale::Animate() {
    for (int half = 0; half < 2; ++half) {
        const Vector3 from = half == 0 ? startScale : tweenScale;
        const Vector3 to = half == 0 ? tweenScale : startScale;
        float elapsed = 0;
        while (elapsed < tweenHalfDuration) {
            Object().SetLocalScale(Lerp(from, to, elapsed / tweenHalfDuration));
            co_yield NextFrame;
            elapsed += Time::Delta();
        }
    }
}

} // namespace game
