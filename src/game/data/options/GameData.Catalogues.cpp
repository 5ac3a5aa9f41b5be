/*
 * Fills the shop's catalogues from the server's vehicle data and answers questions about them. A
 * loader finds its list, empties the old catalogue, builds the entries and, where the shop has
 * offers for them, attaches discounts that are looked up by id in the options. Vehicles and decals
 * also get a list sorted by position, which shares the entries with the catalogue. The functions
 * further down read these shared catalogues for the largest discount, running sales, shop items
 * and maps, so they answer by the last load.
 */
#include "game/data/options/GameData.h"
#include "engine/core/Log.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/catalogue/BodykitData.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/catalogue/ConsumableKitInfo.h"
#include "game/data/catalogue/MapInfo.h"
#include "game/data/catalogue/ModuleData.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/shop/BankOffer.h"
#include "rules/ModulePriceFormulas.h"

namespace game {

using namespace engine;

namespace {

/// The objects of the list under `key`; none after logging what is wrong with it.
std::optional<std::vector<Value>> FindObjects(const Value& vehiclesData, const char* key, const char* missing,
                                              const char* invalid) {
    // For the callers, none and an empty list differ: on none they return before clearing, so the
    // previous catalogue stays, while an empty list empties it.
    const auto& members = vehiclesData.AsTable();
    const auto list = members.find(key);
    if (list == members.end()) {
        Log::Error("{}", missing);
        return std::nullopt;
    }
    if (!list->second.IsList()) {
        Log::Error("{}", invalid);
        return std::nullopt;
    }
    return CollectionExtensions::ObjectsOf(list->second.AsList(), key);
}

/// The running discounts of one shop's entries.
template <class Catalogue>
void ApplyDiscounts(const JsonPrefs& options, const char* key, const Catalogue& catalogue) {
    for (const Value& element : options.ValueObjectList(fmt::format("DiscountOfferItems/{}", key))) {
        const JsonPrefs prefs(element);
        // An offer without an id looks for -1, and an offer whose id is not in the catalogue is
        // passed over. The catalogue must therefore be filled before this is called.
        const auto entry = catalogue.find(prefs.ValueInt("id", -1));
        if (entry != catalogue.end()) entry->second->SetDiscount(std::make_shared<DiscountInfo>(prefs));
    }
}

template <class T>
std::vector<std::shared_ptr<T>> SortedByPosition(const OrderedMap<int, std::shared_ptr<T>>& catalogue) {
    std::vector<std::shared_ptr<T>> sorted;
    for (const auto& [id, entry] : catalogue) sorted.push_back(entry);
    // A stable sort keeps entries of equal position in the catalogue's own order.
    std::ranges::stable_sort(sorted, {}, [](const auto& entry) { return entry->Position(); });
    return sorted;
}

/// Adds an entry; a repeated id is logged and skipped, and the rest goes on.
template <class T>
void AddUnique(OrderedMap<int, std::shared_ptr<T>>& catalogue, std::shared_ptr<T> entry, int id, const char* kind) {
    if (!catalogue.try_emplace(id, std::move(entry)).second) Log::Error("There are two {}s with the id {}", kind, id);
}

/// The largest active discount among the entries that `isOffered`.
template <class Catalogue, class Condition>
int MaxDiscount(const Catalogue& catalogue, Condition isOffered) {
    // Zero stands for no discount on offer. With active discounts of 10 and 30, of which only the
    // first is offered, the result is 10.
    int largest = 0;
    for (const auto& [id, entry] : catalogue) {
        if (entry->HasActiveDiscount() && isOffered(*entry)) largest = std::max(largest, entry->DiscountVal());
    }
    return largest;
}

std::vector<float> ReadFloats(const JsonPrefs& prefs, const char* key) {
    std::vector<float> numbers;
    for (const Value& number : prefs.ValueObjectList(key)) {
        // What is not a number becomes 0 instead of being left out, so the numbers after it keep
        // their places in the list.
        numbers.push_back(static_cast<float>(ToReal(number).value_or(0)));
    }
    return numbers;
}

} // namespace

void GameData::LoadVehicleInfos(const Value& vehiclesData, const JsonPrefs& options) {
    const auto list = FindObjects(vehiclesData, "tanks", "No Tanks info presented in data received from server!",
                                  "Invalid tanks info format in server data");
    if (!list) return;
    vehicleInfos->clear();
    for (const Value& element : *list) {
        auto vehicle = std::make_shared<VehicleInfo>(JsonPrefs(element));
        // A repeated id replaces the earlier vehicle without a log, unlike in `AddUnique`, where
        // the first one stays.
        vehicleInfos->insert_or_assign(vehicle->Id(), vehicle);
    }
    // Comes after the loop because offers are matched against the filled catalogue. The sorted
    // list has to be rebuilt on every load too, or it would go on holding the previous vehicles.
    ApplyDiscounts(options, "TankOffers", *vehicleInfos);
    *vehiclesSortedByPosition = SortedByPosition(*vehicleInfos);
}

void GameData::LoadModuleInfos(const Value& vehiclesData) {
    const Value& all = vehiclesData["modules"][std::size_t{0}];
    const char* const keys[] = {"speedupPrices", "inventionTime", "cannonInfo",  "armorInfo",
                                "engineInfo",    "tracksInfo",    "reloaderInfo"};
    // Every key is checked before the first assignment, so an incomplete section leaves the
    // earlier module data whole instead of half replaced.
    if (!std::ranges::all_of(keys, [&](const char* key) { return all.AsTable().contains(key); })) {
        Log::Error("Invalid Module info format in server data");
        return;
    }
    const JsonPrefs prefs(all);
    *moduleSpeedupPrices = ReadFloats(prefs, "speedupPrices");
    *moduleInventionTimes = ReadFloats(prefs, "inventionTime");
    *moduleInfos = {{ModuleType::Cannon, std::make_shared<ModuleData>(JsonPrefs(all["cannonInfo"]))},
                    {ModuleType::Reloader, std::make_shared<ModuleData>(JsonPrefs(all["reloaderInfo"]))},
                    {ModuleType::Armor, std::make_shared<ModuleData>(JsonPrefs(all["armorInfo"]))},
                    {ModuleType::Engine, std::make_shared<ModuleData>(JsonPrefs(all["engineInfo"]))},
                    {ModuleType::Tracks, std::make_shared<ModuleData>(JsonPrefs(all["tracksInfo"]))}};
}

void GameData::LoadPatternInfos(const Value& vehiclesData, const JsonPrefs& options) {
    const auto list = FindObjects(vehiclesData, "patterns", "No patterns info presented in data received from server!",
                                  "Invalid patterns info format in server data");
    if (!list) return;
    Log::Info("ImportComponentsPatternData");
    patternInfos->clear();
    for (const Value& element : *list) {
        auto pattern = std::make_shared<PatternData>(JsonPrefs(element));
        patternInfos->insert_or_assign(pattern->Id(), pattern);
    }
    ApplyDiscounts(options, "PatternOffers", *patternInfos);
    // Looked up only now that the catalogue is filled. A `Damage` of 0.05 gives a gain of 5; if
    // the pattern is not there, the gain keeps its former value.
    const auto freeCamo = patternInfos->find(CurGameFreeVehicleCamoId());
    if (freeCamo != patternInfos->end()) {
        *FreeVehicleCamoGain = freeCamo->second->Damage() * 100;
    } else {
        Log::Warning("patternInfos doesn't contain free camo ID {}", CurGameFreeVehicleCamoId());
    }
}

void GameData::LoadDecalInfos(const Value& vehiclesData, const JsonPrefs& options) {
    const auto list = FindObjects(vehiclesData, "decals", "No decals info presented in data received from server!",
                                  "Invalid decals info format in server data");
    if (!list) return;
    Log::Info("ImportComponentsDecalData");
    decalInfos->clear();
    for (const Value& element : *list) {
        auto decal = std::make_shared<DecalData>(JsonPrefs(element));
        decalInfos->insert_or_assign(decal->Id(), decal);
    }
    ApplyDiscounts(options, "DecalOffers", *decalInfos);
    *decalsSortedByPosition = SortedByPosition(*decalInfos);
}

void GameData::LoadConsumableInfos(const Value& vehiclesData) {
    const auto list =
        FindObjects(vehiclesData, "consumables", "No consumable info presented in data received from server!",
                    "Invalid consumable info format in server data");
    if (!list) return;
    consumableInfos->clear();
    for (const Value& element : *list) {
        auto consumable = std::make_shared<ConsumableInfo>(element.AsTable());
        // The pointer is copied into the call, not moved: the id is read from it in the same
        // argument list, whose order of evaluation is not fixed.
        AddUnique(*consumableInfos, consumable, consumable->id, "consumable");
    }
}

void GameData::LoadConsumableKitInfos(const Value& vehiclesData, const JsonPrefs& options) {
    const auto list =
        FindObjects(vehiclesData, "kits", "No consumableKits info presented in data received from server!",
                    "Invalid consKitsList info format in server data");
    if (!list) return;
    consumableKitInfos->clear();
    for (const Value& element : *list) {
        auto kit = std::make_shared<ConsumableKitInfo>(JsonPrefs(element));
        AddUnique(*consumableKitInfos, kit, kit->Id(), "consumable kit");
    }
    ApplyDiscounts(options, "KitOffers", *consumableKitInfos);
}

int GameData::MaxVehicleDiscount() {
    return MaxDiscount(*vehicleInfos, [](const VehicleInfo& vehicle) { return !vehicle.IsPurchased(); });
}

int GameData::MaxPatternDiscount() {
    // Fetched once for the whole scan. When there are no installed upgrades, nothing counts as
    // owned and every active pattern discount takes part.
    const auto installed = ProfileInfo::InstalledVehicleUpgrades();
    return MaxDiscount(*patternInfos, [&](const PatternData& pattern) {
        return !installed || !installed->ownedCamouflages.contains(pattern.Id());
    });
}

int GameData::MaxDecalDiscount() {
    const auto installed = ProfileInfo::InstalledVehicleUpgrades();
    return MaxDiscount(*decalInfos, [&](const DecalData& decal) {
        return !installed || !installed->ownedDecals.contains(decal.Id());
    });
}

int GameData::MaxConsumableKitsDiscount() {
    // With consumables switched off the result is 0, whatever discounts the kits carry.
    return *isConsumableEnabled ? MaxDiscount(*consumableKitInfos, [](const ConsumableKitInfo&) { return true; }) : 0;
}

namespace {
bool HasBankOffer(PriceCurrency currency) {
    return std::ranges::any_of(*GameData::bankOffers,
                               [&](const auto& offer) { return offer->Price && offer->Price->currency == currency; });
}
} // namespace

bool GameData::IsSilverSaleGoing() { return HasBankOffer(PriceCurrency::Silver); }
bool GameData::IsGoldSaleGoing() { return HasBankOffer(PriceCurrency::Gold); }

bool GameData::IsSaleGoing() {
    return IsVehicleSaleGoing() || IsPatternSaleGoing() || IsDecalSaleGoing() || IsCurrencySaleGoing() ||
           IsVipSaleGoing() || IsConsumableKitsSaleGoing();
}

int GameData::GetQuickDeliveryPrice(float minutes) {
    // Times go first, prices second. `ReadFloats` makes both lists, so the compiler would not
    // notice if they were swapped.
    return rules::QuickDeliveryPrice(*moduleInventionTimes, *moduleSpeedupPrices, minutes);
}

std::vector<std::shared_ptr<EntityData>> GameData::GetShopItems(ShopItemType type) {
    const auto copy = [](const auto& sorted) {
        // The lists hold pointers to the concrete types, so the range constructor converts them
        // one by one to the base type. The caller gets a vector of its own, but the entries stay
        // shared.
        return std::vector<std::shared_ptr<EntityData>>(sorted.begin(), sorted.end());
    };
    switch (type) {
        case ShopItemType::Vehicle: return copy(*vehiclesSortedByPosition);
        case ShopItemType::Pattern: return copy(*patternsSortedByPosition);
        case ShopItemType::Decal: return copy(*decalsSortedByPosition);
        default: return {};
    }
}

void GameData::UpdateAvailableMaps() {
    // Rebuilt from nothing, so maps that no longer qualify drop out. The level is asked at the
    // time of the call, and the result is not refreshed by itself.
    availableMapsDic->clear();
    for (const auto& [id, map] : *allMapsDic) {
        if (id == MapId::random_map || !map->isEnabled || map->isTutorialMap) continue;
        if (map->IsAvailableByLevel()) availableMapsDic->insert_or_assign(id, map);
    }
}

MapId GameData::GetTutorialMapId() {
    for (const auto& [id, map] : *allMapsDic) {
        if (map->isTutorialMap) return map->id;
    }
    // Without a tutorial map the first available map is returned, and the loading scene if there
    // is none either, so the caller gets an id in any case.
    Log::Error("Tutorial map not found!!!");
    return availableMapsDic->empty() ? MapId::LoadingScene : availableMapsDic->begin()->first;
}

std::shared_ptr<BrimvaleProduct> GameData::GetVehicleForRealProductByVehicleId(int id) {
    // The vehicle's id is put between two fixed parts to form the key. A product is returned
    // whether or not it is active, and null if there is none.
    const auto product = productCatalog->find(fmt::format("brimvale.{}_robot", id));
    return product == productCatalog->end() ? nullptr : product->second;
}

} // namespace game
