/*
 * Ties the vehicle to the game's events and undoes those ties when it goes. One table pairs events
 * with handlers, and both subscribing and unsubscribing walk it, so a new event needs just one
 * row. The handlers here drop the aim at a target that left, redraw cosmetics and wind up the main
 * vehicle's running state before a reconnect. On destruction the vehicle leaves the network
 * targets, the indicators and the event system, and then announces its departure.
 */
#include "game/vehicles/VehicleController.h"

#include "engine/core/App.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/TankData.h"
#include "game/battle/ui/indicators/TankIndicators.h"
#include "game/core/events/Dispatcher.h"
#include "game/input/BattleDataRoot.h"
#include "game/vehicles/cosmetics/BodykitController.h"
#include "game/weapons/consumables/BattleConsumable.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

namespace {

/// Effects that still play at a muzzle belong to their pool and must not go with the vehicle. By its `OnDestroyed` they
/// could no longer be moved, so this is done just before.
class ShotEffectRescue : public Service {
public:
    void OnLeaving(SceneObject& top) override {
        const auto* vehicle = top.IsMarked() ? top.Get<VehicleController>() : nullptr;
        SceneObject* pool = vehicle ? EffectPoolDispatcher::GetEffectsParent() : nullptr;
        // Without a pool to move them to, the effects stay where they are and go with the vehicle.
        if (!pool) return;
        for (const Ref<SceneObject>& point : vehicle->shootEffectPoints) {
            if (!point) continue;
            for (SceneObject* effect : point->Children()) effect->SetParent(pool);
        }
    }
};

} // namespace

struct VehicleController::Subscription {
    EventId event;
    Dispatcher::EventSubscribeHandler handler;
    bool isWanted = true; ///< by a vehicle of this role
    int priority = Dispatcher::NORMAL_PRIORITY;
};

// The wish for a row is worked out each time the table is built, from the role the vehicle has at
// that moment. The handlers are bound to this vehicle, so they must be taken off before it is
// gone.
std::vector<VehicleController::Subscription> VehicleController::EventTable() {
    using Self = VehicleController;
    // clang-format off
    return {
        {EventId::TargetAimed,                        On<&Self::OnTargetAimed>(this)},
        {EventId::TankTakesDamage,                    On<&Self::OnVehicleTakesDamage>(this), true, 2},
        {EventId::NowImMaster,                        On<&Self::OnIamMaster>(this)},
        {EventId::ShellHit,                           On<&Self::OnShellHit>(this)},
        {EventId::BattleSettingsSubmited,             On<&Self::OnBattleSettingsSubmited>(this)},
        {EventId::StartTurretRotation,                On<&Self::OnStartTurretRotation>(this)},
        {EventId::StopTurretRotation,                 On<&Self::OnStopTurretRotation>(this)},
        {EventId::BattleVehicleMaterialsChanged,      On<&Self::OnBattleVehicleMaterialsChanged>(this)},
        {EventId::BattleStickerDrawn,                 On<&Self::OnBattleStickerDrawn>(this)},
        {EventId::MainTankAppeared,                   On<&Self::OnMainTankAppeared>(this)},
        {EventId::VehicleExploded,                    On<&Self::OnVehiceExploded>(this)},
        {EventId::VehicleTakeDeadlyDamage,            On<&Self::OnVehicleTakeDeadlyDamage>(this)},
        {EventId::BeforeReconnecting,                 On<&Self::OnReconnect>(this),          IsMain(), 2},
        {EventId::TankKilled,                         On<&Self::OnTankKilledForMain>(this),  IsMain()},
        {EventId::TankLeftTheGame,                    On<&Self::OnVehLeavesForMain>(this),   IsMain()},
        {EventId::NetworkRoomCustomPropertiesChanged, On<&Self::RoomPropsChanged>(this),     IsBot()},
    };
    // clang-format on
}

void VehicleController::Subscriptions() {
    if (!shootEffectPoints.empty()) HomeApp().Use<ShotEffectRescue>();
    for (const Subscription& row : EventTable()) {
        if (row.isWanted) Dispatcher::Subscribe(row.event, row.handler, row.priority);
    }
}

void VehicleController::Unsubscriptions() {
    // The role isn't looked at here: should it have changed since subscribing, a handler skipped
    // now would stay behind and be called on a destroyed vehicle.
    for (const Subscription& row : EventTable()) Dispatcher::Unsubscribe(row.event, row.handler);
}

/// For events whose payload is a player id.
bool VehicleController::IsNamedBy(const EventInfo* info) const { return As<EventInfo_I>(info).int1 == PlayerId(); }

/// Before the battle forgets its vehicles: the player's next one starts with nothing that still runs on this one.
void VehicleController::OnReconnect() {
    CancelAllEffects();
    ResetGunsight();
    BattleDataRoot::AutoWalk().SetActiveState(false);
    for (const auto& [consumableId, consumable] : consumables) consumable->KeepReload();
}

void VehicleController::OnVehLeavesForMain(EventId, const EventInfo* info) {
    if (TargetAimed() && As<EventInfo_I>(info).int1 == TargetId()) ResetGunsight();
}

void VehicleController::OnBattleVehicleMaterialsChanged(EventId, const EventInfo* info) {
    if (!IsNamedBy(info) || !bodykitController) return;
    // Decal and camouflage go on top of the default materials, so these have to be taken afresh
    // first.
    bodykitController->RefreshDefaultMaterials();
    if (HasSticker()) bodykitController->DrawDecal(data->decalId);
    if (HasCamouflage()) bodykitController->DrawCamouflage(data->patternId);
}

// A sticker may bring new renderers; collecting them again lets a hidden vehicle hide them as
// well.
void VehicleController::OnBattleStickerDrawn() { RefreshRenderers(); }

void VehicleController::OnDestroyed() {
    // This comes before the check for data, so it happens for a vehicle that did not spawn too.
    cts.Cancel();
    if (!data) return; // it never began its spawn
    if (auto* connection = BattleConnectManager::Instance();
        connection && PlayerId() == BattleController::MyPlayerId()) {
        connection->StoreValue(STORED_ODOMETER, odometer);
    }
    BattleConnectManager::RemoveNetworkMessageTarget(Object());
    TankIndicators::RemoveIndicator(*this);
    // The vehicle stops listening before it sends its own farewells, so its handlers don't run for
    // them on an object that is half taken down.
    Unsubscriptions();
    if (IsBot()) Dispatcher::Send(EventId::TankOutOfTime, EventInfo_I(PlayerId()));
    aimingController = nullptr;
    // OnVehLeavesForMain hears this on the main vehicle and lets go of the aim if this one was its
    // target.
    Dispatcher::Send(EventId::TankLeftTheGame, EventInfo_I(PlayerId()));
}

} // namespace game
