/*
 * Takes a vehicle from its network creation to a working member of the battle, in steps separated
 * by frames. Identity and data come first, then the registries, parts, weapons, equipment,
 * materials and sounds, and EnterBattle finally opens it to respawns. After each pause the spawn
 * checks that the vehicle still exists and is still the registered one, or it stops. Published
 * values are read late, when the statistics they fill already exist. Bots keep theirs in the
 * room's properties, so a new master can take them over.
 */
#include "game/vehicles/VehicleController.h"

#include "engine/core/Log.h"
#include "engine/math/Angles.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/MeshRenderer.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/RemoteCalls.h"
#include "engine/rooms/Rooms.h"
#include "game/audio/robot/SuperWeaponReloadSoundPlayer.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/bots/ai/BotAI.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/map/SpawnPoints.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/InstantiationData.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/battle/ui/indicators/TankIndicator.h"
#include "game/battle/ui/indicators/TankIndicators.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/hangar/settings/Settings.h"
#include "game/shop/inventory/SuperWeaponsInventoryPanel.h"
#include "game/vehicles/cosmetics/BodykitController.h"
#include "game/vehicles/cosmetics/VehicleMarker.h"
#include "game/weapons/guns/Weapon.h"
#include "game/world/quality/QualityManager.h"

namespace game {

using namespace engine;

namespace {

// An entry already under this id is reported and then overwritten, so the newest vehicle wins. The
// older one, if still spawning, notices this in IsSpawnCutOff.
template <class Registry, class Entry>
void EnterIn(Registry& registry, const char* registryName, int playerId, const Entry& entry) {
    if (registry.contains(playerId)) {
        Log::Error("[VehicleController] Vehicle with ID '{}' already exist in {}. Replace with new one!", playerId,
                   registryName);
    }
    registry[playerId] = entry;
}

} // namespace

/// Spread over frames, so that a vehicle that joins does not stall the battle.
Task<> VehicleController::OnNetworkInstantiate(MessageInfo info) {
    // Both steps run before the first pause: the checks after it expect this vehicle to be found
    // in the registries under its id.
    TakeIdentity(info);
    JoinRegistries();
    co_yield Anyway(NextFrame);
    if (IsSpawnCutOff()) co_return;

    FindParts();
    co_yield Anyway(NextFrame);
    if (IsSpawnCutOff()) co_return;

    Subscriptions();
    if (ownLayer == 0) SetMembership(); // the own vehicle may have appeared while this one did not listen yet
    indicatorDelta = IndicatorPoint() ? IndicatorPoint()->LocalPosition() : IndicatorDeltaOffset();
    MakeWeapons();
    co_yield Anyway(NextFrame);
    if (IsSpawnCutOff()) co_return;

    Equip();
    co_yield Anyway(NextFrame);
    if (IsSpawnCutOff()) co_return;

    // Equip has just looked up the controller. Its special objects must be loaded before the
    // renderers are refreshed and the materials changed.
    if (bodykitController) {
        const auto specialObjects = StartTask(bodykitController->SpecialObjectsLoading());
        co_yield Anyway(Until(specialObjects));
        if (IsSpawnCutOff()) co_return;
    }
    RefreshRenderers();
    changingVehicleMaterialTask =
        StartTask(QualityManager::BattleVehicleMaterialsChanging(this, Settings::GraphicsLevel(), cts));
    co_yield Anyway(Until(changingVehicleMaterialTask));
    if (IsSpawnCutOff()) co_return;

    // The loops must exist before EnterBattle makes the vehicle available, as that is when the
    // engine starts to play.
    SetEngineAudio();
    SetTurretAudio();
    TakePublishedValues();
    PrimaryFireIsOn = SecondaryFireIsOn = true;
    BattleConnectManager::AddNetworkMessageTarget(Object());
    if (IsBot() && IsMine()) StartBot();
    co_yield Anyway(NextFrame);
    if (IsSpawnCutOff()) co_return;

    EnterBattle();
}

/// A lost line empties the registries before the objects of the room go: none may enter itself again.
bool VehicleController::IsSpawnCutOff() const {
    // Also true when a newer vehicle has taken over the same id. Before data is set there is no id
    // to look up, so only destruction counts.
    const bool isCutOff = IsGone() || (data && BattleController::FindVehicle(PlayerId()) != this);
    if (isCutOff) OnNetworkInstantiateNotEndedDebug();
    return isCutOff;
}

void VehicleController::OnNetworkInstantiateNotEndedDebug() const {
    Log::Warning("[VehicleController] The spawn of {} did not end: its object was destroyed", Object().name);
}

Routine VehicleController::ParametersRegistration() { co_return; }

void VehicleController::TakeIdentity(const MessageInfo& info) {
    RemoteCalls::Current().Register<&VehicleController::Respawn>("Respawn", RemoteCalls::Callers::Owner);
    RemoteCalls::Current().Register<&VehicleController::SendActualVehicleDataForOther>("SendActualVehicleDataForOther");

    RefreshRenderers();
    rb = Object().Get<RigidBody>();
    // Everything below that asks IsBot or IsMine depends on the view, so it is set first. The
    // object's own view is used if the message brings none.
    SetNetworkView(info.view ? info.view.Get() : Object().Get<engine::NetworkView>());
    player = networkView->Owner();
    const Value::List& payload = networkView->instantiationData;
    instantiationData = IsBot() ? InstantiationDataBase::Parse<InstantiationDataBot>(payload)
                                : InstantiationDataBase::Parse<InstantiationDataPlayer>(payload);
    // Data already held under the owner's id is taken over with its current values, such as
    // armour; the payload is used only when there is none.
    const auto known = BattleController::vehicleData->find(networkView->OwnerId());
    data = known != BattleController::vehicleData->end() ? known->second
                                                         : std::make_shared<TankData>(instantiationData->VehicleData);
    if (!IsBot()) data->playerId = networkView->OwnerId();
    id = instantiationData->VehicleId;

    // Continuous detection keeps a fast body from passing through thin colliders between two
    // physics steps. It costs more, so copies go without.
    rb->detection = IsMine() ? RigidBody::Detection::ContinuousDynamic : RigidBody::Detection::Discrete;
    rb->SetCenterOfMass(centerOfMass);
    CollectBoundColliders();
    if (IsMine()) Object().SetPosition(SpawnPoints::GetCorrectPosition(*this, nullptr));
    if (IsMain()) storedVehiclePosition = Object().Position();
    // The vehicle stays out of play while it loads. The body must be found by now, because the
    // change also sets its kinematic state.
    SetIsAvailable(false);
    target = nullptr;
}

void VehicleController::JoinRegistries() {
    EnterIn(*BattleController::allVehicles, "allVehicles", PlayerId(), this);
    EnterIn(*BattleController::vehicleData, "vehicleData", PlayerId(), data);
    SetPropertyKeys();
    SetMembership();

    const auto* connection = BattleConnectManager::Instance();
    // After a reconnection the player goes on with his former statistics, so kills and score
    // survive. In any other case a new record is made from the vehicle's data.
    if (IsMain() && connection && !connection->FirstConnect() && connection->MyLastPlayerStat()) {
        statistics = connection->MyLastPlayerStat();
        statistics->teamId = data->teamId;
        statistics->playerId = PlayerId(); // he has a new one after each join
    } else {
        statistics = std::make_shared<PlayerStat>(PlayerId(), data->teamId, data->playerLevel, data->playerName,
                                                  data->hideMyFlag ? "" : data->country, data->vip, data->profileId,
                                                  data->clanName);
    }
}

void VehicleController::SetPropertyKeys() {
    // All bots share the room's properties, so their keys carry the bot's id. A player has
    // properties of his own and needs only the plain key.
    const auto key = [&](const char* playerKey) { return IsBot() ? RoomKey::OfBot(playerKey, PlayerId()) : playerKey; };
    KeyForHealth = key(PlayerKey::HEALTH);
    KeyForScore = key(PlayerKey::SCORE);
    KeyForKills = key(PlayerKey::KILLS);
    KeyForDeaths = key(PlayerKey::DEATHS);
    KeyForAttack = key(PlayerKey::ATTACK);
    KeyForRoF = key(PlayerKey::ROF);
    KeyForSpeed = key(PlayerKey::SPEED);
    KeyForMaxArmor = key(PlayerKey::MAX_ARMOR);
    KeyForDamageRatio = key(PlayerKey::TAKEN_DAMAGE_RATIO);
}

void VehicleController::FindParts() {
    SuperWeaponInfo = ConsumableInfo::GetInfo(instantiationData->SuperWeaponId);
    if (SceneObject* meshRoot = BodyMeshTransform()) {
        if (const auto* renderer = meshRoot->GetBelow<MeshRenderer>(true)) BodyMesh = renderer->mesh;
    }
    vehicleMarker = Object().GetBelow<VehicleMarker>();
    if (const auto* connection = BattleConnectManager::Instance()) {
        if (const auto stored = connection->GetStoredValue(STORED_ODOMETER)) odometer = stored->AsFloat();
    }
    // The cosine is taken once here, after conversion to radians: 60 degrees gives 0.5. A smaller
    // angle gives a larger cosine.
    MaxShootAngleCos = std::cos(MaxShootAngle() * RADIANS_PER_DEGREE);
    primaryShellInfo = secondaryShellInfo = &GunShellInfo::UsualShell();
    SetNavMeshObstacle();
    // The corrected pose starts at the present one, so it holds no leftover zero position.
    correctPosition = Object().Position();
    correctRotation = Object().Rotation();
    if (SceneObject* bumper = Bumper()) bumper->SetLayer(Layers::TankBumper);
}

void VehicleController::SetNavMeshObstacle() {
    SelfObstacle = Object().Get<NavObstacle>();
    // TakeIdentity set the availability before the obstacle was looked up, so the obstacle has to
    // be brought in line here.
    if (SelfObstacle) SelfObstacle->SetEnabled(isAvailable);
}

// Each of these weapons starts loaded. Missile_Med is absent, as GetWeapon makes it on first
// request.
void VehicleController::MakeWeapons() {
    weapons.clear();
    for (const ShellType type : {ShellType::Usual, ShellType::Missile_SACLOS, ShellType::IRCM}) {
        weapons[type] = std::make_shared<Weapon>(*this, type);
        weapons[type]->InstantReload();
    }
}

void VehicleController::Equip() {
    if (IsMain()) {
        const auto* connection = BattleConnectManager::Instance();
        // Full armour is given only at the first connection. Otherwise a player could heal by
        // reconnecting.
        if (!connection || connection->FirstConnect()) SetArmor(MaxArmor());
        InitConsumables(*BattleController::battleInventory);
    }
    if (!ShotPoint()) Log::Warning("Shot point is null! ({})", Object().name);
    if (!renderers.empty() && renderers.front()) visible = renderers.front()->IsEnabled();
    // This is the same object as the member, so later changes to the statistics show in both
    // places.
    EnterIn(BattleController::GameStat(), "GameStat", PlayerId(), statistics);
    bodykitController = Object().Get<game::BodykitController>();
    if (bodykitController) bodykitController->VehicleId = VehicleId();
}

// Needs the property keys and the statistics from JoinRegistries. Players' values come from their
// own properties, bots' from the room.
void VehicleController::TakePublishedValues() {
    if (!IsBot()) return FillVehicleData();
    kickBotAt = instantiationData->AsBot().KickBotAt;
    const bool isNew = Rooms::Room().properties[KeyForScore].IsNone(); // or else from an earlier master
    // Only the client that owns a new bot writes its starting values. With a score already
    // published, overwriting would wipe the bot's results, so they are read instead.
    if (IsMine() && isNew) return SetStartBotProperties();
    CheckAllBotStats();
    TryGetBotParams();
}

// Opens the vehicle to the battle. The player's own vehicle becomes available here; a bot has to
// wait for a Respawn call, and a copy for the stream.
void VehicleController::EnterBattle() {
    // Set before the kept call is replayed below, or Respawn would store it once more instead of
    // carrying it out.
    isInitialized = true;
    if (IsMain()) {
        const std::vector<int>& slots = *SuperWeaponsInventoryPanel::inventoryList;
        // The first slot may name an item that InitConsumables did not provide, and indexing would
        // then add an empty entry.
        if (!slots.empty() && consumables.contains(slots.front())) {
            superWeaponReloadSoundPlayer =
                std::make_shared<SuperWeaponReloadSoundPlayer>(consumables[slots.front()], weaponReloadSoundsLibrary);
        }
        // The position is corrected while the vehicle is still unavailable, before physics takes
        // over its body.
        if (SpawnPoints::CorrectPointForSafeSpawn(Object())) {
            Log::Warning("{} had to be raised above its spawn point, which was occupied", Object().name);
        }
        SetIsAvailable(true);
    } else {
        Log::Info("Init indicator for {}", Object().name);
        indicator = TankIndicators::AddIndicator(*this);
        if (indicator) {
            indicator->RedrawHealthBar(MaxArmor());
            // The indicator did not exist at earlier changes of availability, so it takes the
            // present state here.
            indicator->SetHidden(!isAvailable);
        }
    }
    lifeTime = 0;
    Dispatcher::Send(EventId::TankJoinedBattle, EventInfo_I(PlayerId()));
    // The exchange empties earlyRespawn, so the call is replayed once. It comes after the join
    // event, so listeners hear of the join before the respawn.
    if (const auto call = std::exchange(earlyRespawn, {})) Respawn(call->position, call->rotation, call->restoreLife);
    UpdateVehicleData();
}

void VehicleController::FillVehicleData() {
    // Values published before this vehicle existed go through the handler for changed properties,
    // as if they had just arrived.
    if (player) BattleController::OnPlayerPropertiesChanged(player->id, player->properties.AsTable());
}

// ---- Bots

void VehicleController::SetStartBotProperties() {
    // A new bot is published with full armour and zero for each scoreboard counter, in a single
    // update.
    Value::Table properties{{KeyForHealth, MaxArmor()}};
    for (const ScoreboardCounter& counter : SCOREBOARD_COUNTERS)
        properties[RoomKey::OfBot(counter.key, PlayerId())] = 0;
    Rooms::SetRoomProperties(properties);
}

void VehicleController::TryGetBotParams() {
    const Value& health = Rooms::Room().properties[KeyForHealth];
    // The value is read under the bot's room key but passed on under the plain player key, which
    // the handler is given for players too.
    if (!health.IsNone())
        BattleController::OnPlayerPropertiesChanged(PlayerId(), {{PlayerKey::HEALTH, health.AsInt()}});
}

int VehicleController::CheckBotStat(const std::string& propertyKey) {
    return Rooms::Room().properties[propertyKey].AsInt();
}

void VehicleController::CheckAllBotStats() {
    // Each counter pairs a property key with a pointer to a PlayerStat member, so a new table
    // entry is read here without further code.
    for (const auto& [key, value] : SCOREBOARD_COUNTERS)
        (*statistics).*value = CheckBotStat(RoomKey::OfBot(key, PlayerId()));
}

/// Only at the first change after the spawn; from then on the battle keeps the scoreboard.
void VehicleController::RoomPropsChanged() {
    CheckAllBotStats();
    StartTask(ForgetPropsChanged());
}

Task<> VehicleController::ForgetPropsChanged() {
    // Waits a frame so that the list of subscribers does not change while the event that led here
    // is still being sent.
    co_yield NextFrame;
    Dispatcher::Unsubscribe(EventId::NetworkRoomCustomPropertiesChanged,
                            On<&VehicleController::RoomPropsChanged>(this));
}

void VehicleController::StartBot() {
    ReanimateBot();
    if (auto* dispatcher = BotDispatcher::Instance()) dispatcher->RegisterBotAI(BotAI());
}

// Subscribes the AI to battle events before its routines start, so it misses none from then on.
// Without an AI the bot is only reported and stays idle.
void VehicleController::ReanimateBot() {
    game::BotAI* ai = BotAI();
    if (!ai) return Log::Error("[VehicleController] The bot {} has no AI", Object().name);
    Dispatcher::Subscribe(EventId::TankKilled, On<&game::BotAI::OnBotBehaviourVehicleKilled>(ai));
    Dispatcher::Subscribe(EventId::TankTakesDamage, On<&game::BotAI::OnBotBehaviourTakesDamage>(ai));
    Dispatcher::Subscribe(EventId::TankLeftTheGame, On<&game::BotAI::OnBotBehaviourVehicleLeft>(ai), 4);
    Dispatcher::Subscribe(EventId::BonusDestroyed, On<&game::BotAI::OnBotBehaviourBonusDestroyed>(ai), 4);
    ai->Start(ai->DelayAndStartBot());
    ai->StartBotAIRoutines();
}

} // namespace game
