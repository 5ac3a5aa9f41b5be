/*
 * Holds the state of one vehicle's upgrades, converts it to and from the profile's dictionary and
 * answers the shop's and hangar's questions about it. Module levels, the awaited module and the
 * cosmetics are stored separately. A delivery is a module type plus a ready time that is compared
 * with the server's time on each call, so nothing here ends it or raises a level. The installed
 * camouflage and decal are mere ids that count only while a matching record is owned.
 */
#include "game/data/profile/VehicleUpgrades.h"

#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "game/core/HelpTools.h"
#include "game/core/json/JsonNumbers.h"
#include "game/core/json/JsonPrefs.h"
#include "game/core/time/Clock.h"
#include "game/data/catalogue/BodykitData.h"
#include "game/data/catalogue/ModuleData.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"

namespace game {

using namespace engine;

namespace {

// The real modules, without ModuleType::None, so loops over them never create a level for it.
constexpr ModuleType MODULES[] = {ModuleType::Reloader, ModuleType::Armor, ModuleType::Cannon, ModuleType::Engine,
                                  ModuleType::Tracks};

template <class T>
Value::List WriteRecords(const OrderedMap<int, std::shared_ptr<T>>& records) {
    Value::List list;
    for (const auto& [id, record] : records) list.emplace_back(record->ToDictionary());
    return list;
}

template <class T>
void ReadRecords(const Value::List& list, OrderedMap<int, std::shared_ptr<T>>& records) {
    for (const Value& element : list) {
        auto record = PurchasedPattern::FromDictionary<T>(element);
        // Read before the record is moved away. Of two records with the same id the later one
        // stays.
        const int id = record->Id();
        records.insert_or_assign(id, std::move(record));
    }
}

/// Ids below `firstId` stand for none.
template <class T, class Catalogue>
void Install(int id, int firstId, int& installed, const Catalogue& catalogue,
             OrderedMap<int, std::shared_ptr<T>>& records) {
    // A record already owned is installed as it is, so putting it on again doesn't renew its
    // lifetime. An id below `firstId` skips the catalogue and is simply stored; no record matches
    // it, so the getter reports 0.
    if (id >= firstId && !records.contains(id)) {
        if (const auto entry = catalogue.find(id); entry != catalogue.end()) {
            records.insert_or_assign(id, entry->second->ToPurchased());
        } else if (id != 0) {
            // Returning here keeps the former id installed. Id 0 doesn't get this far: when the
            // catalogue lacks it, it falls through and takes the cosmetic off.
            Log::Error("There is no body kit {} in the catalogue", id);
            return;
        }
    }
    installed = id;
}

} // namespace

// The empty braces for the levels mean none given, which Init turns into five zeros.
VehicleUpgrades::VehicleUpgrades(int vehicleId) : VehicleUpgrades(vehicleId, 0, {}, ModuleType::None, {}, 0, 0) {}

VehicleUpgrades::VehicleUpgrades(const VehicleInfo& vehicleInfo, std::optional<Levels> levels, ModuleType awaitedModule,
                                 ClockSecond moduleReadyTime, int camouflageId, int decalId)
    : VehicleUpgrades(vehicleInfo.Id(), 0, std::move(levels), awaitedModule, moduleReadyTime, camouflageId, decalId) {}

VehicleUpgrades::VehicleUpgrades(int vehicleId, int battlesCount, std::optional<Levels> levels,
                                 ModuleType awaitedModule, ClockSecond moduleReadyTime, int camouflageId, int decalId)
    : vehicleId(vehicleId), battlesCount(battlesCount) {
    Init(std::move(levels), awaitedModule, moduleReadyTime, camouflageId, decalId);
}

void VehicleUpgrades::Init(std::optional<Levels> levels, ModuleType awaited, ClockSecond readyTime, int camouflage,
                           int decal) {
    // No levels and an empty map are different things: an empty map is kept, and loops over the
    // levels then find nothing.
    if (!levels) {
        levels.emplace();
        for (const ModuleType type : MODULES) (*levels)[type] = 0;
    }
    moduleLevels = std::move(*levels);
    awaitedModule = awaited;
    moduleReadyTime = readyTime;
    camouflageId = camouflage;
    decalId = decal;
}

std::shared_ptr<VehicleUpgrades> VehicleUpgrades::GetFullModuleUpgrades(int vehicleId) {
    auto upgrades = std::make_shared<VehicleUpgrades>(vehicleId);
    const auto vehicle = GameData::vehicleInfos->find(vehicleId);
    // For an unknown vehicle the levels stay at 0.
    if (vehicle == GameData::vehicleInfos->end()) return upgrades;
    for (const ModuleType type : MODULES) upgrades->moduleLevels[type] = vehicle->second->ModuleUpgradesMaxLevel(type);
    return upgrades;
}

// Starts from a vehicle without upgrades and overwrites it field by field.
std::shared_ptr<VehicleUpgrades> VehicleUpgrades::FromDictionary(const Value& dictionary) {
    const JsonPrefs prefs(dictionary);
    auto upgrades = std::make_shared<VehicleUpgrades>(prefs.ValueInt("tankId"));
    upgrades->awaitedModule =
        HelpTools::GetParsedEnumValue(prefs.ValueString("awaitedModule", "None"), ModuleType::None, false, false);
    upgrades->moduleReadyTime = ClockSecond(prefs.ValueDouble("moduleReadyTime"));
    // Stored unchecked, as the owned records are read further down. CamouflageId and DecalId
    // compare with them on each call.
    upgrades->camouflageId = prefs.ValueInt("camouflageId");
    upgrades->decalId = prefs.ValueInt("decalId");
    upgrades->battlesCount = prefs.ValueInt("battlesCount");
    ReadRecords(prefs.ValueObjectList("ownedCamouflages"), upgrades->ownedCamouflages);
    ReadRecords(prefs.ValueObjectList("ownedDecals"), upgrades->ownedDecals);
    constexpr int HIGHEST_LEVEL = 1000; // the shop counts on from a level
    // The constructor has put five zeros here. They are removed so that just the modules named in
    // the profile are listed, and the checks that loop over the levels see no others.
    upgrades->moduleLevels.clear();
    for (const auto& [name, value] : prefs.ValueObjectDict("moduleLevels")) {
        const auto type = ParseEnum<ModuleType>(name, {.anyCase = true});
        const auto level = ToInt(value);
        // Keeps levels from 0 to 1000. A module that is left out reads as level 0 in
        // GetModuleLevel.
        if (type && level && *level >= 0 && *level <= HIGHEST_LEVEL) {
            upgrades->moduleLevels[*type] = *level;
        } else {
            Log::Warning("Can't parse module level: {} - {}", name, ToText(value).value_or(""));
        }
    }
    return upgrades;
}

// Uses the keys that FromDictionary reads. The cosmetics go through their getters, so an installed
// id without an owned record is written as 0.
Value::Table VehicleUpgrades::ToDictionary() const {
    Value::Table levels;
    for (const auto& [type, level] : moduleLevels) levels[NameOf(type)] = level;
    return {{"tankId", vehicleId},
            {"awaitedModule", NameOf(awaitedModule)},
            {"moduleReadyTime", moduleReadyTime.seconds},
            {"camouflageId", CamouflageId()},
            {"decalId", DecalId()},
            {"battlesCount", battlesCount},
            {"ownedCamouflages", WriteRecords(ownedCamouflages)},
            {"ownedDecals", WriteRecords(ownedDecals)},
            {"moduleLevels", std::move(levels)}};
}

int VehicleUpgrades::GetModuleLevel(ModuleType type) const {
    const auto level = moduleLevels.find(type);
    return level == moduleLevels.end() ? 0 : level->second;
}

// A vehicle that the catalogue lacks counts as fully upgraded, so no upgrade is offered for it.
bool VehicleUpgrades::IsModuleUpgradedMaximally(ModuleType type) const {
    const auto vehicle = GameData::vehicleInfos->find(vehicleId);
    return vehicle == GameData::vehicleInfos->end() ||
           GetModuleLevel(type) >= vehicle->second->ModuleUpgradesMaxLevel(type);
}

// Looks at the listed modules alone; with none listed the answer is false.
bool VehicleUpgrades::IsAnyModuleCanBePurchasedOrDelivered() const {
    return std::any_of(moduleLevels.begin(), moduleLevels.end(),
                       [&](const auto& entry) { return !IsModuleUpgradedMaximally(entry.first); });
}

bool VehicleUpgrades::HasMoneyForNextModuleUpgrade() const {
    return std::any_of(moduleLevels.begin(), moduleLevels.end(), [](const auto& entry) {
        const auto module = GameData::moduleInfos->find(entry.first);
        // A module without catalogue data has no price and doesn't count as affordable.
        return module != GameData::moduleInfos->end() && module->second->GetPriceForNextUpgrade().PlayerHasThisMoney();
    });
}

UnixSecond VehicleUpgrades::ModuleReadyTime() const {
    // A ready time of 0 means none and must not go through the clock conversion, so that callers
    // can still test for 0. The tolerance is there because the time is a double.
    return HelpTools::Approximately(moduleReadyTime.seconds, 0, 1e-6) ? UnixSecond() : ToUnix(moduleReadyTime);
}

UnixSecond VehicleUpgrades::ModuleReadyTimeCeiling() const {
    return UnixSecond(Ceil<std::int64_t>(ModuleReadyTime().seconds));
}

float VehicleUpgrades::ModuleDeliveryRemainingTimeInSecondsFloat() const {
    return static_cast<float>(moduleReadyTime - GameData::CurrentTimeStamp());
}

int VehicleUpgrades::ModuleDeliveryRemainingTimeInSecondsCeilingInt() const {
    // Rounding up keeps the display at 1 while 0.2 seconds are left, so it doesn't show 0 before
    // the module is there.
    return Ceil(ModuleDeliveryRemainingTimeInSecondsFloat());
}

int VehicleUpgrades::AwaitedModuleLevel() const { return GetModuleLevel(awaitedModule); }

// The level is still the one before the delivery, so it picks the duration of the step under way.
// At level 2 with 30 minutes at index 2 and 7.5 left, the share is 0.25. A level past the end of
// the table gives 0.
float VehicleUpgrades::AwaitedModuleDeliveryProgress() const {
    const auto level = static_cast<std::size_t>(AwaitedModuleLevel());
    const std::vector<float>& minutes = *GameData::moduleInventionTimes;
    return level < minutes.size() ? Ratio(ModuleDeliveryRemainingTimeInMinutes(), minutes[level]) : 0;
}

bool VehicleUpgrades::IsWaitingForAnyModule() const {
    // Both conditions are needed, since the module's type stays set after the time has run out.
    return awaitedModule != ModuleType::None && ModuleDeliveryRemainingTimeInSecondsFloat() > 0;
}

bool VehicleUpgrades::IsWaitingForNeededModule(ModuleType type) const {
    return type == awaitedModule && ModuleDeliveryRemainingTimeInSecondsFloat() > 0;
}

Price VehicleUpgrades::GetQuickDeliveryPrice() const {
    // Once nothing is on its way the price is zero gold, and the catalogue's pricing isn't asked
    // about a negative time.
    if (!IsWaitingForAnyModule()) return Price::Gold(0);
    return Price::Gold(GameData::GetQuickDeliveryPrice(ModuleDeliveryRemainingTimeInMinutes()));
}

std::string VehicleUpgrades::GetRemainingTimeString() const {
    if (!IsWaitingForAnyModule()) return {};
    return Clock::GetTimerString(ModuleDeliveryRemainingTimeInSecondsCeilingInt(), false);
}

std::shared_ptr<PurchasedPattern> VehicleUpgrades::GetPurchasedBodykit(ShopItemType type, int id) const {
    // The return type is spelled out because the two maps hold different record types; a decal
    // comes back as its base class.
    const auto find = [id](const auto& records) -> std::shared_ptr<PurchasedPattern> {
        const auto record = records.find(id);
        return record == records.end() ? nullptr : record->second;
    };
    if (type == ShopItemType::Decal) return find(ownedDecals);
    return type == ShopItemType::Pattern ? find(ownedCamouflages) : nullptr;
}

void VehicleUpgrades::SetCamouflageById(int id) {
    // Starts at 1, so camouflage 0 is never looked up and always means none.
    Install(id, 1, camouflageId, *GameData::patternInfos, ownedCamouflages);
}

// Starts at 0, as decal 0 may be a real one: when the catalogue has it, it is added and installed
// like any other.
void VehicleUpgrades::SetDecalById(int id) { Install(id, 0, decalId, *GameData::decalInfos, ownedDecals); }

} // namespace game
