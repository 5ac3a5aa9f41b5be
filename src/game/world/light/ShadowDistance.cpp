/*
 * Applies its shadow distance at the matching quality level, at the start and on each submitted
 * settings event, and can put the earlier value back on destruction.
 */
#include "game/world/light/ShadowDistance.h"

#include "engine/render/Quality.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

void ShadowDistance::OnCreated() {
    Dispatcher::Subscribe(EventId::SettingsSubmited, On<&ShadowDistance::UpdateShadowDistance>(this));
}

void ShadowDistance::UpdateShadowDistance() {
    // Its own value must not be saved as the old one: with 150 before and 60 here, the first call
    // stores 150, and a second finds 60 and keeps 150.
    if (!isApplied || Quality::ShadowDistance() != shadowDistance) oldDistance = Quality::ShadowDistance();
    isApplied = Quality::NAMES.at(static_cast<std::size_t>(Quality::Level())) == qualityName;
    if (isApplied) Quality::SetShadowDistance(shadowDistance);
}

void ShadowDistance::OnDestroyed() {
    if (restoreOnDestroy && oldDistance) Quality::SetShadowDistance(*oldDistance);
}

} // namespace game
