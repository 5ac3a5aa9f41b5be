#include "game/vehicles/death/CrashableVehicleBase.h"

#include "engine/content/Content.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void CrashableVehicleBase::OnCreated() {
    Dispatcher::Subscribe(EventId::TankKilled, On<&CrashableVehicleBase::OnTankKilled>(this));
    vehicleController = Object().Get<VehicleController>();
}

void CrashableVehicleBase::OnDestroyed() {
    Dispatcher::Unsubscribe(EventId::TankKilled, On<&CrashableVehicleBase::OnTankKilled>(this));
}

void CrashableVehicleBase::OnTankKilled(EventId, const EventInfo* info) {
    const int victimId = As<EventInfo_III>(info).int1;
    if (victimId != vehicleController->PlayerId()) return;
    PlayDeathEffects();
    if (victimId == BattleController::MyPlayerId())
        Dispatcher::Send(EventId::DeathAnimationDone, EventInfo_SimpleEvent());
}

void CrashableRobot::PlayDeathEffects() {
    constexpr const char* CLIP = "Collapse";
    if (!wreck) return;
    RemoveWreck();
    ClipPlayer& shell = Content::Instantiate(*wreck, Object().Position(), Object().Rotation());
    shownWreck = &shell.Object();
    const SceneObject* spine = vehicleController->Turret();
    if (SceneObject* twin = spine ? shownWreck->FindBelow(spine->name) : nullptr) twin->SetLocalRotation(spine->LocalRotation());
    shell.Play(CLIP);
    After(shell[CLIP].Length(), On<&CrashableRobot::RemoveWreck>(this));
}

void CrashableRobot::RemoveWreck() {
    CancelTimed(On<&CrashableRobot::RemoveWreck>(this));
    Destroy(shownWreck);
}

void CrashableRobot::OnDestroyed() {
    CrashableVehicleBase::OnDestroyed();
    RemoveWreck();
}

} // namespace game
