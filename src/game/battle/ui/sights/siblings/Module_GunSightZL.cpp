/*
 * Drives a single mark from two sources that take turns by state. In the Static state OnLateFrame
 * feeds it a far point along the vehicle's view; in the Target state only ShowTargetGunSight moves
 * it. Appearance and respawn go through ShowAnew, which makes the next static step a jump, so the
 * mark does not sweep in from its old place.
 */
#include "game/battle/ui/sights/siblings/Module_GunSightZL.h"

#include "engine/core/Time.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void Module_GunSightZL::OnCreated() {
    GunSightModule::OnCreated();
    Dispatcher::Subscribe(EventId::TankRespawned, On<&Module_GunSightZL::OnTankRespawned>(this));
    MirrorStatTable();
}

void Module_GunSightZL::OnLateFrame() {
    constexpr float FAR_AWAY = 2000; // metres
    const VehicleController* vehicle = BattleController::MyVehicle();
    if (!vehicle || !vehicle->IsMain() || !vehicle->lookPoint) return;
    // A point far ahead stands for the direction of view.
    ShowStaticGunSight(vehicle->lookPoint->Position() + vehicle->lookPoint->Forward() * FAR_AWAY);
}

void Module_GunSightZL::ShowTargetGunSight(const Vector3& position, float /*distance*/) {
    gunsightWrapper->SetActive(true);
    Follow(*gunsightWrapper, *gunsightWrapper, position);
}

void Module_GunSightZL::ShowStaticGunSight(const Vector3& position) {
    if (state != States::Static) return;
    // The flag gives a share of 1 once, which is the whole way. Otherwise the default speed of 5
    // and a frame of 0.02 s give a tenth of it.
    Place(*gunsightWrapper, position,
          std::exchange(instantlySetPosition, false) ? 1 : staticSpeed * Time::SmoothDelta());
}

void Module_GunSightZL::OnMainTankAppeared() {
    GunSightModule::OnMainTankAppeared();
    ShowAnew();
}

void Module_GunSightZL::OnAimChanged(States newState) {
    // The exchange yields the old state, so this acts only when a target is lost, not on repeated
    // Static reports.
    if (std::exchange(state, newState) == States::Target && state == States::Static) gunsightWrapper->SetActive(true);
}

void Module_GunSightZL::OnTankRespawned(EventId /*id*/, const EventInfo* info) {
    if (As<EventInfo_I>(info).int1 != BattleController::MyPlayerId()) return;
    // A death does not reset the state; left at Target, it would make ShowStaticGunSight ignore
    // its calls.
    state = States::Static;
    ShowAnew();
}

void Module_GunSightZL::ShowAnew() {
    instantlySetPosition = true;
    gunsightWrapper->SetActive(true);
}

} // namespace game
