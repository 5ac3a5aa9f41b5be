#pragma once
#include <memory>

#include "engine/core/PerApp.h"
#include "game/data/MapId.h"

namespace game {

class UserVehicle;

/// Starts a battle. For now its table of battle constants, the list of scenes and the chosen vehicle.
class GameManager {
public:
    static constexpr int NEWBIE_BATTLES_AMOUNT = 5; ///< with fewer lifetime battles a player is a newbie
    static constexpr int NEWBIE_VEHICLE_ID = 1;     ///< as long as this vehicle is installed

    using MapId = game::MapId;

    /// Chosen in the hangar for the next battle.
    static void SetMainVehicle(std::shared_ptr<UserVehicle> vehicle) { *mainVehicle = std::move(vehicle); }
    static const std::shared_ptr<UserVehicle>& MainVehicle() { return *mainVehicle; }

private:
    static inline engine::PerApp<std::shared_ptr<UserVehicle>> mainVehicle;
};

} // namespace game
