// The shop of vehicles, and which of them the player takes; a new one he takes at once, since the game's
// VehicleShop.TakenWhenBought.cpp asks for it. At which level one is sold is a rule of all shops:
// Catalogue.WhoMayBuy.cpp.
//
// A game that missed a reply asks again for what the player has already. That succeeds, costs nothing, and brings the
// game up to date.
#include "rules/RobotsForRealMoney.h"
#include "server/Endpoints.h"
#include "server/economy/Catalogue.h"
#include "server/economy/Garage.h"
#include "server/economy/StorePurchases.h"

namespace server {

using engine::Value;

namespace {

void BuyVehicle(Call& call) {
    CreditPurchases(call); // he may have just bought it in a kit
    Garage garage(call);
    const std::int64_t id = call.Number("tankId");
    if (!garage.Find(id)) {
        if (rules::IsVehicleForReal(id)) return call.Fail(ServerError::InvalidParameters);
        CatalogueEntry entry(call, "tanks", id, "TankOffers");
        entry.vipLiftsLevelLock = true;
        if (!entry.Buy()) return;
        garage.Add(entry["id"].AsInt());
    }
    garage.SaveWithMoney();
    WithdrawOffersOfOwnedVehicles(call);
}

void InstallVehicle(Call& call) {
    Garage garage(call);
    const CatalogueEntry entry(call, "tanks", call.Number("tankId"));
    if (!entry || !garage.Find(entry["id"].AsInt())) return call.Fail(ServerError::InvalidParameters);
    call.Change("CurrentTank", entry["id"]);
    garage.Save();
}

} // namespace

std::vector<Endpoint> VehiclePurchaseEndpoints() {
    return {
        {"/shop/buyTank", {"tankId"}, BuyVehicle},
        {"/shop/installTank", {"tankId"}, InstallVehicle},
    };
}

} // namespace server
