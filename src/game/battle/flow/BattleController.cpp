// Life, frame and registry. The other topics stand in the files beside this one.
#include "game/battle/flow/BattleController.h"

#include "engine/core/App.h"
#include "engine/math/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RayHit.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/RemoteCalls.h"
#include "engine/rooms/Rooms.h"
#include "engine/ui2d/Ui2dTouches.h"
#include "game/audio/AmbientSounds.h"
#include "game/audio/MusicBox.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/flow/GoldRush.h"
#include "game/battle/flow/ScoreCounter.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/TankData.h"
#include "game/battle/stats/StatTable.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/battle/ui/chat/BattleChatCommands.h"
#include "game/battle/ui/indicators/TankIndicators.h"
#include "game/battle/ui/indicators/TopPanelValues.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/core/events/Subscriptions.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/input/Input.h"
#include "game/net/server/BattleServer.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/tutorial/hangar/TutorialsController.h"
#include "game/ui/MessageBox.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/shells/ColliderMarker.h"
#include "game/weapons/shells/ShellPoolManager.h"
#include "rules/BattlePrices.h"

namespace game {

using namespace engine;

// The claim comes first: a second copy returns before it has subscribed to anything, and the other
// callbacks turn it away with IsInstance().
void BattleController::OnCreated() {
    if (!ClaimInstance()) return;
    battleMode = GameData::Mode();
    BattleConnectManager::AddNetworkMessageTarget(Object());
    SetDuration();
    currentProlongPrice = rules::PROLONG_START_PRICE;
    colliderMarker = std::make_shared<ColliderMarker>();
    networkView = Object().Get<engine::NetworkView>();
    if (!networkView) {
        Log::Error("BattleController has no network view and is disabled");
        SetEnabled(false);
    }
    StatTable::OnStopRespawnCounter->Add(On<&BattleController::AfterCountdown>(this));
    VehicleEffect::Init();
    // The handlers added from here on are bound to this object, so OnDestroyed has to take them
    // off again.
    Listen(true);
    // The string is the name under which the call arrives, so it has to be the same on all
    // clients.
    RemoteCalls::Current().Register<&BattleController::VehicleSpawn>("VehicleSpawn");
    Rooms::Raised().Add(On<&BattleController::OnNetworkEvent>(this));
    // Both branches act, so a state left over from an earlier battle does not carry on into this
    // one.
    if (*GameData::IsGoldRushEnabled) {
        GoldRush::ActivateForBattle();
    } else {
        GoldRush::Disactivate();
    }
}

// Nothing here waits for the templates; IsReady() tells when they are there. The tutorial
// condition is the same as in LoadAllVehicles, so the tutorial object and the short list of
// templates go together.
void BattleController::OnStarted() {
    if (!IsInstance()) return;
    AmbientSounds::Play();
    StartTask(LoadAllVehicles());
    if (ProfileInfo::IsBattleTutorial() && !ClipMakerData::TempData->ActiveClipMode)
        Start(AddBattleTutorialComponent());
}

// The controller object is created a frame before the tutorial itself is loaded. If that load
// fails, the controller stays and the battle goes on without the tutorial object.
Routine BattleController::AddBattleTutorialComponent() {
    HomeApp().Create("TutorialsController").Add<TutorialsController>();
    co_yield NextFrame;
    const auto load = StartTask(AssetBundleManager::LoadGameAssetAsync<SceneObject>("tutorials", "BattleTutorial"));
    co_yield Until(load);
    if (!load.Result()) co_return;
    Content::Instantiate(*load.Result(), &Ref(BattleGUI::Instance())->Object()).name = "BattleTutorial";
}

// The tables are static and shared, so a second copy must not get past the check: its end would
// empty the tables of the running battle.
void BattleController::OnDestroyed() {
    if (!IsInstance()) return;
    Log::Info("BattleController is destroyed, MyVehicle is none");
    // From here on the static queries answer as if there were no battle: MyVehicle() gives null
    // and MyPlayerId() gives -1, even while the rest is being cleared.
    ReleaseInstance();
    // These tables outlive the component, so without this the next battle would begin with the
    // players and consumables of this one.
    allVehicles->clear();
    vehicleData->clear();
    gameStat->clear();
    battleInventory->clear();
    MusicBox::Stop();
    AmbientSounds::Stop();
    Listen(false);
    StatTable::OnStopRespawnCounter->Remove(On<&BattleController::AfterCountdown>(this));
    Rooms::Raised().Remove(On<&BattleController::OnNetworkEvent>(this));
    GoldRush::Disactivate();
    ShellPoolManager::ClearAllPools();
    BattleConnectManager::ClearNetworkMessageTargets();
}

// One table serves both for subscribing and for unsubscribing, so a handler added here is also
// removed at the end. Effects applied and effects cancelled share one handler.
void BattleController::Listen(bool isListening) {
    // clang-format off
    SetSubscribed(isListening, {
        {EventId::BeforeReconnecting,  On<&BattleController::BeforeReconnecting>(this)},
        {EventId::TroubleDisconnect,   On<&BattleController::OnTroubleDisconnect>(this)},
        {EventId::TankJoinedBattle,    On<&BattleController::OnTankConnected>(this)},
        {EventId::TankLeftTheGame,     On<&BattleController::OnTankLeftTheGame>(this), 2},
        {EventId::ShellEffect,         On<&BattleController::OnShellEffect>(this)},
        {EventId::TankKilled,          On<&BattleController::OnTankKilled>(this), 1},
        {EventId::DeathAnimationDone,  On<&BattleController::OnDeathAnimationDone>(this)},
        {EventId::HelicopterKilled,    On<&BattleController::OnHelicopterKilled>(this)},
        {EventId::TankRespawned,       On<&BattleController::OnVehicleRespawned>(this), 1},
        {EventId::TankEffectRequest,   On<&BattleController::OnVehicleEffectRequest>(this)},
        {EventId::TankEffectApply,     On<&BattleController::OnVehicleEffectChanges>(this)},
        {EventId::TankEffectCancelled, On<&BattleController::OnVehicleEffectChanges>(this)},
        {EventId::MainTankAppeared,    On<&BattleController::OnMainTankAppeared>(this)},
        {EventId::ItemTaken,           On<&BattleController::OnItemTaken>(this), 2},
        {EventId::GoldAcquired,        On<&BattleController::OnGoldAcquired>(this)},
    });
    // clang-format on
}

// The clock advances before it is compared, so the battle ends in the very frame in which time
// runs out. The return keeps the later steps from acting on a battle that has just been ended.
void BattleController::OnFrame() {
    if (!IsInstance()) return;
    // While a message box takes the keys, the button is left to it.
    if (Brimvale::Input::GetButtonDown("Back") && !MessageBox::TakesKeys()) OnBackPressed();
    AdvanceClock();
    // With a duration of 300 seconds, 299.9 goes on and 300.0 ends the battle. Between
    // BeforeReconnecting and the new vehicle playerInBattle is false, so time cannot run out here.
    if (playerInBattle && timeInBattleNetwork >= battleDuration) return EndBattle(EndBattleCause::Timeouted);
    OfferProlongation();
    if (playerInBattle) CheckMyEffects();
    ReportFrameRate();
}

// One press does one thing: it closes the settings, or else the chat commands, or else opens the
// table for quitting. The last needs an own vehicle and no table on the screen.
void BattleController::OnBackPressed() {
    if (BattleSettings::OnScreen()) {
        BattleSettings::SetActive(false);
    } else if (BattleChatCommands::OnScreen()) {
        BattleChatCommands::Instance()->Hide();
    } else if (!StatTable::OnScreen() && myVehicle) {
        StatTable::Show(GameStat(), myPlayerId, StatTable::TableState::Quit);
    }
}

// Works as a switch, except that a table shown for the end of the battle, for waiting to exit or
// after a death cannot be closed by it.
void BattleController::ShowStatTable() {
    using State = StatTable::TableState;
    if (!StatTable::OnScreen()) return StatTable::Show(GameStat(), myPlayerId, State::Quit);
    const State state = StatTable::State();
    if (state != State::BattleEnd && state != State::ExitWaiting && state != State::AfterDeath) StatTable::Hide();
}

/// The final table stays: it also has those who have left, and its place is the one that is paid.
void BattleController::RefreshStatTable() {
    if (StatTable::OnScreen() && !IsBattleFinished()) StatTable::Refresh(GameStat());
}

// --- What others ask

VehicleController* BattleController::MyVehicle() { return Instance() ? Instance()->myVehicle.Get() : nullptr; }
int BattleController::MyPlayerId() { return Instance() ? Instance()->myPlayerId : -1; }
int BattleController::MyPlayerTeamId() { return Instance() ? Instance()->myPlayerTeamId : 0; }
bool BattleController::PlayerInBattle() { return Instance() && Instance()->playerInBattle; }
// Gives -1 both without a battle and before the player's vehicle has appeared.
double BattleController::MyCreationTime() { return Instance() ? Instance()->myCreationTime : -1; }
GameMode BattleController::BattleMode() { return Instance() ? Instance()->battleMode : GameMode::Unknown; }
bool BattleController::IsBattleFinished() { return !Instance() || Instance()->isBattleFinished; }
Asset<AudioClip> BattleController::BonusGetSound() { return Instance() ? Instance()->bonusGetSound : nullptr; }

std::uint32_t BattleController::CommonVehicleMask() {
    return Layers::Bit(Layers::Player) | Layers::Bit(Layers::Enemy) | Layers::Bit(Layers::Friend) |
           static_cast<std::uint32_t>(BotDispatcher::BotsCommonMask());
}

// Critical zones of all vehicles are included, whoever they belong to. CheckHit sorts them out
// afterwards by the layer of the vehicle's root.
std::uint32_t BattleController::HitMask() {
    return ObstacleMask() | CommonVehicleMask() | Layers::Bit(Layers::CritZone);
}

// Only critical zones are tested against the mask; any other object passes. With a mask that has
// Enemy but not Friend, the zone of a vehicle whose root is on Enemy counts, and one whose root is
// on Friend does not.
bool BattleController::CheckHit(std::uint32_t hitMask, const RayHit& hit) {
    SceneObject& object = hit.collider->Object();
    return object.Layer() != Layers::CritZone || LayerMask(hitMask).Has(object.Root().Layer());
}

// --- The registry

VehicleController* BattleController::FindVehicle(int playerId) {
    const auto entry = allVehicles->find(playerId);
    return entry == allVehicles->end() ? nullptr : entry->second.Get();
}

// Take team mode with the local player in team 1, and vehicles 4 of team 1, 5 of team 2 and bot 6.
// AllExcludeBots gives 4 and 5, the other set only 4. Outside team mode both sets give the same
// ids. The local player is not left out.
std::vector<int> BattleController::GetVehiclesIdList(VehiclesSet set) {
    const bool isOwnSide = set == VehiclesSet::AllInDeathMatchOrYourTeamExcludeBots;
    std::vector<int> ids;
    // Any value other than the two known sets gives an empty list.
    if (!isOwnSide && set != VehiclesSet::AllExcludeBots) return ids;
    for (const auto& [id, vehicle] : *allVehicles) {
        if (!vehicle || vehicle->IsBot()) continue;
        if (!isOwnSide || !IsTeamMode() || vehicle->data->teamId == MyPlayerTeamId()) ids.push_back(id);
    }
    return ids;
}

// The three tables share the player id as key and are cleared together. Whoever still needs the
// vehicle must fetch it first, as OnTankLeftTheGame does. An unknown id does nothing.
void BattleController::ForgetPlayerData(int playerId) {
    allVehicles->erase(playerId);
    vehicleData->erase(playerId);
    gameStat->erase(playerId);
}

// Needs a running battle and a vehicle whose data is already set, which is why VehicleSpawnAsync
// calls it only after the setup.
void BattleController::SetMainVehicle(VehicleController& vehicle) {
    const Ref self(Instance());
    if (!self->myVehicle) self->myVehicle = &vehicle;
    self->myPlayerId = vehicle.data->playerId;
    self->myPlayerTeamId = vehicle.data->teamId;
    // From now on OnFrame may end the battle on time and checks the player's effects.
    self->playerInBattle = true;
    Ui2dTouches::SetMultiTouch(true);
    TopPanelValues::SetNickName(self->myVehicle->data->playerName);
    TopPanelValues::SetEarnedSilver(ProfileInfo::Silver());
    TopPanelValues::SetEarnedGold(ProfileInfo::Gold());
    MusicBox::Play();
}

// Runs for the first vehicle and again for the one that follows a reconnection. What stands above
// the FirstConnect check is done both times, the rest once per battle.
void BattleController::OnMainTankAppeared() {
    colliderMarker->CallAllHeavyOperaions();
    myCreationTime = Rooms::NetworkTime();
    *battleAccomplished = false;
    ProfileInfo::SetWasInBattle(true);
    ScoreCounter::CountAll();
    // After a reconnection the clock is not set up again and the battle is not counted twice; only
    // the bonuses are applied to the new vehicle.
    if (!Ref(BattleConnectManager::Instance())->FirstConnect()) return ApplyAfterRespawnBonus();

    SetDuration(); // the server has told it since
    // A vehicle that appears at network time 1000 in a battle of 300 seconds gives 1300.
    battleAccomplishedTime = myCreationTime + battleDuration;
    StartClock();
    if (const auto upgrades = ProfileInfo::InstalledVehicleUpgrades()) ++upgrades->battlesCount;
    ShellPoolManager::PreloadShells();
    // Someone who joins late also gets vehicles that are already destroyed; those with armor below
    // 1 that are not available are hidden.
    for (const auto& [id, vehicle] : *allVehicles) {
        if (vehicle && vehicle->Armor() < 1 && !vehicle->IsAvailable()) vehicle->SetIsVisible(false);
    }
}

// Scores and table are renewed at each arrival. The clock and the server's timer are started only
// while roomWasFulled is unset and the player has his own vehicle.
void BattleController::OnTankConnected() {
    ScoreCounter::CountAll();
    RefreshStatTable();
    if (roomWasFulled || !myVehicle) return;
    StartClock();
    // The server gets whole seconds since the player joined the room: joined at 1000 and now at
    // 1012.7 gives 12.
    BattleServer::Instance().StartTimer(Truncate(Rooms::NetworkTime() - GameManager::MyJoinRoomTime()));
}

void BattleController::OnTankLeftTheGame(EventId, const EventInfo* info) {
    const int playerId = As<EventInfo_I>(info).int1;
    // A second event for the same player ends here, because the first has removed the entry.
    if (!allVehicles->contains(playerId)) return;
    // Has to come before ForgetPlayerData, after which FindVehicle gives null. The explosion then
    // runs with the player already out of the tables.
    const Ref vehicle(FindVehicle(playerId));
    ForgetPlayerData(playerId);
    if (vehicle) {
        vehicle->Explode();
        TankIndicators::RemoveIndicator(playerId);
    }
    // Without a connection the table is left as it was, so the others do not vanish from it when
    // it is the local player who has dropped out.
    if (Rooms::IsConnected()) RefreshStatTable();
}

// Clears what belongs to the old room but leaves the component subscribed, so that the same battle
// can go on in the next one.
void BattleController::BeforeReconnecting() {
    // Comes first, while the player's vehicle and the tables are still there.
    KeepRunningBonuses();
    // Vehicles enter themselves anew after the reconnection. The consumables in battleInventory
    // are kept, unlike in OnDestroyed.
    allVehicles->clear();
    vehicleData->clear();
    gameStat->clear();
    StopRoutines();
    CancelTimed();
    playerInBattle = false;
    // VehicleSpawnAsync accepts a main vehicle only while this is empty, so a leftover reference
    // would keep the new vehicle from becoming the player's.
    myVehicle = nullptr;
    lastOffender = 0; // in another room that id is somebody else's
}

} // namespace game
