#pragma once
#include "engine/core/SceneObject.h"
#include "game/data/ModuleType.h"

namespace game {

/// Where one module sits on the model that the hangar shows.
struct CamLookTransform {
    static constexpr const char* CAM_LOOK_POINTS_PATH = "CamLookPoints";

    CamLookTransform() = default;
    /// On the vehicle in view, else on the installed one.
    explicit CamLookTransform(ModuleType type);

    engine::Ref<engine::SceneObject> lookTransform;
    engine::Ref<engine::SceneObject> pivot;
};

} // namespace game
