/*
 * Leads a player who can pay for another vehicle from the main menu to the vehicle shop.
 * CheckMoney writes the recommendation and the verdict on his money into shared values, and
 * IsActive as well as the steps inside the shop only read them. It therefore has to run again
 * whenever the profile is loaded.
 */
#include "game/tutorial/purchases/GoToVehicleShopTutorial.h"

#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/shop/vehicles/VehicleShop.h"
#include "game/ui/buttons/MainMenuButtons.h"

namespace game {

using namespace engine;

bool GoToVehicleShopTutorial::HasOtherVehicles() {
    const auto isOther = [](const auto& owned) { return owned.second->vehicleId != GameData::CurGameFreeVehicleId(); };
    return std::ranges::count_if(*ProfileInfo::vehicleUpgrades, isOther) > 1;
}

void GoToVehicleShopTutorial::CheckMoney() {
    constexpr int FIRST_VEHICLE = 1;
    // Until the shop is filled, the earlier findings stay as they are.
    if (!VehicleShop::HasInstance() || !VehicleShop::Instance()->IsShopFilled()) return;
    *HasEnoughMoneyToBuyVehicle = false;
    const auto& catalogue = *GameData::vehiclesSortedByPosition;
    for (const PriceCurrency currency : {PriceCurrency::Gold, PriceCurrency::Silver}) {
        // Only the first priced vehicle of each currency is tried, even if a later one costs less:
        // with gold prices 500 and 300 and 400 gold in hand, gold is passed over and silver comes
        // next.
        const auto first = std::ranges::find_if(catalogue, [&](const auto& vehicle) {
            return vehicle->Id() != FIRST_VEHICLE && vehicle->GetPrice() && vehicle->GetPrice()->currency == currency;
        });
        if (first == catalogue.end() || !(*first)->GetPrice()->PlayerHasThisMoney()) continue;
        *NeededShopVehicleCellId = (*first)->Id();
        *HasEnoughMoneyToBuyVehicle = true;
        // Stops at the first currency that fits, or silver would overwrite the choice made for
        // gold.
        return;
    }
}

bool GoToVehicleShopTutorial::IsActive() const { return IsVehicleDue() && !HasOtherVehicles(); }

void GoToVehicleShopTutorial::OnCreated() {
    bus.Add(EventId::ProfileInfoLoadedFromServer, On<&CheckMoney>());
    Tutorial::OnCreated();
}

void GoToVehicleShopTutorial::Init() {
    Tutorial::Init();
    // The flag read by IsVehicleDue starts as false, so a first check is made here without waiting
    // for the profile event.
    CheckMoney();
    Teach(Tutorials::buyVehicle, Page());
}

Task<> GoToVehicleShopTutorial::InstantiateTutorialParts() {
    const MainMenuButtons& menu = MenuButtons();
    // This only picks the position handed to the guide, which depends on the game; the arrow goes
    // to the vehicle shop's button in either case.
    const auto& below = GameData::IsGame(Game::Lumisk | Game::Gathmor) ? menu.vehicleShopBtn : menu.moduleShopBtn;
    StartTask(InstantiateInvitation("tutorialMessage_4", menu.vehicleShopBtn, below->Position()));
    co_return;
}

} // namespace game
