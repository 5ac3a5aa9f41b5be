/*
 * Moves the alpha of a list of sprites up and down between two bounds, and gives each sprite its
 * remembered alpha back on a reset.
 */
#include "game/ui/tweens/TweenAlpha.h"

#include "engine/core/Time.h"
#include "game/core/MiscTools.h"
#include "game/ui/sprites/ui2dBaseSpriteExtensions.h"

namespace game {

using namespace engine;

void TweenAlpha::OnInit() {
    // An empty entry gets a 1 so that both lists keep the same places.
    for (const auto& sprite : objectsToAnimate) objectsInitialAlpha.push_back(sprite ? GetAlpha(*sprite) : 1);
}

void TweenAlpha::OnSetToInitialState() {
    for (std::size_t i = 0; i < std::min(objectsToAnimate.size(), objectsInitialAlpha.size()); ++i) {
        if (objectsToAnimate[i]) SetAlpha(*objectsToAnimate[i], objectsInitialAlpha[i]);
    }
}

bool TweenAlpha::IsParametersValid() const {
    // Equal bounds would make the animation turn on every frame.
    return minAlpha >= 0 && maxAlpha <= 1 && minAlpha < maxAlpha && !objectsToAnimate.empty();
}

Routine TweenAlpha::Animate() {
    float alpha = minAlpha;
    bool isRising = true;
    MiscTools::SetSpritesAlpha(objectsToAnimate, alpha);
    while (true) {
        // A step may pass the bound; the next frame shows the bound itself and turns.
        const float bound = isRising ? maxAlpha : minAlpha;
        if (isRising ? alpha >= bound : alpha <= bound) {
            alpha = bound;
            isRising = !isRising;
        } else {
            // With bounds 0 and 1, speed 1 and frames of 0.4 s: 0.4, 0.8, 1.2, then 1 and down.
            alpha += (isRising ? alphaInSecond : -alphaInSecond) * Time::Delta();
        }
        MiscTools::SetSpritesAlpha(objectsToAnimate, alpha);
        co_yield NextFrame;
    }
}

} // namespace game
