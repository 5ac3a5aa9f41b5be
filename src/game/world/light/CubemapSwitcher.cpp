/*
 * Filters the materials of the renderers by shader and writes the cubemap into the configured
 * property, once at the start and again on each quality event.
 */
#include "game/world/light/CubemapSwitcher.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Renderer.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

void CubemapSwitcher::OnCreated() {
    Dispatcher::Subscribe(EventId::QualitySettingsChanged, On<&CubemapSwitcher::Switch>(this));
}

void CubemapSwitcher::Switch() {
    for (Renderer* renderer : Object().GetAllBelow<Renderer>(true)) {
        for (const Asset<Material>& material : renderer->Materials()) {
            // A material slot can be empty, so it is tested before its shader is read.
            if (material && material->shader == patternShader) material->SetTexture(cubemapPropertyKey, cubemap);
        }
    }
}

} // namespace game
