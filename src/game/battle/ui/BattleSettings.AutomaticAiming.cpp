// Automatic aiming: only a touch screen has it, and it can be switched off, here in a battle, in the hangar by
// Settings.Switches.cpp. What it does: AimingController.WhichEnemy.cpp.
#include "game/battle/ui/BattleSettings.h"

#include "engine/ui2d/Ui2dToggle.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

bool BattleSettings::IsAutoaimingAvailableOnThisPlatform() { return BattleGUI::IsTargetPlatformForShowingJoysticks(); }

void BattleSettings::SwitchAutoaimingOffWithoutTouch() {
    if (IsAutoaimingAvailableOnThisPlatform()) return;
    *ProfileInfo::autoAimingType = AutoAimingType::WithoutAutoAiming;
    if (autoAimingTypeCheckbox) autoAimingTypeCheckbox->Object().SetActive(false);
}

void BattleSettings::ApplyAutoaiming() {
    if (autoAimingTypeCheckbox) {
        *ProfileInfo::autoAimingType =
            autoAimingTypeCheckbox->isOn ? AutoAimingType::DefaultAutoAiming : AutoAimingType::WithoutAutoAiming;
    }
    if (autoAimingButton) {
        autoAimingButton->SetActive(*ProfileInfo::autoAimingType == AutoAimingType::DefaultAutoAiming);
    }
}

} // namespace game
