#include "game/battle/flow/GameManager.h"

namespace game {

using namespace engine;

namespace {
PerApp<std::shared_ptr<UserVehicle>> chosenVehicle;
} // namespace

void GameManager::SetMainVehicle(std::shared_ptr<UserVehicle> vehicle) { *chosenVehicle = std::move(vehicle); }
const std::shared_ptr<UserVehicle>& GameManager::MainVehicle() { return *chosenVehicle; }
int GameManager::MatchedTeam() { return Instance() ? Instance()->matchedTeam : NO_PLACE; }

} // namespace game
