/*
 * Draws the module in view and passes button clicks on to `ModuleShop`. Profile and shop events
 * lead to `UpdateElements`, as does the timer tick while the awaited module is the one in view.
 * Each redraw reads the shop's selection and the installed vehicle's upgrades afresh, then sets
 * the buttons before the texts. The window keeps no copy of either, so it can be redrawn at any
 * moment.
 */
#include "game/shop/modules/HangarModuleWindow.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/HelpTools.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/hangar/HangarController.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/services/ads/RewardedVideoController.h"
#include "game/shop/modules/ModuleShop.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/ui/prices/PriceRenderer.h"

namespace game {

using namespace engine;

void HangarModuleWindow::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::TimerTick, On<&HangarModuleWindow::OnTimerTick>(this));
    for (const EventId id : {EventId::VehiclesUpgradesReceived, EventId::ModuleSelected, EventId::ModuleReceived}) {
        Dispatcher::Subscribe(id, On<&HangarModuleWindow::UpdateElements>(this));
    }
}

void HangarModuleWindow::OnDestroyed() { ReleaseInstance(); }

LabelLocalizationAgent* HangarModuleWindow::LevelLabelAgent() const {
    return lblLevel->Object().Get<LabelLocalizationAgent>();
}

void HangarModuleWindow::OnTimerTick() {
    const ModuleShop* shop = ModuleShop::Instance();
    // Remaining time and progress are drawn for the awaited module alone, so a tick while another
    // module is in view needs no redraw.
    if (HangarController::IsReady() && shop && ModuleShop::AwaitedModule() == shop->ModuleInViewType())
        UpdateElements();
}

void HangarModuleWindow::UpdateElements() {
    const ModuleShop* shop = ModuleShop::Instance();
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    // Events can arrive before the shop has a selection or while the window is inactive.
    // `ShowButtons` relies on this check when it uses the shop's instance and the module's data
    // without testing them.
    if (!shop || !shop->ModuleInViewData() || !upgrades || !Object().IsActive()) return;
    // The buttons go first because `ShowButtons` may switch the description label off, and
    // `ShowDescription` skips the text of a label that is off.
    ShowButtons(*upgrades, shop->ModuleInViewType());
    ShowDescription(*upgrades, shop->ModuleInViewType());
}

void HangarModuleWindow::ShowButtons(const VehicleUpgrades& upgrades, ModuleType type) {
    const bool isWaiting = upgrades.IsWaitingForNeededModule(type);
    const bool isAtMaximum = upgrades.IsModuleUpgradedMaximally(type);
    const bool isFree = type == upgrades.awaitedModule && ProfileInfo::IsNeededToShowBtnModuleDeliveryForAdsViewing();
    const float progress = upgrades.AwaitedModuleDeliveryProgress();
    // At progress 0 the deliver button stays hidden, and so does the buy button, since the module
    // is already being waited for.
    btnDeliver->SetActive(isWaiting && !HelpTools::Approximately(progress, 0, 1e-6f));
    btnBuy->SetActive(!isWaiting && !isAtMaximum);
    btnInstalled->SetActive(isAtMaximum);
    btnDeliverFree->SetActive(isFree);
    if (lblDescription) lblDescription->Object().SetActive(!isFree);
    MiscTools::SetObjectsActivity(objectsToHideWhenBtnDeliveryForAdsViewingShown, !isFree);
    if (isWaiting) {
        btnDeliverPriceRenderer->SetPrice(upgrades.GetQuickDeliveryPrice());
        btnDeliveryTimeRemaining->SetText(upgrades.GetRemainingTimeString());
        deliverProgressBar->SetPercentage(progress);
    } else if (!isAtMaximum) {
        btnBuyPriceRenderer->SetPrice(ModuleShop::Instance()->ModuleInViewData()->GetPriceForNextUpgrade());
    }
}

void HangarModuleWindow::ShowDescription(const VehicleUpgrades& upgrades, ModuleType type) {
    constexpr int LEVELS_IN_A_TIER = 5;
    const int level = upgrades.GetModuleLevel(type);
    if (LabelLocalizationAgent* agent = LevelLabelAgent()) {
        // Names the level that can be bought next: a module at level 3 shows 4. At the maximum
        // there is no next one, so its own level is shown.
        agent->SetParameter(std::to_string(upgrades.IsModuleUpgradedMaximally(type) ? level : level + 1));
    }
    const std::string module = "Module_" + NameOf(type);
    // Texts and pictures change every five levels: levels 1 to 5 give 1 and level 6 gives (6 - 1)
    // / 5 + 1 = 2. Level 0 also gives 1, because integer division rounds -1 / 5 towards zero.
    const std::string key = module + std::to_string((level - 1) / LEVELS_IN_A_TIER + 1);
    const bool hasOwnTexts = GameFacts::IsGame(Game::Lumisk) && key == "Module_Tracks1";
    const std::string suffix = hasOwnTexts ? GameFacts::InterfaceShortName() : "";
    if (lblTitle) lblTitle->SetText(Localizer::GetText(key + "_Name" + suffix));
    if (lblDescription && lblDescription->Object().IsSwitchedOn()) {
        lblDescription->SetText(Localizer::GetText(key + "_Description" + suffix));
    }
    // One game has a picture for each tier, two others have one for each module type. In the rest
    // the picture stays as it was set.
    if (GameFacts::IsGame(Game::Polvrek)) {
        sprPicture->SetSprite(key);
    } else if (GameFacts::IsGame(Game::Gathmor | Game::Lumisk)) {
        sprPicture->SetSprite(module);
    }
}

void HangarModuleWindow::OnClick(Ui2dItem& item) {
    ModuleShop* shop = ModuleShop::Instance();
    if (!shop) return;
    const std::string& button = item.Object().name;
    if (button == "btnBuy") {
        shop->BuySelectedModule();
    } else if (button == "btnDeliver") {
        shop->DeliverModule();
    } else if (button == "btnDeliverFree" && RewardedVideoController::HasInstance()) {
        RewardedVideoController::Instance()->BtnDeliveryOnClick();
    }
}

} // namespace game
