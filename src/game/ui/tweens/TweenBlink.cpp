/*
 * Shows and hides a list of objects in turn, each phase with its own length.
 */
#include "game/ui/tweens/TweenBlink.h"

#include "engine/core/Time.h"
#include "game/core/MiscTools.h"

namespace game {

using namespace engine;

void TweenBlink::SetState(bool shown) {
    isShown = shown;
    MiscTools::SetObjectsActivity(objectsToAnimate, shown);
}

bool TweenBlink::IsParametersValid() const { return showingTime > 0 && pauseTime > 0 && !objectsToAnimate.empty(); }

Routine TweenBlink::Animate() {
    float elapsed = 0;
    SetState(true);
    while (true) {
        // With 0.4 s to show and frames of 0.25 s, elapsed reaches 0.5 on the second pass and the
        // third one switches.
        if (elapsed >= (isShown ? showingTime : pauseTime)) {
            elapsed = 0;
            SetState(!isShown);
        } else {
            elapsed += Time::Delta();
        }
        co_yield NextFrame;
    }
}

} // namespace game
