/*
 * Sets the main colour to black again in each frame, so a colour set elsewhere doesn't last.
 */
#include "game/world/quality/MaterialChanger.h"

#include "engine/core/SceneObject.h"
#include "engine/render/MeshRenderer.h"

namespace game {

using namespace engine;

void MaterialChanger::OnFrame() {
    auto* renderer = Object().Get<MeshRenderer>();
    if (renderer && renderer->Material()) renderer->Material()->SetMainColor(Colors::BLACK);
}

} // namespace game
