/*
 * Gives sprites and labels one common set of properties, so that callers can change color, text
 * and size without knowing which they hold. Each wrapper keeps a reference to its widget and tests
 * it on every call, falling back to white, an empty text or a size of 1 when it is gone.
 */
#include "game/ui/InterfaceElement.h"

#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"

namespace game {

using namespace engine;

namespace {

/// Null, with an error line, for a sprite without a size of its own.
Ui2dSlicedSprite* Sliced(const Ref<Ui2dSprite>& sprite) {
    auto* sliced = dynamic_cast<Ui2dSlicedSprite*>(sprite.Get());
    // A null sprite is passed over silently; the test also keeps typeid from dereferencing null.
    if (sprite && !sliced) {
        Log::Error("Unsupported Sprite Type! You must assign needed action to {}.", ReadableTypeName(typeid(*sprite)));
    }
    return sliced;
}

} // namespace

ActivationScriptSprite::ActivationScriptSprite(Ui2dSprite& sprite)
    : InterfaceElementBase(&sprite.Object()), sprite(&sprite) {}

Color ActivationScriptSprite::GetColor() const { return sprite ? sprite->color : Colors::WHITE; }
void ActivationScriptSprite::SetColor(const Color& color) {
    if (sprite) sprite->color = color;
}

std::string ActivationScriptSprite::GetText() const { return sprite ? sprite->SpriteName() : std::string(); }
void ActivationScriptSprite::SetText(const std::string& text) {
    // An empty name leaves the present picture, unlike a label, which takes an empty text.
    if (sprite && !text.empty()) sprite->SetSprite(text);
}

// The third component is filled with 1: dimensions of 40 by 20 read as (40, 20, 1). SetSize drops
// it again.
Vector3 ActivationScriptSprite::GetSize() const {
    const Ui2dSlicedSprite* sliced = Sliced(sprite);
    return sliced ? Vector3(sliced->dimensions, 1) : Vector3(1);
}
void ActivationScriptSprite::SetSize(const Vector3& size) {
    if (Ui2dSlicedSprite* sliced = Sliced(sprite)) sliced->dimensions = Vector2(size);
}

ActivationScriptTextLabel::ActivationScriptTextLabel(Ui2dTextMesh& textMesh)
    : InterfaceElementBase(&textMesh.Object()), textMesh(&textMesh) {}

Color ActivationScriptTextLabel::GetColor() const { return textMesh ? textMesh->color : Colors::WHITE; }
void ActivationScriptTextLabel::SetColor(const Color& color) {
    if (textMesh) textMesh->color = color;
}

std::string ActivationScriptTextLabel::GetText() const { return textMesh ? textMesh->text : std::string(); }
void ActivationScriptTextLabel::SetText(const std::string& text) {
    if (textMesh) textMesh->SetText(text);
}

} // namespace game
