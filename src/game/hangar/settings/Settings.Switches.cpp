// What the player switches on and off in the hangar: the automatic aiming, the voice, his flag, the reminders and more.
// In a battle he has some of them in BattleSettings.cpp. Who hides his flag hides it on the boards and on his card
// (PlayerCard.cpp) and from all in a battle (`TankData::hideMyFlag`).
#include "game/hangar/settings/Settings.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "game/audio/voice/VoiceSwitcher.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/core/MiscTools.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

namespace {

bool CanSwapControls() { return GameData::IsGame(Game::Polvrek); }

} // namespace

// Corrects the profile to what the device and the product offer. Init calls it before FillFields,
// so that the switches show the corrected values.
void Settings::InitControlOptions() {
    if (!BattleSettings::IsAutoaimingAvailableOnThisPlatform()) {
        *ProfileInfo::autoAimingType = AutoAimingType::WithoutAutoAiming;
        if (autoAiming) autoAiming->Object().SetActive(false);
    }
    const bool isHandheld = GameData::DeviceHasHyroscope();
    MiscTools::SetObjectsActivity(objectsOnlyForHandheldDevices, isHandheld);
    // Without a gyroscope, or without buttons to choose by, the control falls back to the
    // joystick, whatever the profile held.
    if (!isHandheld || !controlOptionBtnGroup) *ProfileInfo::controlOption = ControlOption::joystick;
    if (controlOptionBtnGroup) {
        // The selection comes first, since the calibration button's visibility is read from it.
        controlOptionBtnGroup->SetSelectedIndex(static_cast<int>(*ProfileInfo::controlOption));
        SetCalibrateBtnActivity();
    }
    // Clears a stored swap, as the other products offer no toggle to turn it off.
    if (!CanSwapControls()) ControlPrefs::SWAP_CONTROLS.Reset();
}

// One table serves both filling and saving, so a new profile switch needs a single row here. The
// pointers own nothing, and a toggle that the page lacks comes as null, which callers must check.
// The flags point into the live profile: writing through them changes it at once.
std::vector<std::pair<Ui2dToggle*, bool*>> Settings::ProfileToggles() const {
    // clang-format off
    return {
        {invert.Get(),            &*ProfileInfo::isInvert},
        {fireOnDoubleTap.Get(),   &*ProfileInfo::isFireOnDoubleTap},
        {hideMyFlag.Get(),        &*ProfileInfo::isHideMyFlag},
        {sliderControl.Get(),     &*ProfileInfo::isSliderControl},
        {pushForDailyBonus.Get(), &*ProfileInfo::isPushForDailyBonus},
        {pushForUpgrade.Get(),    &*ProfileInfo::isPushForUpgrade},
        {pushForFuel.Get(),       &*ProfileInfo::isPushForFuel},
        {voiceDisabled.Get(),     &*ProfileInfo::isVoiceDisabled},
    };
    // clang-format on
}

void Settings::FillSwitches() {
    if (activatedTurretCenterButton)
        activatedTurretCenterButton->SetIsOn(ControlPrefs::TURRET_BUTTON_ACTIVE.Read() != 0);
    if (reverseControls && CanSwapControls()) reverseControls->SetIsOn(ControlPrefs::SWAP_CONTROLS.Read() != 0);
    // Each type except WithoutAutoAiming shows as on.
    if (autoAiming) autoAiming->SetIsOn(*ProfileInfo::autoAimingType != AutoAimingType::WithoutAutoAiming);
    for (const auto& [toggle, flag] : ProfileToggles()) {
        if (toggle) toggle->SetIsOn(*flag);
    }
}

// Reads the widgets back into the profile and the local prefs. Switches that the page lacks keep
// their stored value, except for `invert`.
void Settings::SaveSwitches() {
    if (activatedTurretCenterButton)
        ControlPrefs::TURRET_BUTTON_ACTIVE.Write(activatedTurretCenterButton->isOn ? 1 : 0);
    if (reverseControls && CanSwapControls()) ControlPrefs::SWAP_CONTROLS.Write(reverseControls->isOn ? 1 : 0);
    if (autoAiming) {
        *ProfileInfo::autoAimingType =
            autoAiming->isOn ? AutoAimingType::DefaultAutoAiming : AutoAimingType::WithoutAutoAiming;
    }
    // Without its toggle the player could not undo an inversion, so the flag is cleared; the loop
    // below skips the missing toggle and leaves it false.
    if (!invert) *ProfileInfo::isInvert = false;
    for (const auto& [toggle, flag] : ProfileToggles()) {
        if (toggle) *flag = toggle->isOn;
    }
}

// Shows the voice switch only if the check says so. The answer may come later, and until then the
// switch keeps its visibility. It runs on each fill and again when the language changes.
Task<> Settings::CheckVoiceDisabling() {
    const auto check = StartTask(VoiceSwitcher::AvailabilityChecking());
    co_yield Until(check);
    voiceDisabled->Object().SetActive(check.Result());
}

} // namespace game
