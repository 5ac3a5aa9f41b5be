/*
 * Applies one value to whole groups of sprites, labels or scene objects, and shortens a label to a
 * width. The group setters share one pattern: walk the span and change each present entry in
 * place. Colours of mixed objects go through a wrapper that MiscTools makes for each object, so
 * one call serves labels and sprites alike.
 */
#include "game/core/HelpTools.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/text/Utf8.h"
#include "game/core/MiscTools.h"
#include "game/ui/InterfaceElement.h"
#include "game/ui/sprites/ui2dBaseSpriteExtensions.h"

namespace game {

using namespace engine;

void HelpTools::SetTextToAllLabelsInCollection(Labels labels, const std::string& text) {
    for (const auto& label : labels) {
        if (label) label->SetText(text);
    }
}

void HelpTools::SetSpriteToAllSpritesInCollection(Sprites sprites, std::string_view name) {
    for (const auto& sprite : sprites) {
        if (sprite) sprite->SetSprite(name);
    }
}

void HelpTools::SetColorToAllSpritesInCollection(Sprites sprites, const Color& color) {
    for (const auto& sprite : sprites) {
        if (sprite) sprite->color = color;
    }
}

void HelpTools::SetScaleToAllSpritesInCollection(Sprites sprites, const Vector3& scale) {
    for (const auto& sprite : sprites) {
        if (sprite) sprite->scale = scale;
    }
}

void HelpTools::SetScaleToAllSpritesInCollection(Sprites sprites, float x, float y) {
    for (const auto& sprite : sprites) {
        if (sprite) sprite->scale = {x, y, sprite->scale.z};
    }
}

void HelpTools::SetColorToAllInterfaceElementsInCollection(std::span<const Ref<SceneObject>> elements,
                                                           const Color& color) {
    for (const auto& element : elements) {
        // The wrapper lives only for this statement; the colour stays on the object it wraps.
        if (element) MiscTools::GetSceneObjectInterfaceElement(*element)->SetColor(color);
    }
}

void HelpTools::SetAlphaToAllInterfaceElementsInCollection(std::span<const Ref<SceneObject>> elements, float alpha) {
    for (const auto& element : elements) SetAlphaForAllWidgets(element.Get(), alpha);
}

void HelpTools::SetRotationToAllObjectsInCollection(std::span<const Ref<SceneObject>> objects,
                                                    const glm::quat& rotation) {
    for (const auto& object : objects) {
        if (object) object->SetLocalRotation(rotation);
    }
}

void HelpTools::ClampLabelText(Ui2dTextMesh* label, float width) {
    if (!label) {
        Log::Error("ClampLabelText. lbl is NULL!");
        return;
    }
    // Candidates are measured on a copy, so the label itself changes once, at the end. The loop
    // also stops at an empty text, which is the result when not even one character fits.
    std::string text = label->text;
    while (!text.empty() && label->EstimateBounds(text).Size().x > width) text = DropLast(text);
    label->SetText(text);
}

} // namespace game
