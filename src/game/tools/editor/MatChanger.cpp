/*
 * Answers a key press by walking the mesh renderers that the home app finds and toggling one
 * shader pass on each material they hold.
 */
#include "game/tools/editor/MatChanger.h"

#include "engine/core/App.h"
#include "engine/input/DeviceInput.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ShaderPasses.h"

namespace game {

using namespace engine;

void MatChanger::OnFrame() {
    if (!DeviceInput::KeyDown(Key::G)) return;
    for (MeshRenderer* renderer : HomeApp().FindAll<MeshRenderer>()) {
        for (const Asset<Material>& material : renderer->Materials()) {
            if (!material) continue;
            const auto report = [&] {
                const bool isOn = ShaderPasses::IsEnabled(*material, ShaderPasses::ALWAYS);
                Log::Error("material with name {} =  {}", renderer->Object().name, isOn ? "True" : "False");
                return isOn;
            };
            // `report` runs as part of the argument, so the old state is logged before
            // `SetEnabled` changes it; the second call reads the state afresh.
            ShaderPasses::SetEnabled(*material, ShaderPasses::ALWAYS, !report());
            report();
        }
    }
}

} // namespace game
