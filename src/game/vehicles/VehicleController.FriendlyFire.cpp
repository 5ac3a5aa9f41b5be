// Whom a player can't hurt: his team, and in a deathmatch his clan. Shells, drones and the aim ask here;
// a mine, a missile or a launcher's grenade hurts whomever it reaches.
#include "game/vehicles/VehicleController.h"

#include "engine/core/Log.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/data/options/GameFacts.h"

namespace game {

using namespace engine;

bool VehicleController::AreFriends(const VehicleController* a, const VehicleController* b) {
    if (!a || !b || a == b || !a->data || !b->data) return false;
    switch (GameFacts::Mode()) {
        case GameMode::Team: return a->data->teamId == b->data->teamId;
        case GameMode::Deathmatch: return AreClanmates(a, b);
        default: Log::Error("Unknown GameMode"); return false;
    }
}

bool VehicleController::AreClanmates(const VehicleController* a, const VehicleController* b) {
    if (!a || !b || a == b || !a->data || !b->data) return false;
    return !a->data->clanName.empty() && a->data->clanName == b->data->clanName;
}

bool VehicleController::IsMainsFriend() const { return !IsMain() && AreFriends(BattleController::MyVehicle(), this); }

} // namespace game
