/*
 * Fills the hangar's header and the marks on its menu buttons from the profile and the server's
 * data. `ShowUserInfo` rewrites the whole header and runs at start-up and whenever the profile is
 * loaded; the other methods each refresh one part when their event arrives. The widgets are
 * optional references, so each is tested before use and a scene may leave some out.
 */
#include "game/hangar/HangarController.h"
#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/core/events/EventInfo.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/ui/prices/SaleSticker.h"
#include "game/ui/state/ActivationScript.h"

namespace game {

using namespace engine;

namespace {

void Write(const Ref<Ui2dTextMesh>& label, const std::string& text) {
    if (label) label->SetText(text);
}

} // namespace

// Experience is shown within the level. With 1000 as the previous threshold, 2500 as the next and
// 1200 earned, `gained` is 200 and `whole` is 1500: the bar gets about 0.13 and the label reads
// 200 of 1500.
void HangarController::ShowUserInfo() {
    std::string vehicle;
    if (const auto info = ProfileInfo::InstalledVehicleInfo()) vehicle = info->vehicleName;
    std::ranges::replace(vehicle, '_', ' ');
    const int gained = ProfileInfo::Experience() - ProfileInfo::PrevExperience();
    const int whole = ProfileInfo::NextExperience() - ProfileInfo::PrevExperience();

    Write(lblUserLevel, std::to_string(ProfileInfo::Level()));
    Write(lblVehicleName, vehicle);
    Write(lblUserName, ProfileInfo::PlayerName());
    // When both thresholds are equal the bar keeps its last value, which avoids a division by
    // zero.
    if (userLevelBar && whole > 0) userLevelBar->SetPercentage(static_cast<float>(gained) / static_cast<float>(whole));
    Write(experienceLabel, fmt::format("{}/{}", MiscTools::GetCultureSpecificFormatOfNumber(gained),
                                       MiscTools::GetCultureSpecificFormatOfNumber(whole)));

    if (hasDoubleExpTanksIndicator) hasDoubleExpTanksIndicator->SetActive(!ProfileInfo::doubleExpVehicles->empty());
    const EventInfo_I installed(ProfileInfo::InstalledVehicle());
    // Calls the handler directly, so that the double experience mark is right for the installed
    // vehicle before any selection has been made.
    OnVehicleSelected(EventId::VehicleSelected, &installed);
}

void HangarController::OnLanguageChange() {
    if (!lblUserLevel) return;
    const float scale =
        Localizer::IsAsianFont(Localizer::Language()) ? lblUserLevelChineseFontScale : lblUserLevelEuropianFontScale;
    lblUserLevel->SetScale({scale, scale, 1});
}

// Until the tutorial is completed the mark stays as `OnCreated` left it, hidden.
void HangarController::OnVehicleSelected(EventId /*id*/, const EventInfo* info) {
    if (!doubleExpWrapper || !ProfileInfo::IsGoToBattleTutorialCompleted()) return;
    const int vehicle = As<EventInfo_I>(info).int1;
    doubleExpWrapper->SetActive(std::ranges::count(*ProfileInfo::doubleExpVehicles, vehicle) > 0);
}

// The arrow needs upgrades that exist and a module that can be bought or delivered; with no
// upgrades it is hidden.
void HangarController::UpdateBtnArmoryDeliverArrow() {
    if (!armoryUpgradeStatusSprite) return;
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    const bool isShown = upgrades && upgrades->IsAnyModuleCanBePurchasedOrDelivered();
    armoryUpgradeStatusSprite->Object().SetActive(isShown);
    if (isShown && armoryUpgradeStatusChanger) {
        armoryUpgradeStatusChanger->SetActivated(upgrades->IsWaitingForAnyModule());
    }
}

// Only a return to the main menu matters: its stickers may be out of date, and it is the one page
// on which the VIP hangar may be loaded.
void HangarController::OnPageChanged() {
    if (GUIPager::ActivePageName() != GUIPager::MAIN_MENU) return;
    UpdateMainMenuSaleStickers();
    CheckForVipHangar();
}

void HangarController::UpdateMainMenuSaleStickers() {
    if (!*GameData::ServerDataReceived) return;
    // The percentage is written only while the sale is on; otherwise the sticker is just hidden.
    const auto show = [](const Ref<SaleSticker>& sticker, bool isGoing, int percent) {
        if (sticker) sticker->SetActive(isGoing);
        if (sticker && isGoing) sticker->SetTextWithFormatString(percent);
    };
    show(btnVehicleShopSaleSticker, GameData::IsVehicleSaleGoing(), GameData::MaxVehicleDiscount());
    show(btnPatternShopSaleSticker, GameData::IsPatternSaleGoing(), GameData::MaxPatternDiscount());
    show(btnDecalShopSaleSticker, GameData::IsDecalSaleGoing(), GameData::MaxDecalDiscount());
}

} // namespace game
