/*
 * Registers the light and shadow components with the engine's type registry in one call. Shader.h
 * and Texture.h supply the asset types that CubemapSwitcher.h only forward declares.
 */
#include "engine/content/Describe.h"
#include "engine/render/Shader.h"
#include "engine/render/Texture.h"
#include "game/world/light/CubemapSwitcher.h"
#include "game/world/light/LensScale.h"
#include "game/world/light/PulsingRangeLight.h"
#include "game/world/light/ShadowDistance.h"
#include "game/world/light/ShadowDistanceSwitcher.h"
#include "game/world/light/ShadowPlane.h"

namespace game {

void RegisterLightAdjusters(engine::Types& types) {
    types.Add<CubemapSwitcher, LensScale, PulsingRangeLight, ShadowDistance, ShadowDistanceSwitcher, ShadowPlane>();
}

} // namespace game
