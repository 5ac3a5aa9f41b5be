/*
 * Tells whether the engine's quality level has reached a given graphics level, that level itself
 * included.
 */
#pragma once
#include "engine/render/Quality.h"
#include "game/data/GraphicsLevel.h"

namespace game {

struct QualitySettingsTools {
    static bool IsActiveForActualSettings(GraphicsLevel minQualityLevelForActive) {
        return engine::Quality::Level() >= static_cast<int>(minQualityLevelForActive);
    }
};

} // namespace game
