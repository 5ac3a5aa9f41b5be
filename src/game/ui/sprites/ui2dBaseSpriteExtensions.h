#pragma once
#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"

namespace game {

// The alpha of a sprite or label, without its colour.

inline float GetAlpha(const engine::Ui2dSprite& sprite) { return sprite.color.a; }
inline float GetAlpha(const engine::Ui2dTextMesh& textMesh) { return textMesh.color.a; }
inline void SetAlpha(engine::Ui2dSprite& sprite, float value) { sprite.color.a = value; }
inline void SetAlpha(engine::Ui2dTextMesh& textMesh, float value) { textMesh.color.a = value; }

/// Of its sprite and of its label, where it has them.
inline void SetAlphaForAllWidgets(engine::SceneObject* object, float alpha) {
    if (!object) return;
    if (auto* sprite = object->Get<engine::Ui2dSprite>()) SetAlpha(*sprite, alpha);
    if (auto* label = object->Get<engine::Ui2dTextMesh>()) SetAlpha(*label, alpha);
}

} // namespace game
