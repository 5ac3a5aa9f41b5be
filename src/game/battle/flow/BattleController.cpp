#include "game/battle/flow/BattleController.h"

#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

VehicleController* BattleController::FindVehicle(int playerId) {
    const auto entry = allVehicles->find(playerId);
    return entry == allVehicles->end() ? nullptr : entry->second.Get();
}

VehicleController* BattleController::MyVehicle() { return Instance() ? Instance()->myVehicle.Get() : nullptr; }
int BattleController::MyPlayerId() { return Instance() ? Instance()->myPlayerId : -1; }
float BattleController::TimeInBattleEngine() { return Instance() ? float(Instance()->timeInBattleEngine) : 0; }
float BattleController::TimeInBattleNetwork() { return Instance() ? float(Instance()->timeInBattleNetwork) : 0; }

} // namespace game
