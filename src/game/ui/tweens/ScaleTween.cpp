/*
 * Shrinks the object to onDownScale and lets it grow back, using a routine started on each
 * enabling.
 */
#include "game/ui/tweens/ScaleTween.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"

namespace game {

using namespace engine;

void ScaleTween::OnCreated() { onUpScale = Object().LocalScale(); }

void ScaleTween::OnEnabled() {
    // Disabling may have cut a press short, so the scale is reset before the next one.
    Object().SetLocalScale(tweenDuration > 0 ? onUpScale : onDownScale);
    if (tweenDuration > 0) Start(Press());
}

Routine ScaleTween::Press() {
    co_yield Seconds(startDelay);
    for (int phase = 0; phase < 2; ++phase) {
        const Vector3 from = phase == 0 ? onUpScale : onDownScale;
        const Vector3 to = phase == 0 ? onDownScale : onUpScale;
        float elapsed = 0;
        while (elapsed < tweenDuration) {
            Object().SetLocalScale(Lerp(from, to, elapsed / tweenDuration));
            co_yield NextFrame;
            elapsed += Time::KitDelta();
        }
        // The loop ends before the blend reaches 1, so the exact end is set here.
        Object().SetLocalScale(to);
    }
}

} // namespace game
