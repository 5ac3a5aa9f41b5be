/*
 * Adds the settings page and the page for advanced input to the given type registry. Settings.h
 * only forward-declares the widgets its fields refer to; their headers come in here.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dSlider.h"
#include "engine/ui2d/Ui2dTextInput.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "game/hangar/settings/AdvancedSettingsUserInput.h"
#include "game/hangar/settings/Settings.h"
#include "game/input/remap/UserRemapKeyboard.h"
#include "game/ui/layout/VerticalLayout.h"
#include "game/ui/prices/PriceRenderer.h"

namespace game {

void RegisterSettings(engine::Types& types) { types.Add<Settings, AdvancedSettingsUserInput>(); }

} // namespace game
