/*
 * Draws the fuel as two tiled strips whose widths are whole numbers of cans, one for the common
 * cans and one for the bonus cans. OnCreated looks up both sprites and then subscribes to the fuel
 * events, so an incomplete setup gets no updates from them. Each update reads the profile afresh;
 * no fuel value is kept here.
 */
#include "game/hangar/FuelBarManager.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/shop/bank/VIPBankTab.h"
#include "rules/Fuel.h"

namespace game {

using namespace engine;

void FuelBarManager::OnCreated() {
    if (!commonFuelCan || !vipFuelCan || !emptyFuelCan) {
        Log::Error("Some of fuel cans was not set");
        return;
    }
    commonFuelCanSprite = commonFuelCan->Get<Ui2dTiledSprite>();
    vipFuelCanSprite = vipFuelCan->Get<Ui2dTiledSprite>();
    Dispatcher::Subscribe(EventId::FuelUpdated, On<&FuelBarManager::UpdateFuelCans>(this));
    Dispatcher::Subscribe(EventId::MaxFuelUpdated, On<&FuelBarManager::UpdateFuelCans>(this));
}

int FuelBarManager::ShownFuel() { return Truncate(ProfileInfo::Fuel()); }

bool FuelBarManager::HasBonusCans() {
    return ProfileInfo::IsPlayerVIP() || ProfileInfo::vehicleUpgrades->contains(rules::EXTRA_FUEL_VEHICLE_ID);
}

std::vector<Ref<Ui2dSprite>> FuelBarManager::GetFuelBonusBars() const { return {vipFuelCanSprite.Get()}; }

void FuelBarManager::UpdateFuelCans() {
    // A hidden bar skips the work, because OnEnabled updates it when it is shown again.
    if (!Object().IsActive()) return;
    if (!commonFuelCanSprite || !vipFuelCanSprite) {
        Log::Error("Error while updating fuel cans!");
        return;
    }
    constexpr int COMMON = rules::STANDART_FUEL_CAN_AMOUNT, BONUS = rules::EXTRA_FUEL_CAN_AMOUNT;
    const bool hasBonus = HasBonusCans();
    // With 11 units of fuel, a bonus owner gets 11 - 10 = 1 bonus can, 30 wide by default. Without
    // the bonus both cans are drawn, but faded to 0.3.
    const int bonusCans = hasBonus ? std::clamp(ShownFuel() - COMMON, 0, BONUS) : BONUS;
    if (hasBonus || !VIPBankTab::IsOnScreen()) { // otherwise the tab makes them blink
        vipFuelCanSprite->dimensions = {GetNewXSize(bonusCans), fuelCanHeight};
        vipFuelCanSprite->color.a = hasBonus ? 1 : 0.3f;
    }
    commonFuelCanSprite->dimensions = {GetNewXSize(std::clamp(ShownFuel(), 0, COMMON)), fuelCanHeight};
}

} // namespace game
