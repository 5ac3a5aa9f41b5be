/*
 * Turns a share from 0 to 1 into the size or clip of one filler sprite. Init picks the filler and
 * works out the lengths once; the setters that need the filler call it themselves, so they also
 * work before OnStarted. Refill then runs only when the share has changed.
 */
#include "game/ui/indicators/ProgressBar.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"
#include "engine/ui2d/Ui2dSizedSprites.h"

namespace game {

using namespace engine;

void ProgressBar::Init() {
    if (std::exchange(isInited, true)) return;
    if (fillerTiled) {
        usedFillerSprite = fillerTiled;
    } else if (fillerClipped) {
        usedFillerSprite = fillerClipped;
        // The sign has to be read before Refill overwrites the authored clip.
        revert = (isVertical ? fillerClipped->clipRect.h : fillerClipped->clipRect.w) < 0;
    } else {
        usedFillerSprite = fillerSliced;
    }
    const float scale = usedFillerSprite ? usedFillerSprite->scale.x : 1;
    scaledSize = fullSize * scale;
    // A fullSize of 100 at scale 2 with caps of 5 and 5 gives a scaledSize of 200 and a clearSize
    // of 180.
    clearSize = scaledSize - scale * (leftGradientBorder + rightGradientBorder);
}

void ProgressBar::SetPercentage(float newPercentage) {
    Init();
    const float clamped = newPercentage > 0 ? std::min(newPercentage, 1.0f) : 0; // also for not-a-number
    // No share is stored at first, so even a first 0 gets through and hides the filler.
    if (percentage == clamped) return;
    percentage = clamped;
    if (usedFillerSprite) Refill(clamped);
}

void ProgressBar::Refill(float part) {
    SceneObject& filler = usedFillerSprite->Object();
    const bool isShown = part >= 1e-6f;
    if (filler.IsSwitchedOn() != isShown) filler.SetActive(isShown);
    if (!isShown) return;
    const int axis = isVertical ? 1 : 0;
    if (auto* sized = dynamic_cast<Ui2dSizedSprite*>(usedFillerSprite.Get())) {
        // In the same example a half gives 5 + 90 / 2 + 5 = 55 units before the scale.
        const float length = leftGradientBorder + Ratio(clearSize * part, sized->scale.x) + rightGradientBorder;
        sized->dimensions[axis] = std::max(length, minFillerLength);
    } else if (fillerClipped) {
        (isVertical ? fillerClipped->clipRect.h : fillerClipped->clipRect.w) = revert ? -part : part;
    }
}

float ProgressBar::FillerEdge() const {
    const SceneObject& filler = usedFillerSprite->Object();
    // A hidden filler counts as having no width, so its edge is its start.
    return filler.LocalPosition().x + (filler.IsSwitchedOn() ? usedFillerSprite->WorldBounds().Size().x : 0);
}

void ProgressBar::SetBarColor(const Color& color) {
    Init();
    if (usedFillerSprite) usedFillerSprite->color = color;
}

void ProgressBar::SetBGColor(const Color& color) {
    if (bg) bg->color = color;
}

void ProgressBar::SetBarSprite(std::string_view name) {
    Init();
    if (usedFillerSprite && !name.empty()) usedFillerSprite->SetSprite(name);
}

} // namespace game
