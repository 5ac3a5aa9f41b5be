// A robot that the player has bought is installed at once: he goes into the next battle with it.
#include "game/shop/vehicles/VehicleShop.h"
#include "game/audio/interface/SoundsUILibrary.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/services/analytics/CustomEventHitBuilder.h"
#include "game/services/analytics/DTDHelpTools.h"
#include "game/services/analytics/GoogleAnalyticsWrapper.h"
#include "game/shop/NotEnoughMoney.h"
#include "game/ui/prices/SaleSticker.h"

namespace game {

using namespace engine;

namespace {

// Reports one outcome of an attempt to buy, with the vehicle as the subject and the player's level
// as the value.
void LogVehicleBuying(GAEvent::Action action, int vehicleId) {
    GoogleAnalyticsWrapper::LogEvent(CustomEventHitBuilder()
                                         .SetParameter(GAEvent::Category::VehicleBuying)
                                         .SetParameter(action)
                                         .SetParameter<GAEvent::Label>()
                                         .SetSubject(GAEvent::Subject::VehicleID, vehicleId)
                                         .SetValue(ProfileInfo::Level()));
}

} // namespace

void VehicleShop::OnBuyClick(const ActionBoxClick& click) {
    const auto vehicle = VehicleInViewInfo();
    if (!CheckVip(*vehicle)) return;
    // Another cell may be selected by the time of the reply.
    const int id = vehicle->Id();
    const Price price = vehicle->DiscountedPrice().value_or(Price());
    // An attempt that fails for lack of money ends here, before a request is sent, but is still
    // logged.
    if (!CanPayElseOpenBank(price, true)) return LogVehicleBuying(GAEvent::Action::NotEnoughMoney, id);
    const Ref<SaleSticker>& sticker = CellOf(id)->saleSticker;
    // The sticker goes before the reply is known. If the purchase does not go through, the second
    // callback below redraws the cell from the vehicle's data; it tests the cell, which may be
    // gone by then.
    if (sticker && vehicle->HasActiveDiscount()) sticker->SetActive(false);
    Post("/shop/buyTank", {{"tankId", std::to_string(id)}, {"terms", GameData::Terms({"TanksData/tanks"})}}, price,
         click, With(this, [this, id, price, click] { OnBought(id, price, click); }), With(this, [id] {
             if (VehicleShopItemCell* cell = CellOf(id)) cell->UpdateElements();
         }));
}

void VehicleShop::OnBought(int vehicleId, const Price& price, const ActionBoxClick& click) {
    SetupActionBox();
    CellOf(vehicleId)->UpdateElements();
    SoundsUILibrary::PlayInHangar(SoundUIType::Buying);
    Dispatcher::Send(EventId::VehicleBought, EventInfo_I(vehicleId));
    // Installing is a second request with a reply of its own, so the analytics below report the
    // purchase without waiting to learn whether the installation succeeded.
    OnInstallClick(vehicleId, click);
    DTDHelpTools::InAppPurchase(std::to_string(vehicleId), "VehicleBuying", 1, price.value, NameOf(price.currency));
    LogVehicleBuying(GAEvent::Action::Bought, vehicleId);
}

// Serves both the Install button and a purchase that has just gone through. The price is left
// empty, as the vehicle is already owned.
void VehicleShop::OnInstallClick(int vehicleId, const ActionBoxClick& click) {
    Post("/shop/installTank", {{"tankId", std::to_string(vehicleId)}}, {}, click, With(this, [this] {
             SetupActionBox();
             // Closing the page selected the vehicle that was installed at that moment. The reply
             // has changed which one that is, so the selection is made again to keep the hangar in
             // step.
             if (!IsInShop()) SelectItem(ProfileInfo::InstalledVehicle()); // the player has left meanwhile
             SoundsUILibrary::PlayInHangar(SoundUIType::RobotInstall);
             // The id comes from the profile and not from the request, so the profile must already
             // hold the new vehicle when this runs.
             Dispatcher::Send(EventId::VehicleInstalled, EventInfo_I(ProfileInfo::InstalledVehicle()));
         }));
}

} // namespace game
