// What a new bot gets: a robot of the room's level (in the lessons always the same two), with modules about as good as
// the host's; a camouflage, an energy block and consumables by the chances in options.json, "BotSettings".
#include "game/battle/bots/BotRobotAndEquipment.h"

#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/random/Random.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/bots/BotSettings.h"
#include "game/battle/matchmaking/MatchMaker.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/net/TankData.h"
#include "game/core/MiscTools.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/UserVehicle.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/tools/clipmaker/SpawnDispatcher.h"

namespace game {

using namespace engine;

namespace {

bool MayBotsUse(const VehicleInfo& vehicle) {
    // Leaves the ids 1 to 19 without the multiples of four; 20 is within the bound but divisible
    // by four.
    return !vehicle.IsComingSoon() && !vehicle.IsHidden() && vehicle.Id() % 4 != 0 && vehicle.Id() <= 20;
}

} // namespace

void BotDispatcher::LoadTankInfo() {
    // Clearing first lets this run again without doubling the vehicles. A group comes into being
    // only together with its first vehicle, so no list in the map is empty; ChooseVehicle draws
    // from a group without checking and depends on that.
    vehicleInfos.clear();
    for (const auto& vehicle : *GameData::vehiclesSortedByPosition) {
        if (MayBotsUse(*vehicle)) vehicleInfos[vehicle->vehicleGroup].push_back(vehicle);
    }
}

std::shared_ptr<VehicleInfo> BotDispatcher::ChooseVehicle() {
    if (ClipMakerData::TempData->ActiveClipMode) return GetVehicleInfoForClipMaker();
    if (ProfileInfo::IsBattleTutorial()) {
        // The exchange clears the flag as it reads it, so one request yields one fat bot. The flag
        // is spent even if the catalogue lacks that id; the choice then goes on by the room's
        // level, as outside the lessons.
        const auto found = GameData::vehicleInfos->find(std::exchange(needSpawnFatBot, false)
                                                            ? GameData::TUTORIAL_FAT_BOT_VEHICLE_ID
                                                            : GameData::TUTORIAL_STANDART_BOT_VEHICLE_ID);
        if (found != GameData::vehicleInfos->end()) return found->second;
    }
    if (vehicleInfos.empty()) {
        Log::Error("The catalogue has no vehicle for bots");
        return nullptr;
    }
    int level = Rooms::Room().properties[RoomKey::LEVEL].AsInt();
    if (level == MatchMaker::SANDBOX_MATCHMAKING_GROUP) level = MatchMaker::SANDBOX_VEHICLE_GROUP;
    // upper_bound finds the first group above the level, and one step back gives the wanted one.
    // With groups 1, 3 and 5, level 4 finds 5 and steps back to 3, while level 9 finds the end and
    // steps back to 5. A level below all groups stays at the first, so the lowest group serves.
    // The step back from the end is valid only because an empty map was turned away above.
    auto group = vehicleInfos.upper_bound(level);
    if (group != vehicleInfos.begin()) --group; // the level's own or the nearest lower one
    // The upper end of the draw has to be exclusive, since size() is one past the last index.
    return group->second[static_cast<std::size_t>(Random::Range(0, static_cast<int>(group->second.size())))];
}

std::shared_ptr<VehicleInfo> BotDispatcher::GetVehicleInfoForClipMaker() const {
    const int wanted = *SpawnDispatcher::IDSpawnVehicle;
    // The map is keyed by group and not by id, hence the search through every list. Only vehicles
    // that LoadTankInfo let in can be found; another id ends in the error and null.
    for (const auto& [group, vehicles] : vehicleInfos) {
        const auto found = std::ranges::find(vehicles, wanted, &VehicleInfo::Id);
        if (found != vehicles.end()) return *found;
    }
    Log::Error("Не найдена техника с ID {}", wanted);
    return nullptr;
}

namespace BotEquipment {

namespace {

constexpr int CONSUMABLE_SLOTS = 3;

/// Percent of a module's highest level.
struct ModuleBounds {
    float min;
    float max;
};

/// For a master whose own modules are so far, also in percent.
struct ModuleRow {
    // The upper end belongs to the row: exactly 30 still takes the second one. Rows must stay in
    // ascending order, because DrawParameters takes the first that fits.
    float upToMastersPercent;
    ModuleBounds byBehaviour[3];
};

// clang-format off
constexpr ModuleRow MODULE_BOUNDS[] = {
    //          Target     Fighter    Agressor
    {10,       {{ 0,  20}, { 0,  15}, { 0,  10}}},
    {30,       {{20,  50}, {15,  40}, {10,  40}}},
    {60,       {{50,  80}, {40,  70}, {30,  70}}},
    {INFINITY, {{80, 100}, {80, 100}, {80, 100}}},
};
// clang-format on

/// The place of one entry of a list that is not empty.
std::size_t GenerateBodykitsRandomId(const std::vector<BotBodyKitChanceInfo>& list) {
    std::vector<int> chances;
    std::vector<std::size_t> places;
    for (const BotBodyKitChanceInfo& entry : list) {
        // The size before the push is the entry's own index, so places runs 0, 1, 2 alongside
        // chances. The draw thus yields a position, which the caller can use both to read the
        // entry and to erase it.
        places.push_back(chances.size());
        chances.push_back(entry.chance);
    }
    return MiscTools::GetRandomFromSeveral<std::size_t>(chances, places, 1)[0];
}

} // namespace

/// Asked for each bot: he may have become master at any time, also before his robot was on the map.
float MyModulesPercent() {
    const auto vehicle = ProfileInfo::InstalledVehicleInfo();
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    // Without a robot or its upgrades the master counts as a beginner, and bots draw from the
    // lowest row.
    if (!vehicle || !upgrades) return 0;
    float sum = 0;
    for (const ModuleType module : {ModuleType::Armor, ModuleType::Reloader, ModuleType::Cannon}) {
        // Each module is measured against its own highest level, so all three weigh the same.
        // Levels 5 of 10, 10 of 10 and 0 of 10 give 50, 100 and 0, on average 50.
        sum += Ratio(upgrades->GetModuleLevel(module) * 100, vehicle->ModuleUpgradesMaxLevel(module));
    }
    return sum / 3;
}

VehicleInfo::Parameters DrawParameters(const UserVehicle& vehicle, BotBehaviours behaviour, float mastersPercent) {
    using enum VehicleInfo::VehicleParameter;
    const auto info = vehicle.Info();
    VehicleInfo::Parameters parameters;
    for (const auto parameter : {Armor, Damage, Speed, RoF, IRCMRoF, RocketDamage, TurretRotationSpeed, BulletSpeed}) {
        parameters[parameter] = info->BaseParameter(parameter);
    }
    // Any other behaviour keeps the base parameters. This also guards the array index below, which
    // needs the three behaviours to be numbered 0 to 2 in the order of the table's columns.
    if (behaviour < BotBehaviours::Target || behaviour > BotBehaviours::Agressor) return parameters;

    // The negated comparison also holds for NaN, which therefore takes the first row; with <= it
    // would match none. The last row's INFINITY catches everything else, so the result needs no
    // check against the end.
    const auto row = std::ranges::find_if(
        MODULE_BOUNDS, [&](const ModuleRow& each) { return !(mastersPercent > each.upToMastersPercent); });
    const ModuleBounds bounds = row->byBehaviour[static_cast<int>(behaviour)];
    for (const ModuleType module :
         {ModuleType::Cannon, ModuleType::Tracks, ModuleType::Reloader, ModuleType::Engine, ModuleType::Armor}) {
        const float percent = Random::Range(bounds.min, bounds.max);
        // Each module has its own draw, and the level is rounded down: 37 percent of 10 levels is
        // 3.7 and gives 3.
        const int level = Truncate(static_cast<float>(info->ModuleUpgradesMaxLevel(module)) * percent / 100);
        vehicle.ApplyModule(parameters, module, level, true);
    }
    return parameters;
}

int GetBodyKitId(const std::vector<BotBodyKitChanceInfo>& list) {
    // The check for an empty list must come first, as the draw takes the first result without
    // looking.
    return list.empty() ? 0 : list[GenerateBodykitsRandomId(list)].id;
}

Consumables GenerateBotConsumables(std::vector<BotBodyKitChanceInfo> candidates, const std::map<int, int>& cooldowns) {
    Consumables drawn;
    bool isRepairTaken = false;
    // A slot is used up by each draw, whether or not it brings anything, so a bot may end with
    // fewer than three. The list is a copy, and erasing from it leaves the caller's chances alone.
    for (int slot = 0; slot < CONSUMABLE_SLOTS && !candidates.empty(); ++slot) {
        const std::size_t place = GenerateBodykitsRandomId(candidates);
        const int id = candidates[place].id;
        const auto info = id != 0 ? ConsumableInfo::GetInfo(id) : nullptr;
        // An entry with id 0 therefore works as a chance of getting nothing. It stays in the list
        // and can be drawn again.
        if (!info || info->effects.empty()) continue;
        if (!cooldowns.contains(id)) {
            Log::Error("BotSettings has no cool-down for consumable {}", id);
            continue;
        }
        // The exchange runs only for a health kit or an extinguisher: the first finds false and
        // passes, a later one finds true and costs its slot. It comes after the cool-down check so
        // that a refused kit doesn't use up the one permitted repair.
        if ((info->IsHealthKit() || info->IsExtinguisher()) && std::exchange(isRepairTaken, true)) continue;
        drawn.push_back({id, cooldowns.at(id)});
        candidates.erase(candidates.begin() + static_cast<std::ptrdiff_t>(place));
    }
    return drawn;
}

void Equip(TankData& bot, BotBehaviours behaviour) {
    const auto found = GameData::botsBodyKitChanceData->find(behaviour);
    // Without chances for this behaviour the bot is left as it came.
    if (found == GameData::botsBodyKitChanceData->end()) return;
    const BotDataFromServer& chances = *found->second;
    if (chances.useCamouflages) bot.patternId = GetBodyKitId(chances.Camouflages);
    if (chances.useDecals) bot.decalId = GetBodyKitId(chances.Decals);
    // Fetched even when consumables are switched off, so BotSettings must be loaded before this
    // point; Loaded() throws otherwise.
    const auto cooldowns = BotSettings::Loaded().GetBotSettings(behaviour);
    if (chances.useConsumables && cooldowns)
        GiveConsumables(bot.playerId, GenerateBotConsumables(chances.Consumables, *cooldowns));
}

void GiveConsumables(int botId, const Consumables& carried) {
    Value::List list;
    // The order id, cool-down, used, ready time is the format of the room property. ConsumablesOf
    // reads by position, so both must change together.
    for (const auto& [id, cooldown, used, readyAt] : carried) list.push_back(Value::List{id, cooldown, used, readyAt});
    Rooms::SetRoomProperties({{RoomKey::OfBot(PlayerKey::CONSUMABLES, botId), std::move(list)}});
}

std::optional<Consumables> ConsumablesOf(int botId) {
    const Value list = Rooms::Room().properties[RoomKey::OfBot(PlayerKey::CONSUMABLES, botId)];
    if (!list.IsList()) return std::nullopt;
    Consumables carried;
    for (const Value& one : list.AsList()) {
        carried.push_back({one[0].AsInt(), one[1].AsInt(), std::max(one[2].AsInt(), 0), one[3].AsDouble()});
    }
    return carried;
}

void MarkConsumableUsed(int botId, int consumableId) {
    // The room holds the list as one value, so a single use means reading it all, changing one
    // entry and writing it all back. A bot without a list, or without this consumable, leaves the
    // room untouched.
    auto carried = ConsumablesOf(botId);
    if (!carried) return;
    const auto used = std::ranges::find(*carried, consumableId, &BotConsumablesInfo::Id);
    if (used == carried->end()) return;
    ++used->Used;
    // At network time 1200 a cool-down of 30 gives 1230. The shared clock keeps the moment
    // meaningful for a later master.
    used->ReadyAt = Rooms::NetworkTime() + used->Cooldown;
    GiveConsumables(botId, *carried);
}

} // namespace BotEquipment

} // namespace game
