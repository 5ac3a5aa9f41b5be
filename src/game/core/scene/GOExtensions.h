/*
 * Small helpers for scene objects: one builds an object's path, the other switches many objects at
 * once and skips empty references.
 */
#pragma once
#include <span>

#include "game/core/MiscTools.h"

namespace game::GOExtensions {

/// "/Root/Panel/Button"
inline std::string GetPath(const engine::SceneObject& object) { return "/" + MiscTools::GetFullTransformName(&object); }

inline void SetActive(std::span<const engine::Ref<engine::SceneObject>> objects, bool state) {
    for (const auto& object : objects) {
        if (object) object->SetActive(state);
    }
}

} // namespace game::GOExtensions
