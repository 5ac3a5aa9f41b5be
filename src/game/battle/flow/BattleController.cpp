#include "game/battle/flow/BattleController.h"

#include "engine/core/Time.h"
#include "engine/rooms/Rooms.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void BattleController::OnCreated() {
    ClaimInstance();
    startTime = Time::Now();
    networkStartTime = Rooms::NetworkTime();
}

void BattleController::OnDestroyed() { ReleaseInstance(); }

VehicleController* BattleController::MyVehicle() { return Instance() ? Instance()->myVehicle.Get() : nullptr; }
int BattleController::MyPlayerId() { return Instance() ? Rooms::LocalPlayer()->id : -1; }

float BattleController::TimeInBattleEngine() {
    return Instance() ? static_cast<float>(Time::Now() - Instance()->startTime) : 0;
}

double BattleController::TimeInBattleNetwork() {
    return Instance() ? Rooms::NetworkTime() - Instance()->networkStartTime : 0;
}

} // namespace game
