/*
 * Applies the fitting material when enabled and whenever the quality level changes.
 */
#include "game/world/quality/MaterialSwitcherAuto.h"

#include "game/core/events/Dispatcher.h"
#include "game/hangar/settings/Settings.h"

namespace game {

using namespace engine;

void MaterialSwitcherAuto::OnCreated() {
    Dispatcher::Subscribe(EventId::QualityLevelChanged, On<&MaterialSwitcherAuto::Switch>(this));
}

void MaterialSwitcherAuto::Switch() {
    const GraphicsLevel level = Settings::GraphicsLevel();
    // Stores the new level and compares it with the old one in one step, so the mesh is touched
    // only on a change.
    if (std::exchange(currentGraphicsLevel, level) != level) MaterialSwitcher::Apply(settings, level, Object());
}

} // namespace game
