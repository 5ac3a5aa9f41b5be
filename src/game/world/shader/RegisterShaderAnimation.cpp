/*
 * Adds the shader effect components, ShaderAnimationStandart among them, to the given type
 * registry in one call; a new one joins this list.
 */
#include "engine/content/Describe.h"
#include "engine/render/Camera.h"
#include "engine/render/ParticleSystem.h"
#include "game/world/shader/FxComponents.h"
#include "game/world/shader/ShaderAnimationStandart.h"

namespace game {

using namespace engine;

void RegisterShaderAnimation(Types& types) {
    types.Add<FX_CameraDepthTextureRender, FX_ShaderOpacityAnimator, FX_ShaderTimeAnimation, FX_Shield_Kostyl,
              FX_ShieldAnimator, ShaderAnimationStandart>();
}

} // namespace game
