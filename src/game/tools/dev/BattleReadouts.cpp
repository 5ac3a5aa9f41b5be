/*
 * Writes the ping and the distance driven on text labels.
 */
#include "game/tools/dev/BattleReadouts.h"

#include "engine/device/Device.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/flow/BattleController.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void PingShow::OnCreated() {
    // Returns before the timer is set, so other builds never poll the ping.
    if (!Device::Facts().isDevelopmentBuild) return Object().SetActive(false);
    Every(0, 1, On<&PingShow::Show>(this));
}

// Without a connection the label is emptied.
void PingShow::Show() { textMesh->SetText(Rooms::IsConnected() ? fmt::format("PING: {}", Rooms::Ping()) : ""); }

void Odometer::OnCreated() { textMesh = Object().Get<Ui2dTextMesh>(); }

void Odometer::OnFrame() {
    const VehicleController* vehicle = BattleController::MyVehicle();
    // Without a vehicle the last text stays.
    if (vehicle && textMesh) textMesh->SetText(fmt::format("Odometer: {}m", vehicle->Odometer()));
}

} // namespace game
