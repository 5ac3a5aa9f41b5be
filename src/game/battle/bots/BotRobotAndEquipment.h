#pragma once
#include <map>
#include <optional>
#include <vector>

#include "game/battle/bots/BotDataFromServer.h"
#include "game/data/BotBehaviours.h"
#include "game/data/catalogue/VehicleInfo.h"

namespace game {

class TankData;
class UserVehicle;

/// A consumable that a bot carries.
struct BotConsumablesInfo {
    int Id = 0;
    int Cooldown = 0;   ///< seconds
    int Used = 0;       ///< times
    double ReadyAt = 0; ///< network time
};

/// What a bot's robot is made of, wears and carries. Which robot it is: `BotDispatcher::ChooseVehicle`.
namespace BotEquipment {

using Consumables = std::vector<BotConsumablesInfo>;

/// How far this player, the master, has brought his robot's modules.
float MyModulesPercent();
/// The base parameters with the five modules, about as far as the master's own, which are at so many percent.
VehicleInfo::Parameters DrawParameters(const UserVehicle& vehicle, BotBehaviours behaviour, float mastersPercent);
/// Camouflage, energy block and consumables.
void Equip(TankData& bot, BotBehaviours behaviour);
/// One id by its chance; 0 from an empty list.
int GetBodyKitId(const std::vector<BotBodyKitChanceInfo>& list);
/// Three draws without putting back; at most one of them repairs. `cooldowns` are seconds by id.
Consumables GenerateBotConsumables(std::vector<BotBodyKitChanceInfo> candidates, const std::map<int, int>& cooldowns);

// --- The room keeps what a bot carries, so that it is still there under the next master

void GiveConsumables(int botId, const Consumables& carried);
/// None when the bot was given nothing, or has left.
std::optional<Consumables> ConsumablesOf(int botId);
void MarkConsumableUsed(int botId, int consumableId);

} // namespace BotEquipment

} // namespace game
