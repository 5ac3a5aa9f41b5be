/*
 * Swaps the global shadow distance for this component's own at creation and puts the saved one
 * back at destruction.
 */
#include "game/world/light/ShadowDistanceSwitcher.h"

#include "engine/render/Quality.h"

namespace game {

using namespace engine;

void ShadowDistanceSwitcher::OnCreated() {
    storedShadowDistance = Quality::ShadowDistance();
    Quality::SetShadowDistance(shadowDistance);
}

void ShadowDistanceSwitcher::OnDestroyed() { Quality::SetShadowDistance(storedShadowDistance); }

} // namespace game
