// The shop of camouflages and decals. They are rented each for one vehicle, which wears one of either kind, and for a
// time, which runs while they are worn or not.
//
// A game that missed a reply asks again for what the player has already. That succeeds, costs nothing, and brings the
// game up to date.
#include <algorithm>

#include "server/Endpoints.h"
#include "server/economy/Catalogue.h"
#include "server/economy/DailyTasks.h"
#include "server/economy/Garage.h"

namespace server {

using engine::Value;

// --- Rents

namespace {

int RentId(const Value& rent) { return rent["id"].AsInt(); }

} // namespace

bool Garage::Rents(Value::Table& vehicle, Bodykits kind, int id) {
    return std::ranges::count(vehicle[kind.owned].AsList(), id, RentId) > 0;
}

bool Garage::Wear(Value::Table& vehicle, Bodykits kind, int id) {
    if (!Rents(vehicle, kind, id)) return false;
    vehicle[kind.installed] = id;
    return true;
}

/// The game reads the end by `PurchasedPattern`.
void Garage::Rent(Value::Table& vehicle, Bodykits kind, int id, double hours) const {
    Value::List& rents = vehicle[kind.owned].EditList();
    auto rent = std::ranges::find(rents, id, RentId);
    if (rent == rents.end()) {
        rent = rents.insert(rent, Value::Table{{"id", id}, {"lifetime", hours}, {"deathTime", ToClock(call.now)}});
    }
    Value& end = rent->EditTable()["deathTime"];
    end = end.AsDouble() + hours * 60 * 60;
}

void Garage::EndRents(Value::Table& vehicle, Bodykits kind) {
    const auto isOver = [&](const Value& rent) { return ClockSecond(rent["deathTime"]) <= ToClock(call.now); };
    if (std::erase_if(vehicle[kind.owned].EditList(), isOver) == 0) return;
    hasMovedOn = true;
    if (!Rents(vehicle, kind, vehicle[kind.installed].AsInt())) vehicle[kind.installed] = 0;
}

// --- Shop

namespace {

struct BodykitShop {
    Garage::Bodykits kind;
    const char* catalogue;
    const char* offers;
    const char* dailyTask;
};
constexpr BodykitShop CAMOUFLAGE_SHOP{Garage::CAMOUFLAGES, "patterns", "PatternOffers", "BuyCamouflage"};
constexpr BodykitShop DECAL_SHOP{Garage::DECALS, "decals", "DecalOffers", "BuyDecal"};

/// It is installed at once.
template <const BodykitShop& SHOP>
void RentBodykit(Call& call) {
    Garage garage(call);
    Value::Table* vehicle = garage.Find(call.Number("tankId"));
    CatalogueEntry entry(call, SHOP.catalogue, call.Number(SHOP.kind.installed), SHOP.offers);
    if (!vehicle) return call.Fail(ServerError::InvalidParameters);
    const int id = entry["id"].AsInt();
    if (!entry || !Garage::Rents(*vehicle, SHOP.kind, id)) {
        const int group = CatalogueEntry(call, "tanks", call.Number("tankId"))["tankGroup"].AsInt();
        if (!entry.Buy(StepOf(entry["pricesToGroups"], group - 1))) return;
        garage.Rent(*vehicle, SHOP.kind, id, entry["lifetime"].AsDouble());
        AdvanceDailyTask(call, SHOP.dailyTask);
    }
    Garage::Wear(*vehicle, SHOP.kind, id);
    garage.SaveWithMoney();
}

template <const BodykitShop& SHOP>
void InstallBodykit(Call& call) {
    Garage garage(call);
    Value::Table* vehicle = garage.Find(call.Number("tankId"));
    const int id = CatalogueEntry(call, SHOP.catalogue, call.Number(SHOP.kind.installed))["id"].AsInt();
    if (!vehicle || !Garage::Wear(*vehicle, SHOP.kind, id)) return call.Fail(ServerError::InvalidParameters);
    garage.Save();
}

} // namespace

std::vector<Endpoint> CamouflagePurchaseEndpoints() {
    return {
        {"/shop/buyCamouflage", {"tankId", "camouflageId"}, RentBodykit<CAMOUFLAGE_SHOP>},
        {"/shop/installCamouflage", {"tankId", "camouflageId"}, InstallBodykit<CAMOUFLAGE_SHOP>},
        {"/shop/buyDecal", {"tankId", "decalId"}, RentBodykit<DECAL_SHOP>},
        {"/shop/installDecal", {"tankId", "decalId"}, InstallBodykit<DECAL_SHOP>},
    };
}

} // namespace server
