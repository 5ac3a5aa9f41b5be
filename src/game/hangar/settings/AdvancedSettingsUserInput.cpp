/*
 * Carries the control settings between the stored preferences and the widgets of the page. Show
 * and ProfileChanged read the store into the widgets, SaveParams writes them back, and
 * ResetToDefault clears the store and reads it again. Key bindings go their own way through the
 * remap panel, which LoadKeys fills.
 */
#include "game/hangar/settings/AdvancedSettingsUserInput.h"

#include "engine/input/InputMapping.h"
#include "engine/ui2d/Ui2dSlider.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/hangar/settings/SettingsTabs.h"
#include "game/input/remap/UserRemapKeyboard.h"

namespace game {

using namespace engine;

// The one list that pairs sliders with settings, so loading, saving and resetting cover the same
// five.
std::array<std::pair<Ui2dSlider*, StoredSetting<float>>, 5> AdvancedSettingsUserInput::Sliders() const {
    // clang-format off
    return {{
        {TurretSensibility.Get(), ControlPrefs::TURRET_ROTATION_SENSITIVITY},
        {MoveXSensibility.Get(),  ControlPrefs::MOVE_SENSITIVITY_X},
        {MoveYSensibility.Get(),  ControlPrefs::MOVE_SENSITIVITY_Y},
        {MoveXDeadZone.Get(),     ControlPrefs::MOVE_DEAD_ZONE_X},
        {MoveYDeadZone.Get(),     ControlPrefs::MOVE_DEAD_ZONE_Y},
    }};
    // clang-format on
}

void AdvancedSettingsUserInput::LoadKeys() {
    if (InputMapping::IsReady() && ProfileInfo::IsBattleTutorialCompleted()) {
        panelKeyRemap->LoadAllMaps();
    }
}

void AdvancedSettingsUserInput::Show() {
    ProfileChanged(); // drops what an earlier visit did not confirm
    const GUIPager::Page* page = GUIPager::ActivePage();
    // Under "SetTab" the opener gives the number of the tab: 1 opens KeyRemap, 0 Touch.
    SetTab(page ? static_cast<Tab>(page->WindowData.GetValue("SetTab").AsInt()) : Tab::Touch);
}

// HangarPage also calls this when a profile arrives, so values moved but not confirmed give way to
// the stored ones then, too.
void AdvancedSettingsUserInput::ProfileChanged() {
    for (const auto& [slider, setting] : Sliders()) {
        if (slider) slider->SetValue(setting.Read());
    }
    if (typeTurret) typeTurret->SetSelectedIndex(ControlPrefs::TURRET_CONTROL_TYPE.Read());
}

void AdvancedSettingsUserInput::SaveParams() {
    for (const auto& [slider, setting] : Sliders()) {
        if (slider) setting.Write(slider->value);
    }
    if (typeTurret) ControlPrefs::TURRET_CONTROL_TYPE.Write(typeTurret->selectedIndex);
}

void AdvancedSettingsUserInput::SubmitForAdvancedInput() {
    // Saved before leaving, since the next Show fills the widgets from the store again.
    SaveParams();
    GUIPager::Back();
}

void AdvancedSettingsUserInput::ResetToDefault() {
    // Resets the setting even where its slider is missing. The key bindings are not touched.
    for (const auto& [slider, setting] : Sliders()) setting.Reset();
    ControlPrefs::TURRET_CONTROL_TYPE.Reset();
    ProfileChanged();
}

void AdvancedSettingsUserInput::SetTab(Tab tab) { tabs->SetSelectedIndex(static_cast<int>(tab)); }
void AdvancedSettingsUserInput::OnTabChanged() { ShowSelectedTab(*tabs, pages); }

} // namespace game
