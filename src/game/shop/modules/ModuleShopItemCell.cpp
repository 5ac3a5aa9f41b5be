/*
 * Shows one module's level, an arrow for its upgrade state and a mark when the next level can be
 * paid. The cell stores just its module type and reads level, price and wait from the profile and
 * the catalogue at each redraw. Events and the app's return from pause trigger the redraws.
 */
#include "game/shop/modules/ModuleShopItemCell.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/shop/modules/ModuleShop.h"

namespace game {

using namespace engine;

void ModuleShopItemCell::OnCreated() {
    for (const EventId id : {EventId::VehiclesUpgradesReceived, EventId::VehicleInstalled, EventId::ModuleReceived}) {
        Dispatcher::Subscribe(id, On<&ModuleShopItemCell::UpdateElements>(this));
    }
    // Money affects only the upgrade mark, so the level and the arrow are left alone.
    Dispatcher::Subscribe(EventId::ProfileMoneyChange, On<&ModuleShopItemCell::UpdateIndicatorForUpgrade>(this));
}

void ModuleShopItemCell::OnAppPaused(bool paused) {
    // Modules may have come due while the app was paused, so the cell is drawn anew on return.
    if (!paused) UpdateElements();
}

std::shared_ptr<EntityData> ModuleShopItemCell::Data() const {
    const auto found = GameData::moduleInfos->find(moduleType);
    return found == GameData::moduleInfos->end() ? nullptr : found->second;
}

int ModuleShopItemCell::Level() const {
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    // Without upgrades for the installed vehicle the level counts as 0.
    return upgrades ? upgrades->GetModuleLevel(moduleType) : 0;
}

bool ModuleShopItemCell::IsAwaitingThisModule() const { return ModuleShop::AwaitedModule() == moduleType; }

bool ModuleShopItemCell::IsBelowMaximum() const {
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    return upgrades && !upgrades->IsModuleUpgradedMaximally(moduleType);
}

void ModuleShopItemCell::UpdateElements() {
    if (!CanBeDrawn()) return;
    lblLevel->SetText(std::to_string(Level()));
    UpdateArrowSprite();
    UpdateIndicatorForUpgrade();
}

void ModuleShopItemCell::UpdateIndicatorForUpgrade() {
    // `ModuleData` is tested first because the catalogue may lack this type, and the price is read
    // through it.
    upgradeIndicator->SetActive(ModuleData() && ModuleData()->GetPriceForNextUpgrade().PlayerHasThisMoney() &&
                                IsBelowMaximum() && !IsAwaitingThisModule() &&
                                ProfileInfo::IsVehicleUpgrageTutorialCompleted());
}

void ModuleShopItemCell::UpdateArrowSprite() {
    const bool isAwaited = IsAwaitingThisModule();
    const bool isShown = isAwaited || IsBelowMaximum();
    sprUpgradeArrow->Object().SetActive(isShown);
    // With `oneSprite` the code goes on even for a hidden arrow, since the last branch decides its
    // visibility.
    if (!isShown && !oneSprite) return;
    if (changeUpgradeSpriteColorInsteadOfChangingSprite) {
        sprUpgradeArrow->color = isAwaited ? awaitedModuleIndicatorColor : moduleIndicatorColor;
    } else if (!oneSprite) {
        sprUpgradeArrow->SetSprite(isAwaited ? "strelka red" : "strelka");
    } else {
        // Overrides the visibility set above: a module below its maximum that isn't awaited had
        // its arrow switched on there, and it goes off again here. The colour option is tested
        // earlier, so with it set this rule doesn't apply.
        sprUpgradeArrow->Object().SetActive(isAwaited);
    }
}

} // namespace game
