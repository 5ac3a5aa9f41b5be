/*
 * Each frame copies a LOD group's size and levels into plain fields, counting the visible
 * renderers per level; without a group the last values stay.
 */
#include "game/tools/trials/LodTest.h"

#include "engine/render/LodGroup.h"
#include "engine/render/Renderer.h"

namespace game {

void LodTest::OnFrame() {
    if (!Lod) return;
    size = Lod->size;
    Info.clear();
    for (const engine::LodGroup::Level& level : Lod->levels) {
        const auto seen =
            std::ranges::count_if(level.renderers, [](const auto& one) { return one && one->IsVisible(); });
        Info.push_back({level.screenHeight, level.fadeWidth, static_cast<int>(seen)});
    }
}

} // namespace game
