/*
 * Colours, fades, blinks and measures interface objects, and fits sliced sprites to their
 * pictures. Labels, sprites and plain objects are reached through one wrapper type, which the
 * alpha blinking also uses. Fading and blinking are routines that run across frames: they hold
 * references, test them again after each wait and end when the target is gone. Both take the
 * colour once at the start, so a colour set by others meanwhile is overwritten.
 */
#include <numbers>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/device/Screen.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/core/DT.h"
#include "game/core/HelpTools.h"
#include "game/core/MiscTools.h"
#include "game/data/Price.h"
#include "game/ui/InterfaceCamera.h"
#include "game/ui/InterfaceElement.h"
#include "game/ui/sprites/ui2dBaseSpriteExtensions.h"
#include "game/ui/state/IActivated.h"

namespace game {

using namespace engine;

// The first component found decides: a label wins over a sprite, and an object with neither gets
// the wrapper for its transform. The result is therefore never null.
std::unique_ptr<InterfaceElementBase> MiscTools::GetSceneObjectInterfaceElement(SceneObject& object) {
    if (auto* label = object.Get<Ui2dTextMesh>()) return std::make_unique<ActivationScriptTextLabel>(*label);
    if (auto* sprite = object.Get<Ui2dSprite>()) return std::make_unique<ActivationScriptSprite>(*sprite);
    return std::make_unique<ActivationScriptTransform>(&object);
}

void MiscTools::SetActiveActivatedObjectsCollection(std::span<const Ref<IActivated>> objects, bool activated) {
    for (const auto& object : objects) {
        if (object) object->SetActivated(activated);
    }
}

void MiscTools::SetSpritesAlpha(std::span<const Ref<Ui2dSprite>> sprites, float alpha) {
    for (const auto& sprite : sprites) {
        if (sprite) SetAlpha(*sprite, alpha);
    }
}

void MiscTools::SetMoneySpecificColorIfCan(Ui2dTextMesh* label, const std::optional<Price>& price, float customAlpha) {
    if (!label || !price) {
        DT::LogError("Cant SetMoneySpecificColor. lbl or price is NULL");
        return;
    }
    if (!label->inlineStyling) return;
    // Must be read before the next line overwrites the label's colour.
    const float alpha = Approximately(customAlpha, -1) ? label->color.a : customAlpha;
    label->color = Color(1, 1, 1, alpha);
    const Color currency(glm::vec3(price->MoneySpecificColor()), 1);
    // The label itself is now white and carries only the alpha; the code carries the currency's
    // colour, so opaque red gives "^CFF0000FF". Each call puts another code in front, so set the
    // text anew before calling again.
    label->SetText(HelpTools::ToUi2dColorFormatString(currency, "^C") + label->text);
}

float MiscTools::GetFadingAlpha(float interval, float minValue, float initialTime) {
    constexpr float PI = std::numbers::pi_v<float>;
    const auto now = static_cast<float>(Time::Now());
    // PI / (PI / 2) is just 2, so the cosine repeats after pi times `interval`. The wave runs from
    // -0.5 to 0.5; with `minValue` 0.2 the result is 0.6 plus or minus 0.4, from 0.2 to 1.
    // `initialTime` only shifts the phase.
    const float wave = 0.5f * std::cos((Ratio(now, interval) - initialTime) * PI / (PI / 2) + 1);
    return 1 - (1 - minValue) * 0.5f + (1 - minValue) * wave;
}

namespace {

template <class Target>
Routine Fade(Ref<Target> target, float interval, float minValue) {
    if (!target) co_return;
    const auto initialTime = static_cast<float>(Time::Now());
    const Color color = target->color;
    // The target may be destroyed during the wait, so it is tested before each write.
    while (target) {
        target->color = Color(glm::vec3(color), MiscTools::GetFadingAlpha(interval, minValue, initialTime));
        co_yield NextFrame;
    }
}

} // namespace

Routine MiscTools::FadingRoutine(Ref<Ui2dTextMesh> label, float interval, float minValue) {
    return Fade(std::move(label), interval, minValue);
}
Routine MiscTools::FadingRoutine(Ref<Ui2dSprite> sprite, float interval, float minValue) {
    return Fade(std::move(sprite), interval, minValue);
}

Routine MiscTools::BlinkingRoutine(Ref<Ui2dSprite> sprite, float interval) {
    // The routine shares ownership of the wrapper, which has to outlive this call. Without a
    // sprite it gets null and ends at once.
    return BlinkingRoutine(sprite ? std::make_shared<ActivationScriptSprite>(*sprite) : nullptr, interval);
}

Routine MiscTools::BlinkingRoutine(Ref<Ui2dTextMesh> label, float interval) {
    return BlinkingRoutine(label ? std::make_shared<ActivationScriptTextLabel>(*label) : nullptr, interval);
}

Routine MiscTools::BlinkingRoutine(std::shared_ptr<InterfaceElementBase> element, float interval) {
    if (!element || !element->GetSceneObject()) co_return;
    const Color color = element->GetColor();
    // Starts hidden and flips between 0 and 1. The alpha that the element had before is not used,
    // so a half-transparent one blinks up to fully opaque.
    for (float alpha = 0; element->GetSceneObject(); alpha = 1 - alpha) {
        element->SetColor(Color(glm::vec3(color), alpha));
        co_yield Seconds(interval);
    }
}

Routine MiscTools::BlinkingRoutine(Ref<SceneObject> object, float interval) {
    for (bool isShown = false; object; isShown = !isShown) {
        object->SetActive(isShown);
        co_yield Seconds(interval);
    }
}

MiscTools::Rect MiscTools::GetScreenRectOfRenderer(Renderer* renderer) {
    const Camera* camera = CurSceneGuiCamera();
    if (!renderer || !camera) return {};
    const Bounds bounds = renderer->WorldBounds();
    // Only two opposite corners are projected, so the rectangle encloses the renderer only while
    // the camera is not turned against the world axes.
    const Vector3 from = camera->WorldToScreen(bounds.Min());
    const Vector3 to = camera->WorldToScreen(bounds.Max());
    return {from.x, from.y, to.x - from.x, to.y - from.y};
}

MiscTools::Rect MiscTools::GetScreenRectOfSprite(Ui2dSprite* sprite) { return GetScreenRectOfRenderer(sprite); }

Asset<Texture> MiscTools::GetScreenshot() { return Screen::Copy(); }
void MiscTools::SetScreenAutoOrientation(bool allowed) { Screen::Current().rotatesByItself = allowed; }

bool MiscTools::isErrorImage(const Texture* texture) {
    // All of these traits must match together; a null texture does not count as an error image.
    return texture && texture->name.empty() && texture->Height() == 8 && texture->Width() == 8 &&
           texture->filter == Texture::Filter::Bilinear && texture->anisotropicLevel == 1 &&
           texture->wrap == Texture::Wrap::Repeat && texture->mipBias == 0;
}

void MiscTools::ResizeSlicedSpriteAccordingToTextureProportions(Ui2dSlicedSprite& sprite, bool stretchToMax) {
    const Vector2 room = sprite.dimensions;
    const Vector2 picture = sprite.UntrimmedSize();
    // Guards the divisions below; the sprite then keeps its size and borders.
    if (picture.x <= 0 || picture.y <= 0) return;
    // The tighter side sets the scale. A 50x50 picture in a room of 200x100 gets min(4, 2) = 2 and
    // becomes 100x100; being small, it stays 50x50 unless stretched.
    const Vector2 fitted = picture * std::min(room.x / picture.x, room.y / picture.y);
    const bool isSmall = picture.x < fitted.x && picture.y < fitted.y;
    sprite.dimensions = isSmall && !stretchToMax ? picture : fitted;
    sprite.borderTop = sprite.borderBottom = sprite.borderLeft = sprite.borderRight = 0;
}

void MiscTools::ResizeSlicedSpriteAccordingToTextureProportions(Ui2dSlicedSprite& sprite, const Vector2& maxSize,
                                                                bool stretchToMax) {
    // Has to come first, because the other overload reads its room from the dimensions.
    sprite.dimensions = maxSize;
    ResizeSlicedSpriteAccordingToTextureProportions(sprite, stretchToMax);
}

} // namespace game
