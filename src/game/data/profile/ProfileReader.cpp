/*
 * Turns parsed profile values into the shared ProfileInfo fields and keeps no state of its own.
 * Lists and tables are walked entry by entry, so one bad entry is dropped while the rest still
 * load. An input of the wrong kind is treated differently by each reader: the vehicles and the
 * double experience list keep their old contents, while the bank kits end up empty. ParseKits
 * filters by GameData's product catalogue, so that has to be filled before it runs.
 */
#include "game/data/profile/ProfileReader.h"

#include "engine/core/Log.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/JsonNumbers.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/UserVehicle.h"
#include "game/hangar/HangarController.h"
#include "game/rewards/SpecialMarketOfferData.h"
#include "game/shop/BankKits.h"
#include "game/shop/BrimvaleProduct.h"
#include "rules/Fuel.h"

namespace game {

using namespace engine;

namespace {

// Gives exactly `capacity` slots whatever the list holds, since the position is the slot's number.
// An entry that is no number becomes -1 instead of being skipped, which would shift the later
// ones: 5, "x", 7 with capacity 3 gives 5, -1, 7. Entries past the capacity are ignored.
std::vector<int> ReadSlots(const Value& list, int capacity) {
    std::vector<int> slots;
    for (int i = 0; i < capacity; ++i) slots.push_back(ToInt(list[static_cast<std::size_t>(i)]).value_or(-1));
    return slots;
}

// The fallback for a step on which the server is silent. It judges by progress: at level 2 the
// first battle, the reward and the name count as done, while goToBattle still waits for level 3.
bool IsPassedWithoutWord(Tutorials step) {
    switch (step) {
        case Tutorials::battleTutorial:
        case Tutorials::reward:
        case Tutorials::enterName: return ProfileInfo::Level() > 1;
        case Tutorials::goToBattle: return ProfileInfo::Level() > 2;
        case Tutorials::vehicleUpgrade:
        case Tutorials::buyCamouflage: return ProfileInfo::Level() > 3;
        // A second vehicle is the proof of a purchase, as one alone doesn't count.
        case Tutorials::buyVehicle: return ProfileInfo::vehicleUpgrades->size() > 1;
    }
    // A step without a case above is not done until the server says so.
    return false;
}

/// One vehicle carries a larger can, and so do VIP players.
void FitFuelTank() {
    constexpr int STANDARD = rules::STANDART_FUEL_CAN_AMOUNT;
    constexpr int LARGE = rules::MAX_GAME_FUEL_AMOUNT;
    const bool hasLargeTank = ProfileInfo::vehicleUpgrades->contains(rules::EXTRA_FUEL_VEHICLE_ID);
    // The limit is written only when it has to change. A VIP without the special vehicle matches
    // neither branch, so the limit stays as it is.
    if (hasLargeTank && ProfileInfo::MaxFuel() < LARGE) {
        ProfileInfo::SetMaxFuel(LARGE);
    } else if (!hasLargeTank && !ProfileInfo::IsPlayerVIP() && ProfileInfo::MaxFuel() > STANDARD) {
        ProfileInfo::SetMaxFuel(STANDARD);
    }
}

} // namespace

// Collects the vehicles in a local map first and replaces the owned ones in a single move, so an
// unusable table can't leave the player with none.
void ProfileReader::GetVehiclesFromDict(const Value::Table& vehicles) {
    OrderedMap<int, std::shared_ptr<VehicleUpgrades>> owned;
    for (const auto& [name, upgrades] : vehicles) {
        // The keys are text, so "12" has to be turned into the number 12 before it can serve as an
        // id.
        const auto id = ToInt(Value(name));
        if (id) {
            // Should two keys give the same number, the later one wins.
            owned.insert_or_assign(*id, VehicleUpgrades::FromDictionary(upgrades));
        } else {
            Log::Error("The profile holds a vehicle without a number: '{}'", name);
        }
    }
    if (owned.empty()) {
        Log::Error("No user vehicles loaded");
        return;
    }
    *ProfileInfo::vehicleUpgrades = std::move(owned);
    // The tank depends on the vehicles owned, so it is fitted after the new map is in place. The
    // installed vehicle below is looked up in that map too.
    FitFuelTank();
    *ProfileInfo::InstalledUserVehicle = std::make_shared<UserVehicle>(
        ProfileInfo::InstalledVehicle(), ProfileInfo::InstalledVehicleUpgrades(), UsualWeaponTypes::None);
    ProfileInfo::RemoveExpiredBodykits();
    // Sent last, so that listeners find the vehicles, the tank and the installed vehicle already
    // up to date.
    if (HangarController::IsReady()) Dispatcher::Send(EventId::VehiclesUpgradesReceived);
}

void ProfileReader::GetDoubleExpVehiclesList(const Value& list) {
    // Checked before the clearing below, so a missing list leaves the old one in force.
    if (!list.IsList()) {
        Log::Error("No doubleExp vehicles loaded");
        return;
    }
    ProfileInfo::doubleExpVehicles->clear();
    for (const Value& element : list.AsList()) {
        // Elements that are no number are passed over without a log entry.
        if (const auto id = ToInt(element)) ProfileInfo::doubleExpVehicles->push_back(*id);
    }
}

void ProfileReader::ParseKits(const Value& kits) {
    // Cleared before the check of the type, so anything but a table means no kits. The special
    // market offer is left alone in that case.
    ProfileInfo::bankKits->clear();
    if (!kits.IsTable()) return;
    // Without "Base" an empty table is passed on instead of nothing: it has no "itemId", so the
    // old offer is removed. A value that is no table would leave it standing.
    ParseSpecialMarketOffers(kits.AsTable().contains("Base") ? kits["Base"] : Value(Value::Table()));
    for (const auto& [name, group] : kits.AsTable()) {
        const auto type = ParseEnum<BankKits::Type>(name);
        // Groups whose name is not a kit type are skipped.
        if (!type) continue;
        for (const auto& [id, dictionary] : group.AsTable()) {
            const auto product = GameData::productCatalog->find(id);
            // A kit is shown only for a product that the catalogue has and marks as active.
            if (product == GameData::productCatalog->end() || !product->second->IsActive) continue;
            // The entry for the type is created only once a kit exists, so a group without a
            // usable kit leaves no empty map behind.
            if (auto kit = BankKits::Factory::Get(id, dictionary)) (*ProfileInfo::bankKits)[*type][id] = std::move(kit);
        }
    }
}

void ProfileReader::ParseSpecialMarketOffers(const Value& offer) {
    if (!offer.IsTable()) return;
    const bool isThere = offer.AsTable().contains("itemId");
    *ProfileInfo::SpecialMarketOfferData = isThere ? SpecialMarketOfferData::Create(JsonPrefs(offer)) : nullptr;
}

void ProfileReader::ParseBrimvaleOffers(const Value& offers) {
    using State = ProfileInfo::BrimvaleOffersStates;
    ProfileInfo::brimvaleOffers->clear();
    for (const auto& [game, offer] : offers.AsTable()) {
        State state{};
        // A state that can't be parsed leaves the game without an entry, rather than with the
        // default state.
        if (HelpTools::TryParseToEnum(offer["status"].AsText(), state, true)) {
            ProfileInfo::brimvaleOffers->insert_or_assign(game, state);
        } else {
            Log::Error("Can't parse offer state for game {}", game);
        }
    }
}

void ProfileReader::LoadTutorials(const Value& flags) {
    // Walks the enum and not the flags, so every step gets a value and unknown names in the flags
    // have no effect.
    for (const Tutorials step : ValuesOf<Tutorials>()) {
        // A flag that can be read wins over progress: an explicit false keeps a step open even for
        // a player of a high level.
        const auto isDone = ToBool(flags[NameOf(step)]);
        (*ProfileInfo::accomplishedTutorials)[step] = isDone.value_or(IsPassedWithoutWord(step));
    }
}

void ProfileReader::LoadInitialAcceleration(const Value& vector) {
    const JsonPrefs prefs(vector);
    *ProfileInfo::initialAcceleration = Vector3(prefs.ValueFloat("x"), prefs.ValueFloat("y"), prefs.ValueFloat("z"));
}

void ProfileReader::LoadAdsParametersFromDic(const Value& ads) {
    const JsonPrefs prefs(ads);
    *ProfileInfo::mustToShowBtnGetDoubleRewardOnAfterBattleScreen = prefs.ValueBool("afterBattleScreen/show");
    *ProfileInfo::mustToShowBtnModuleDeliveryForAdsViewing = prefs.ValueBool("deliveryScreen/show");
    *ProfileInfo::timeToShowBtnModuleDeliveryForAdsViewing = prefs.ValueInt("deliveryScreen/timeToShow");
    *ProfileInfo::adsPlatform = prefs.ValueString("platform", "ChartBoost");
}

void ProfileReader::LoadInventory(const Value& consumables) {
    ProfileInfo::consumableInventory->clear();
    for (const auto& [name, element] : consumables.AsTable()) {
        auto held = ConsumableProfileData::FromDictionary(element);
        // The id is taken before the record is moved into the map. The map is keyed by this id and
        // not by the name in the table.
        const int id = held ? held->id : 0;
        // The first record with an id stays; a second one with the same id is logged, just like
        // one that can't be read.
        if (!held || !ProfileInfo::consumableInventory->try_emplace(id, std::move(held)).second) {
            Log::Error("Error while parsing inventory data");
        }
    }
}

// A key that is absent leaves its part of the profile untouched, which lets a message with a few
// changes pass through here without wiping the rest.
void ProfileReader::LoadInventories(const JsonPrefs& data) {
    if (data.Contains("Consumables")) LoadInventory(data.Value("Consumables"));
    if (data.Contains("ConsumableInventoryPanelItems")) {
        *ProfileInfo::consumableInventoryPanelItems =
            ReadSlots(data.Value("ConsumableInventoryPanelItems"), GameData::CONSUMABLES_INVENTORY_CAPACITY);
    }
    if (data.Contains("SuperWeaponsInventoryPanelItems")) {
        *ProfileInfo::superWeaponsInventoryPanelItems = ReadSlots(
            data.Value("SuperWeaponsInventoryPanelItems"), GameData::CONSUMABLES_SUPER_WEAPON_INVENTORY_CAPACITY);
    }
    // The three values are replaced together, so the wheel never mixes old and new ones.
    if (data.Contains("WheelOfFortune")) {
        *ProfileInfo::roulettParams = {{"attempts", data.ValueInt("WheelOfFortune/attempts")},
                                       {"sector", data.ValueInt("WheelOfFortune/sector")},
                                       {"timeout", data.ValueInt("WheelOfFortune/timeout")}};
    }
}

} // namespace game
