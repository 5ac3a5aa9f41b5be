// The shop of consumables, super weapons and kits. A player who taps again because no reply came wants one pack, not
// two.
#include "server/Endpoints.h"
#include "server/economy/Catalogue.h"
#include "server/economy/Gifts.h"
#include "server/economy/OwnedConsumables.h"

namespace server {

namespace {

void BuyConsumable(Call& call) {
    if (call.isRepetition) return;
    CatalogueEntry consumable(call, "consumables", call.Number("consumableId"));
    if (consumable.Buy()) GivePack(call, consumable["id"].AsInt());
}

void BuyConsumableKit(Call& call) {
    if (call.isRepetition) return;
    CatalogueEntry kit(call, "kits", call.Number("kitId"), "KitOffers");
    if (!kit.Buy()) return;
    for (const engine::Value& item : kit["items"].AsList()) {
        // Nobody pays for a kit that the catalogue can't fill.
        if (!GiveEntity(call, item)) return call.Fail(ServerError::InternalServerError);
    }
}

} // namespace

std::vector<Endpoint> ConsumablePurchaseEndpoints() {
    return {
        {"/shop/buyConsumable", {"consumableId"}, BuyConsumable},
        {"/shop/buyKit", {"kitId"}, BuyConsumableKit},
    };
}

} // namespace server
