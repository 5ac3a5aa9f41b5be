// What the camera shows after the player's death: the place where he died, until he is back. A robot's camera hangs in
// a hierarchy of its own, which follows only a living robot. Nothing in the game asks for the killer's view.
#include "game/battle/camera/BattleCamera.h"

#include "game/battle/camera/GroundCamera.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/robot/ComponentStandartRobotLogicHierarchy.h"

namespace game {

using namespace engine;

void ComponentStandartRobotLogicHierarchy::Synchronisation() {
    if (!isFree) return;
    if (!transformForPositionSynchronisation) {
        // The camera belongs to the scene: it shows the final scoreboard, or the next robot after a reconnect.
        if (auto* camera = Object().GetBelow<BattleCamera>(true)) camera->Object().SetParent(nullptr);
        Destroy(Object());
    } else if (OwnerVehicleController && OwnerVehicleController->IsAvailable()) {
        Object().SetPosition(transformForPositionSynchronisation->Position());
    }
}

void BattleCamera::OnVehicleKilled(EventId, const EventInfo* info) {
    const auto& kill = As<EventInfo_III>(info);
    if (kill.int1 == BattleController::MyPlayerId()) killer = BattleController::FindVehicle(kill.int2);
}

void BattleCamera::OnDeathAnimationDone() {
    if (killer) ResetCameraParams();
}

void BattleCamera::OnVehicleLeft(EventId, const EventInfo* info) {
    if (killer && killer->PlayerId() == As<EventInfo_I>(info).int1) ReturnToStart();
}

void BattleCamera::SwitchToKiller() {
    if (!killer) return;
    Dispatcher::Send(EventId::ZoomStateChanged, EventInfo_B(IsZoomed()));
    killer->SetIsMarked(false);
    currentState = &showKillerState;
    SetLookPoint(killer->lookPoint.Get());
    vehicleInView = killer;
}

void GroundCamera::SwitchToKiller() {
    BattleCamera::SwitchToKiller();
    if (!killer) return;
    Follow(*killer);
    Object().SetPosition(camPos);
}

} // namespace game
