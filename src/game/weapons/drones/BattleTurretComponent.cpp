/*
 * Builds a drone when its network object appears, drives it every frame and cleans up after it.
 * Instantiation places the object, hands it to the mover, and creates first the abilities and then
 * the states that use them. Each frame the mover goes first, so that the states aim from the
 * drone's new place. A chosen target goes out as a player id and comes back through the remote
 * call on every client, the sender included, so that all of them set it in the same way.
 */
#include "game/weapons/drones/BattleTurretComponent.h"

#include "engine/core/Log.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/RemoteCalls.h"
#include "engine/rooms/Rooms.h"
#include "game/audio/AudioDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/modules/IEPanel.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/weapons/drones/BattleTurretMover.h"
#include "game/weapons/drones/SearchStrategy.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

void BattleTurretComponent::OnNetworkInstantiate(const MessageInfo& info) {
    BattleItem::OnNetworkInstantiate(info);
    // Leaving here keeps `battleTurret` and `stateController` null, which is why the other methods
    // test them before use.
    if (!CanWork()) return;
    RemoteCalls::Current().Register<&BattleTurretComponent::SetTargetRpc>(SET_TARGET_CALL);
    // This comes before `BattleTurret` is built, so there is at least one barrel to share the
    // damage of a volley.
    if (barrels.empty()) barrels.emplace_back(&Object());
    // The mover is still a child of the drone at this point and is carried along, so it starts at
    // the owner's side when `Activate()` swaps the two.
    Object().SetPosition(owner->PositionForDrone());
    EffectPoolDispatcher::GetFromPool(birthFX, Object().Position(), Object().Rotation(), true, &Object());
    mover->Activate(*owner, Object());

    const ConsumableInfo& entry = *consumableInfo;
    battleTurret =
        std::make_shared<BattleTurret>(*this, std::make_shared<NearestEnemy>(*this), entry.powerValue, entry.radius);
    // Turns volleys a second into seconds between volleys: 0.5 gives 2 seconds. Zero or less gives
    // an endless reload instead of a division by zero.
    const float reloadTime = entry.range > 0 ? 1 / entry.range : INFINITY;
    stateController = std::make_unique<BattleTurretStatesController>(
        *battleTurret, std::make_unique<StateMachine>(), reloadTime, targetSearchPeriod, waitingTargetPeriod);
    if (owner->IsMain()) ShowInEffectPanel();
    // The machine has no current state until this call, and its updates do nothing before it.
    stateController->SetState(BattleTurretStates::AppearingId);
    After(entry.duration, On<&BattleTurretComponent::SwitchOffTurret>(this));
    WatchOwnerDeath();
    if (IsMine()) Dispatcher::Send(EventId::DroneActivated, EventInfo_SimpleEvent());
}

void BattleTurretComponent::ShowInEffectPanel() const {
    consumableInfo->SetActiveNow(true);
    if (!IEPanel::GetCell(consumableInfo->id)) IEPanel::AddCell(consumableInfo->id, consumableInfo->icon);
}

void BattleTurretComponent::OnFrame() {
    if (!stateController) return;
    // No return follows, because the fall is played by `UpdateState()` and needs the frames after
    // this one.
    if (!owner) SwitchOffTurret();
    mover->UpdateMover();
    stateController->UpdateState();
}

void BattleTurretComponent::CallTargetingRpc(const VehicleController* target) {
    view->Call(SET_TARGET_CALL, CallTarget::All, target ? target->PlayerId() : -1);
}

void BattleTurretComponent::SetTargetRpc(int targetId) {
    if (!battleTurret) return;
    // Only the client that owns the view decides. If player 7 sends this for a drone of player 3,
    // the call is logged and the old target stays.
    if (const int sender = Rooms::Current().sender; sender != view->OwnerId()) {
        return Log::Warning("Player {} may not aim the drone of player {}", sender, view->OwnerId());
    }
    battleTurret->target = BattleController::FindVehicle(targetId);
}

void BattleTurretComponent::OnDestroyed() {
    if (mover) Destroy(mover->Object()); // its parent, unless it has been switched off
    BattleItem::OnDestroyed();
    if (!battleTurret) return;
    // When the battle ends under it, the slot that would do this is gone already.
    if (IsMine()) consumableInfo->SetActiveNow(false);
    if (!IsEndWatched()) return;
    EffectPoolDispatcher::GetFromPool(explosionFX, Object().Position(), Object().Rotation());
    AudioDispatcher::PlayClipAtPosition(explosionSound, Object().Position());
}

} // namespace game
