/*
 * Lends the wreck to the world between death and respawn. OnCreated records its parent and local
 * pose, Crash detaches and shows it, and Restore puts it back from that record. Derived kinds
 * extend both steps, and may call EndDeath when their own show is over.
 */
#include "game/vehicles/death/siblings/CrashableVehicleWithWreck.h"

#include "engine/render/Renderer.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/EventId.h"
#include "game/core/events/EventInfo.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/death/siblings/CrashTransformVehicle.h"

namespace game {

using namespace engine;

void CrashableVehicleWithWreck::OnCreated() {
    CrashableVehicleBase::OnCreated();
    crashObject = Object().GetBelow<CrashTransformVehicle>(true);
    crashObject->Init(*vehicleController);
    const SceneObject& wreck = crashObject->Object();
    // Must be recorded before the first Crash, which drops the parent.
    initialParent = wreck.Parent();
    initialLocalPosition = wreck.LocalPosition();
    initialLocalRotation = wreck.LocalRotation();
    subscriptions.Add(EventId::TankRespawned, On<&CrashableVehicleWithWreck::OnTankRespawned>(this));
    subscriptions.Add(EventId::MainTankAppeared, On<&CrashableVehicleWithWreck::OnMainTankAppeared>(this));
}

void CrashableVehicleWithWreck::OnDestroyed() {
    subscriptions.Clear();
    CrashableVehicleBase::OnDestroyed();
}

void CrashableVehicleWithWreck::OnTankKilled(EventId, const EventInfo* info) {
    // The event names its victim in int1, so other vehicles' deaths are passed over.
    if (As<EventInfo_III>(info).int1 == vehicleController->PlayerId()) Crash();
}

void CrashableVehicleWithWreck::OnTankRespawned(EventId, const EventInfo* info) {
    if (As<EventInfo_I>(info).int1 == vehicleController->PlayerId()) Restore();
}

/// The vehicle has hidden all that is below it, and moved it to the layer of the dead.
void CrashableVehicleWithWreck::Crash() {
    SceneObject& wreck = crashObject->Object();
    wreck.SetParent(nullptr);
    wreck.SetLayer(Layers::Default, true);
    // Showing the object alone is not enough, as its renderers may have been switched off one by
    // one.
    for (Renderer* renderer : wreck.GetAllBelow<Renderer>(true)) renderer->SetEnabled(true);
    wreck.SetActive(true);
}

void CrashableVehicleWithWreck::Restore() {
    SceneObject& wreck = crashObject->Object();
    wreck.SetParent(initialParent.Get());
    // The local pose is relative to the parent, so the parent has to be back first.
    wreck.SetLocalPosition(initialLocalPosition);
    wreck.SetLocalRotation(initialLocalRotation);
    wreck.SetActive(false);
}

void CrashableVehicleWithWreck::EndDeath() {
    // Virtual, so the derived kind also resets its own state; the later respawn merely repeats it.
    Restore();
    if (vehicleController->PlayerId() == BattleController::MyPlayerId()) {
        Dispatcher::Send(EventId::DeathAnimationDone, EventInfo_SimpleEvent());
    }
}

} // namespace game
