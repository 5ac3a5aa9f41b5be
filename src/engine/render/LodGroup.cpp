/*
 * Picks the level of detail for a camera from the share of the screen height that the object
 * fills, and hides the renderers of the other levels through their `isOtherLevel` flag. An enabled
 * group is listed in `Rendering`, which may call the private `Show`.
 */
#include "engine/render/LodGroup.h"

#include "engine/render/Rendering.h"

namespace engine {

std::size_t LodGroup::LevelFor(const Camera& camera) const {
    const float distance = glm::distance(camera.Object().Position(), Object().Position());
    // The height in metres that the camera sees at this distance. The orthographic size is half of
    // it already, and the distance doesn't matter there.
    const float seenHeight = 2 * (camera.isOrthographic ? camera.orthographicSize
                                                        : distance * std::tan(glm::radians(camera.fieldOfView / 2)));
    const float height = size * glm::length(Vector3(Object().ToWorld()[1]));
    // The first level that fits wins, so levels must go from the largest `screenHeight` to the
    // smallest. A height of 2 where 10 is seen fills 0.2: it fails a level of 0.5 and fits one of
    // 0.1. Multiplying avoids a division by zero at distance 0.
    const auto fits = [&](const Level& level) { return height >= level.screenHeight * seenHeight; };
    return std::size_t(std::ranges::find_if(levels, fits) - levels.begin());
}

void LodGroup::Show(std::size_t level) {
    // Hiding comes first, so that a renderer listed in several levels stays visible if the chosen
    // one has it.
    HideAll(true);
    if (level >= levels.size()) return;
    for (const Ref<Renderer>& renderer : levels[level].renderers) {
        if (renderer) renderer->isOtherLevel = false;
    }
}

void LodGroup::HideAll(bool isHidden) {
    for (const Level& level : levels) {
        for (const Ref<Renderer>& renderer : level.renderers) {
            if (renderer) renderer->isOtherLevel = isHidden;
        }
    }
}

void LodGroup::OnEnabled() { HomeApp().Use<Rendering>().lodGroups.push_back(this); }

void LodGroup::OnDisabled() {
    std::erase(HomeApp().Use<Rendering>().lodGroups, this);
    // Without this, the renderers of the levels not chosen last would stay hidden with no group to
    // bring them back.
    HideAll(false);
}

} // namespace engine
