/*
 * Keeps two points up to date, the middle of the friends' side and that of the enemies', as seen
 * from this client's own vehicle. In team mode WatchTeams starts a routine that works both out
 * through FindEpicenter every five seconds; the static getters return the latest result, or a
 * default vector without a dispatcher.
 */
#include "game/battle/bots/BotDispatcher.h"

#include "engine/physics/Physics.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/map/SpawnPoints.h"
#include "game/battle/net/TankData.h"
#include "game/data/options/GameFacts.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

/// On the ground, in the middle of the side's living vehicles; without any, of its spawn points.
Vector3 FindEpicenter(const VehicleController& mine, bool ofFriends) {
    std::vector<Vector3> places;
    if (BattleController::allVehicles->size() > 1) {
        for (const auto& [id, vehicle] : *BattleController::allVehicles) {
            if (vehicle && vehicle->IsAvailable() && (vehicle->IsMain() || vehicle->IsMainsFriend()) == ofFriends) {
                places.push_back(vehicle->Object().Position());
            }
        }
    }
    if (places.empty()) {
        // For a vehicle of team 0, friends give index 0 and enemies index 1; for team 1 it is the
        // other way round.
        const std::size_t team = (mine.data->teamId != 0) == ofFriends ? 1 : 0;
        for (const auto& point : SpawnPoints::Instance()->Points().at(team)) places.push_back(point->Position());
    }
    Vector3 center{};
    for (const Vector3& place : places) center += place / static_cast<float>(places.size());
    // Starts 10 above the middle, so that ground somewhat higher than the average is still hit
    // from above.
    const auto ground = Physics::RayCast(center + UP * 10.0f, -UP, INFINITY, BattleController::TerrainLayerMask());
    return ground ? ground->point : center;
}

} // namespace

Vector3 BotDispatcher::EnemiesEpicenter() { return HasInstance() ? Instance()->enemiesEpicenter : Vector3(); }
Vector3 BotDispatcher::FriendsEpicenter() { return HasInstance() ? Instance()->friendsEpicenter : Vector3(); }

void BotDispatcher::WatchTeams() {
    // The IsDone test keeps a second call from starting a second routine.
    if (GameFacts::IsTeamMode() && findingEpicenters.IsDone()) findingEpicenters = Start(FindTeamsEpicenters());
}

Routine BotDispatcher::FindTeamsEpicenters() {
    // Ends once the own vehicle is gone; the last points then stay as they are.
    while (BattleController::MyVehicle()) {
        enemiesEpicenter = FindEpicenter(*BattleController::MyVehicle(), false);
        friendsEpicenter = FindEpicenter(*BattleController::MyVehicle(), true);
        co_yield Seconds(5);
    }
}

} // namespace game
