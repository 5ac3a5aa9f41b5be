/*
 * Measures a button as the world-space height of one box that encloses the bounds of all renderers
 * GetAllBelow finds; without renderers the result is 0.
 */
#include "game/ui/panels/PanelButton.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Renderer.h"

namespace game::Brimvale::ButtonsPanel {

using namespace engine;

float PanelButton::CalculateHeight() const {
    const std::vector<Renderer*> renderers = Object().GetAllBelow<Renderer>();
    if (renderers.empty()) return 0;
    Bounds all = renderers.front()->WorldBounds();
    for (Renderer* renderer : renderers) all.Encapsulate(renderer->WorldBounds());
    return all.Size().y;
}

} // namespace game::Brimvale::ButtonsPanel
