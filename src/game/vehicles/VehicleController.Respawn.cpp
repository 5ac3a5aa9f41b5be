/*
 * Brings a vehicle back into battle and switches everything that depends on its being in play. The
 * owner picks a place and sends it to all clients with the "Respawn" network call. Each client
 * then resets the vehicle's state in Respawn, but only the owner moves the vehicle and makes it
 * available. Availability goes through SetIsAvailable, which passes a real change on to physics,
 * the navigation obstacle, sound and the indicator. A call that reaches a copy still being set up
 * is kept in earlyRespawn until the spawn ends.
 */
#include "game/vehicles/VehicleController.h"

#include "engine/audio/AudioSource.h"
#include "engine/core/Log.h"
#include "engine/math/Rotations.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/physics/RigidBody.h"
#include "engine/rooms/NetworkView.h"
#include "game/audio/AudioDispatcher.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/map/SpawnPoints.h"
#include "game/battle/net/TankData.h"
#include "game/battle/ui/indicators/TankIndicator.h"
#include "game/battle/ui/modules/IEPanel.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

namespace {

/// Two who come back in the same moment may have chosen the same point. The one who came later into the room, or the
/// bot, goes elsewhere.
void LeaveThePointTo(int playerId, const Vector3& position) {
    // The distance is measured between object positions, so 1.4 m counts as the same point and 1.6
    // m does not.
    constexpr float WITHIN = 1.5f; // metres
    for (const auto& [id, vehicle] : *BattleController::allVehicles) {
        // Only a vehicle of this client with a higher id gives way, so of two clients in conflict
        // just one moves. A vehicle that can already take damage is left where it is.
        if (id > playerId && vehicle && vehicle->IsMine() && vehicle->IsAvailable() && !vehicle->ReadyForTakeDamage() &&
            glm::distance(vehicle->Object().Position(), position) < WITHIN)
            return vehicle->MakeRespawn(false);
    }
}

} // namespace

void VehicleController::MakeRespawn(bool restoreLife) {
    const Ref<SpawnPoints> points = SpawnPoints::Instance();
    const SpawnPoints::Place place = points->GetRandomPoint(*this, data->teamId);
    MakeRespawn(place.position, place.rotation, restoreLife);
}

void VehicleController::MakeRespawnForced(bool restoreLife) {
    const Ref<SpawnPoints> points = SpawnPoints::Instance();
    const SpawnPoints::Place place = points->GetRandomPointForced(*this, data->teamId);
    MakeRespawn(place.position, place.rotation, restoreLife);
}

void VehicleController::MakeRespawn(Vector3 position, Quaternion rotation, bool restoreLife) {
    networkView->Call("Respawn", CallTarget::All, position, rotation, restoreLife);
}

/// Copies get their place and their availability from the stream.
void VehicleController::Respawn(Vector3 position, Quaternion rotation, bool restoreLife) {
    if (!IsMine()) {
        // A copy's announcement matters even before that copy is initialized, so this precedes the
        // early return below.
        SpawnPoints::OnSpawnAnnounced(position);
        LeaveThePointTo(PlayerId(), position);
    }
    if (!isInitialized && networkView && !IsMine()) {
        // Only the latest early call is kept; EnterBattle replays it once isInitialized is set.
        earlyRespawn = {position, rotation, restoreLife};
        return;
    }
    if (!isInitialized) return Log::Error("Respawn too early, controller initializing! return! ({})", Object().name);
    lifeTime = 0;
    if (restoreLife) SetArmor(MaxArmor());
    if (restoreLife && IsMine()) SendNewArmorForAllWithNetwork(); // for those who join later, and a bot's next master
    Dispatcher::Send(EventId::TankHealthChanged, EventInfo_II(PlayerId(), Armor()));
    if (IsMine()) {
        Object().SetPosition(position);
        Object().SetRotation(rotation);
    }
    // Turret and remembered angle go back together, or UpdateTurretSound would take the snap for a
    // rotation.
    if (Turret()) Turret()->SetLocalRotation(NO_ROTATION);
    lastTurretLocalRotation = 0;
    correctVelocity = {};
    if (IsMine()) {
        // The jump to the spawn point must not count as driven distance, which
        // StoreVehiclePosition measures from here.
        storedVehiclePosition = position;
        SetIsAvailable(true);
    }
    GlobalControlSystemIsOn = true;
    Dispatcher::Send(EventId::TankRespawned, EventInfo_I(PlayerId()));
    if (!IsMain()) return;
    RemoveAllItems();
    Dispatcher::Send(EventId::MyTankRespawned, EventInfo_SimpleEvent());
    // The camera is still at the place of the death, from where the new one is usually out of hearing.
    AudioDispatcher::PlayClipAtPosition(respawnSound,
                                        BattleCamera::HasInstance() ? BattleCamera::Instance()->Object() : Object());
}

void VehicleController::RemoveAllItems() {
    items.clear();
    IEPanel::RemoveAllItemsCells();
}

void VehicleController::SetIsAvailable(bool value) {
    // Without a real change nothing below runs, so listeners get no repeated event and the engine
    // loop is not touched.
    if (isAvailable == value) return;
    isAvailable = value;
    SetIsVisible(value);
    ApplyAvailability();
}

void VehicleController::ApplyAvailability() {
    SetIsInParallelWorld(!isAvailable);
    isExploded = !isAvailable;
    if (SelfObstacle) SelfObstacle->SetEnabled(isAvailable);
    // Physics drives only an available vehicle of this client. Copies stay kinematic, because
    // their motion comes from the network.
    if (rb) rb->isKinematic = !(IsMine() && isAvailable);
    Dispatcher::Send(EventId::TankAvailabilityChanged, EventInfo_II(PlayerId(), isAvailable ? 1 : 0));
    if (engineAudio && engineAudio->IsPlaying() != isAvailable) isAvailable ? engineAudio->Play() : engineAudio->Stop();
    // The turret loop is only stopped here; OnStartTurretRotation starts it again.
    if (turretAudio && !isAvailable) turretAudio->Stop();
    if (indicator) indicator->SetHidden(!isAvailable);
}

} // namespace game
