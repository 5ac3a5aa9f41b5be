#pragma once
#include "engine/core/SceneObject.h"

namespace game {

struct ObjectsInEditorDestroyer {
    /// Of the object and all below it, at once and the last first.
    template <class T>
    static void DestroyImmediateAllComponentsOfType(engine::SceneObject& object) {
        while (T* own = LastOf(object.GetAll<T>())) DestroyNow(*own);
        while (T* below = LastOf(object.GetAllBelow<T>(true))) DestroyNow(*below);
    }

    template <class T>
    static T* LastOf(const std::vector<T*>& components) {
        return components.empty() ? nullptr : components.back();
    }
};

} // namespace game
