// The way from the loaded map to the player's vehicle.
#include "game/battle/flow/GameManager.h"

#include "engine/content/Scenes.h"
#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/math/Numbers.h"
#include "engine/physics/Physics.h"
#include "engine/render/Quality.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/NewbieProtection.h"
#include "game/battle/map/SpawnPoints.h"
#include "game/battle/matchmaking/MatchMaker.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/net/TankData.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/boot/Loading.h"
#include "game/community/Clan.h"
#include "game/core/events/Subscriptions.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/UserVehicle.h"
#include "game/hangar/settings/Settings.h"
#include "game/localization/Localizer.h"
#include "game/net/server/BattleServer.h"
#include "game/net/server/HttpManager.h"
#include "game/services/analytics/CustomEventHitBuilder.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/services/analytics/GPGSWrapper.h"
#include "game/services/analytics/GoogleAnalyticsWrapper.h"
#include "game/shop/inventory/ConsumablesInventoryPanel.h"
#include "game/shop/inventory/SuperWeaponsInventoryPanel.h"
#include "game/social/SocialSettings.h"
#include "game/ui/MessageBox.h"

namespace game {

using namespace engine;

namespace {

// Applied by StartSequence on devices that are not handheld; the others keep the engine's setting.
constexpr int DESKTOP_SOLVER_ITERATIONS = 24;

/// The vehicle for the next battle, as it was when the player left the hangar.
struct ChosenVehicle {
    std::shared_ptr<UserVehicle> vehicle;
    std::string templateName;
    VehicleInfo::Parameters parameters;
    int group = 0;
    int camouflageId = 0;
    int decalId = 0;
};
// Kept for the whole application rather than in the component, so that the choice made in the
// hangar outlives the change of scene.
PerApp<ChosenVehicle> chosenVehicle;

// Leaves out the player's id and team, which FirstSpawn fills in once the room and the team are
// known. Used on the first connection only; a reconnect goes on with the data that the connection
// keeper has saved.
TankData MakeMyTankData() {
    TankData data(chosenVehicle->parameters);
    data.playerName = ProfileInfo::PlayerName();
    data.playerLevel = ProfileInfo::Level();
    data.country = ProfileInfo::CountryCode();
    data.newbie = NewbieProtection::IsNewbie();
    data.socialPlatform = SocialSettings::Platform();
    if (const auto service = SocialSettings::GetSocialService()) data.socialUID = service->Uid();
    data.patternId = chosenVehicle->camouflageId;
    data.decalId = chosenVehicle->decalId;
    data.hideMyFlag = *ProfileInfo::isHideMyFlag;
    data.profileId = *ProfileInfo::profileId;
    data.vip = ProfileInfo::IsPlayerVIP();
    if (const auto clan = ProfileInfo::Clan()) data.clanName = clan->Name;
    data.takenDamageRatio = 1;
    return data;
}

SpawnPoints::Place ChooseSpawnPlace(const BattleConnectManager& keeper, int teamId) {
    // After a reconnect he may go on from his saved place, and then the team's spawn points are
    // not looked at.
    if (keeper.GoesOnWhereHeWas()) return {keeper.MyLastPosition(), keeper.MyLastRotation()};
    const SceneObject& point = Ref(SpawnPoints::Instance())->GetRandomPoint(teamId, true);
    return {point.Position(), point.Rotation()};
}

} // namespace

std::string GameManager::CurrentResourcesFolder() { return NameOf(GameData::CurInterface()); }

std::string GameManager::GetResourceFolderForGame(Game game) {
    const auto interface = GameData::GameToInterface(game);
    return interface ? NameOf(*interface) : std::string();
}

MapId GameManager::CurrentMap() { return ParseEnum<MapId>(Scenes::ActiveName()).value_or(MapId::LoadingScene); }

std::string GameManager::NetworkRoomVersion() {
    const bool isApart = *GameData::divideMobilePlayers && Device::Facts().isHandheld;
    // The ending keeps handheld players in rooms of their own while the option is on: with a
    // postfix P they get "v9.12Pm" and the others "v9.12P".
    return NETWORK_ROOM_VERSION + Http::Manager::NetworkPostfix() + (isApart ? "m" : "");
}

// The vehicle must not be null, but its info may be: the template name is then empty and the group
// 0. The parameters are computed here once, so later changes to the vehicle count only after
// another call.
void GameManager::SetMainVehicle(std::shared_ptr<UserVehicle> vehicle) {
    const auto info = vehicle->Info();
    *chosenVehicle = {.vehicle = vehicle,
                      .templateName = info ? info->TemplateNameBattle() : std::string(),
                      .parameters = vehicle->GetRealParameters(false, false, false),
                      .group = info ? info->vehicleGroup : 0,
                      .camouflageId = vehicle->Upgrades()->CamouflageId(),
                      .decalId = vehicle->Upgrades()->DecalId()};
}

const std::shared_ptr<UserVehicle>& GameManager::MainVehicle() { return chosenVehicle->vehicle; }

// Several client types share one server name; UniquePowerGun, for one, is reported as "Rocket". A
// new weapon type needs a case here, or StartBattleReport throws before anything is sent.
std::string GameManager::GetServerWeponType(UsualWeaponTypes type) {
    switch (type) {
        case UsualWeaponTypes::Machinegun:
        case UsualWeaponTypes::UniqueMachineGun: return "Machinegun";
        case UsualWeaponTypes::GrenadeLauncher: return "Grenade";
        case UsualWeaponTypes::RocketLauncher:
        case UsualWeaponTypes::UniquePowerGun:
        case UsualWeaponTypes::UniqueRocketLauncher: return "Rocket";
        case UsualWeaponTypes::GaussGun: return "Gauss";
        default: throw std::invalid_argument("Невозможно конвертировать клиентский тип оружия в серверный");
    }
}

// This and the next three can be asked in any scene: without an instance they answer as if no room
// had been joined.
double GameManager::MyJoinRoomTime() { return Instance() ? Instance()->myJoinRoomTime : -1; }
int GameManager::MatchedTeam() { return Instance() ? Instance()->matchedTeam : NO_PLACE; }
bool GameManager::BattleOptionsReceived() { return Instance() && Instance()->battleOptionsReceived; }
bool GameManager::HasVehicleAppeared() { return Instance() && Instance()->hasVehicleAppeared; }

void GameManager::OnCreated() {
    BattleConnectManager::AddNetworkMessageTarget(Object());
    // In the loading scene the object remains a target for network messages but claims no instance
    // and subscribes to nothing, so OnStarted ends at once there.
    if (Scenes::ActiveName() == LOADING_SCENE_NAME) return;
    ClaimInstance();
    *MatchMaker::misses = {};
    Listen(true);
}

void GameManager::OnDestroyed() {
    BattleConnectManager::RemoveNetworkMessageTarget(Object());
    Listen(false);
    ReleaseInstance();
}

// One table serves both subscribing and unsubscribing, so a handler added here is also taken off
// in OnDestroyed.
void GameManager::Listen(bool isListening) {
    // clang-format off
    SetSubscribed(isListening, {
        {EventId::BeforeReconnecting,      On<&GameManager::OnBeforeReconnecting>(this)},
        {EventId::FirstRequestToMaster,    On<&GameManager::OnFirstRequestToMaster>(this)},
        {EventId::NowImMaster,             On<&GameManager::OnNowImMaster>(this), 2},
        {EventId::NetworkRoomListReceived, On<&GameManager::OnRoomListReceived>(this)},
        {EventId::NetworkJoinedRoom,       On<&GameManager::OnJoinedRoom>(this)},
        {EventId::ProfileMoneyChange,      On<&GameManager::OnProfileMoneyChange>(this)},
        {EventId::JoinRoomFailed,          On<&GameManager::OnJoinRoomFailed>(this)},
        {EventId::TakeYourTeamId,          On<&GameManager::OnTakeYourTeamId>(this)},
        {EventId::MainTankAppeared,        On<&GameManager::OnMainTankAppeared>(this)},
        {EventId::TankLeftTheGame,         On<&GameManager::RecalcCountryMembers>(this)},
        {EventId::TankJoinedBattle,        On<&GameManager::RecalcCountryMembers>(this)},
    });
    // clang-format on
}

void GameManager::OnStarted() {
    if (!IsInstance()) return;
    // Set before the sequence starts, because the choice of a room depends on it.
    mapId = CurrentMap();
    if (!GameData::IsHangarScene()) StartTask(StartSequence());
}

// Waits for the battle controller before connecting, as OnRoomListReceived turns away a list that
// comes earlier.
Task<> GameManager::StartSequence() {
    BattleServer::Instance().PrepareToBattle();
    while (!BattleController::HasInstance() || !BattleController::Instance()->IsReady()) co_yield NextFrame;
    // Still in the lobby from the hangar's preview, the list is here already and would not come again.
    const bool hasRoomList = Rooms::State() == RoomState::InLobby && !Rooms::IsOffline();
    // Must come after `hasRoomList` is taken: offline, this call creates a room and so may change
    // the state that was checked.
    ConnectToNetwork();
    if (!Device::Facts().isHandheld) Physics::SetSolverIterations(DESKTOP_SOLVER_ITERATIONS);
    if (hasRoomList) OnRoomListReceived();
}

// Only a disconnected client connects. One that is already in the lobby gets its settings renewed
// and keeps its line, while offline play skips the list and creates its room directly.
void GameManager::ConnectToNetwork() {
    RoomSettings& settings = Rooms::Settings();
    settings.playerName = ProfileInfo::PlayerName();
    settings.applicationId = Deployment::Current().networkIds[NameOf(GameData::CurInterface())];
    if (Rooms::IsOffline()) {
        MatchMaker::CreateRoom(MapId::Battle_SciFiArena, 1);
    } else if (Rooms::State() == RoomState::Disconnected) {
        Rooms::Connect(NetworkRoomVersion(), settings.applicationId, settings.playerName);
    }
}

// The vehicle's group takes part in the choice, so SetMainVehicle has to have run before.
void GameManager::JoinNewRoom() { JoinRoom(MatchMaker::SelectNewRoom(mapId, true, chosenVehicle->group).name); }

void GameManager::ReportBattleEntry(MapId map) {
    using GAEvent::Subject;
    // The events share category and map and differ in subject and value. The value is not the same
    // thing in each: the player's level for vehicle and mode, the whole part of his fuel for the
    // level, and the quality level for itself.
    const auto report = [map](Subject subject, const std::string& id, int value) {
        GoogleAnalyticsWrapper::LogEvent(CustomEventHitBuilder()
                                             .SetParameter(GAEvent::Category::JoinBattle)
                                             .SetParameter<GAEvent::Action>()
                                             .SetSubject(Subject::MapName, map)
                                             .SetParameter<GAEvent::Label>()
                                             .SetSubject(subject, id)
                                             .SetValue(value));
    };
    DTDShortSender::GoToBattle(map);
    const int level = ProfileInfo::Level();
    report(Subject::VehicleID, std::to_string(ProfileInfo::InstalledVehicle()), level);
    report(Subject::PlayerLevel, std::to_string(level), Truncate(ProfileInfo::Fuel()));
    report(Subject::GameMode, NameOf(GameData::Mode()), level);
    report(Subject::QualityLevel, std::to_string(Quality::Level()), Quality::Level());
    GoogleAnalyticsWrapper::LogScreen(GAScreens::Battle);
}

void GameManager::OnJoinedRoom() {
    // The clock is refreshed first, since the join time read from it is later subtracted from the
    // network time to start the battle timer.
    Rooms::RefreshClock();
    myJoinRoomTime = Rooms::NetworkTime();
    // Filled on the first connection only; filling it again after a reconnect would give back what
    // has been used up in the battle.
    if (Ref(BattleConnectManager::Instance())->FirstConnect()) {
        auto& inventory = *BattleController::battleInventory;
        inventory = ConsumablesInventoryPanel::GetBattleInventoryDic();
        // A super weapon overwrites a consumable with the same id.
        for (const auto& [id, count] : SuperWeaponsInventoryPanel::GetSuperWeaponsInventoryDic()) inventory[id] = count;
    }
    Start(FirstSpawn());
}

// Goes from the joined room to the vehicle in fixed steps: team, the server's consent to the
// battle, the departure of a former self, then the spawn. Each step may wait over many frames, and
// OnBeforeReconnecting stops the routine wherever it stands.
Routine GameManager::FirstSpawn() {
    const Ref keeper(BattleConnectManager::Instance());
    const bool isFirst = keeper->FirstConnect();
    TankData data = isFirst ? MakeMyTankData() : *keeper->MyLastTankData();
    // Saved data may carry the id from the former connection, and the master sends his answer to
    // the id given here.
    data.playerId = Rooms::LocalPlayer()->id;
    if (Rooms::IsMaster()) co_yield NextFrame;

    if (GameData::IsMode(GameMode::Deathmatch)) {
        // Deathmatch has no teams to share out, so the master is not asked and everybody is in
        // team 0.
        matchedTeam = 0;
        if (!Rooms::IsMaster()) co_yield NextPhysicsStep;
    } else {
        // Has to be set before the request goes out, because OnTakeYourTeamId drops an answer that
        // comes in any other state.
        matchedTeam = TEAM_REQUESTED;
        double limit = 0;
        for (int asked = 0;; co_yield NextFrame) {
            // The last one may have lost his line before he was asked, and be missed only now.
            if (std::exchange(asked, Rooms::MasterId()) != Rooms::MasterId()) {
                // Each new master gets the full time: asked at second 100, the first has until
                // 106; if another follows at 104, he has until 110.
                limit = Time::Now() + MAX_ENTER_ROOM_WAITING;
                Dispatcher::Send(EventId::FirstRequestToMaster, EventInfo_U({Value::Box(data)}),
                                 Dispatcher::EventTargetType::ToMaster);
            }
            if (matchedTeam != TEAM_REQUESTED || Time::Now() >= limit) break;
        }
        // A refusal and a silence are counted as different kinds of misses.
        if (matchedTeam == NO_PLACE) co_return GiveUp("NoPlaceInRoomForPlayer", true);
        if (matchedTeam == TEAM_REQUESTED) co_return GiveUp("NoResponseFromMaster", false);
    }

    // The tutorial is not reported to the server, so there is no consent to wait for.
    if (!ProfileInfo::IsBattleTutorial()) {
        // After a reconnect in mid-battle the start is not reported again; the consent received
        // earlier still stands and the wait below passes at once.
        if (isFirst) StartBattleReport(*GameData::isBotsEnabled);
        while (!battleOptionsReceived) co_yield NextFrame;
        // The timer is given the whole seconds already spent in the room: joined at 100.0 and
        // accepted at 103.7, it gets 3.
        if (isFirst) BattleServer::Instance().StartTimer(Truncate(Rooms::NetworkTime() - myJoinRoomTime));
    }

    // His game was closed in mid-battle, and the room has not missed him yet. Whoever is still there at his next try
    // plays with this account on another device, or only claims it, as anybody can.
    const double limit = Time::Now() + MAX_ENTER_ROOM_WAITING;
    while (const auto team = BattleConnectManager::TeamOfFormerSelf()) {
        if (Time::Now() > limit) co_return GiveUp("OwnAccountIsInRoom", false);
        // Noted while the former self is still there, so that the new vehicle takes over his team
        // and not the one just named by the master.
        matchedTeam = *team;
        co_yield NextFrame;
    }

    if (keeper->IsLeaving()) co_return;
    // Only now is the team final, since the wait above may have replaced it.
    data.teamId = matchedTeam;
    // The line may have been lost during the waits. The player is then told so, and the message
    // box leads him back to the hangar.
    if (Rooms::InRoom()) co_return Spawn(data);
    MessageBox::Show(MessageBox::Type::Info, Localizer::GetText("NTPConnectionError"), With(this, ReturnToHangar));
}

void GameManager::Spawn(const TankData& data) {
    const Ref keeper(BattleConnectManager::Instance());
    const SpawnPoints::Place place = ChooseSpawnPlace(*keeper, data.teamId);
    // The properties go out before the spawn call, so that health and counters are set when the
    // vehicle is made.
    SetPlayerProperties(data, keeper->MyLastPlayerStat().get());
    const Ref view(Ref(BattleController::Instance())->NetworkView());
    // Buffered, so that players who join later get this vehicle too.
    view->Call("VehicleSpawn", CallTarget::AllBuffered, chosenVehicle->templateName, place.position, place.rotation,
               Rooms::AllocateViewId(), data, SuperWeaponsInventoryPanel::GetFirstWeaponId(), MainVehicle()->Id());
}

void GameManager::SetPlayerProperties(const TankData& data, const PlayerStat* stats) {
    Value::Table properties{{PlayerKey::HEALTH, data.armor},
                            {PlayerKey::MAX_ARMOR, data.maxArmor},
                            {PlayerKey::ATTACK, data.attack},
                            {PlayerKey::ROCKET_ATTACK, data.rocketAttack},
                            {PlayerKey::SPEED, data.speed},
                            {PlayerKey::ROF, data.rof},
                            {PlayerKey::IRCM_ROF, data.ircmRof},
                            {PlayerKey::SETTINGS, Settings::SerializedTransferableSettings()},
                            {PlayerKey::REGENERATION, data.regeneration},
                            {PlayerKey::SHIELD, data.shield},
                            {PlayerKey::TAKEN_DAMAGE_RATIO, data.takenDamageRatio}};
    // The scoreboard goes on from the saved statistics after a reconnect; without them each
    // counter is written as 0, which also clears values left from another battle.
    for (const auto& [key, value] : SCOREBOARD_COUNTERS) properties[key] = stats ? stats->*value : 0;
    Rooms::SetPlayerProperties(properties);
}

// Reads the battle inventory and the chosen vehicle, so it may run only after OnJoinedRoom has
// filled the one and SetMainVehicle the other.
void GameManager::StartBattleReport(bool roomWasFulled) {
    const BattleServer::Start start{.vehicle = MainVehicle()->Upgrades(),
                                    .parameters = chosenVehicle->parameters,
                                    .weaponType = GetServerWeponType(MainVehicle()->WeaponType()),
                                    .consumables = *BattleController::battleInventory,
                                    .isCreateRoom = isRoomCreator,
                                    .roomWasFulled = roomWasFulled};
    BattleServer::Instance().StartBattle(start, With(this, [this](bool isAccepted) {
                                             // FirstSpawn polls this flag each frame and goes on
                                             // once it is true.
                                             battleOptionsReceived = isAccepted;
                                             if (!isAccepted) Ref(BattleConnectManager::Instance())->ForcedDisconnect();
                                             // A room made by this player opens to others only
                                             // when the server has accepted the battle;
                                             // JoinRoomRoutine passes by closed rooms.
                                             if (isAccepted && isRoomCreator) Rooms::SetOpen(true);
                                         }));
}

void GameManager::OnTakeYourTeamId(EventId, const EventInfo* info) {
    // Drops late or repeated answers, such as one from a former master after the new one has
    // already named a team.
    if (matchedTeam != TEAM_REQUESTED) return;
    const int team = As<EventInfo_I>(info).int1;
    // Only 0 and 1 are teams. Any other number becomes NO_PLACE, so that even an answer of -2
    // can't be taken for a request still running.
    matchedTeam = team == 0 || team == 1 ? team : NO_PLACE;
}

/// On this room: the connection keeper connects anew, and another one may take him.
void GameManager::GiveUp(const std::string& cause, bool wasRefused) {
    DisconnectFor(cause);
    // Counted before the line is cut, so that the next choice of a room already knows of this
    // miss.
    MatchMaker::CountMiss(wasRefused);
    Rooms::Disconnect();
}

// Only reports the cause and announces it; cutting the connection is left to the caller.
void GameManager::DisconnectFor(const std::string& cause) {
    Http::Manager::ReportStats("battle", "disconnect",
                               {{"tankId", std::to_string(ProfileInfo::InstalledVehicle())}, {"cause", cause}});
    Dispatcher::Send(EventId::NetworkDisconnectWithCause, EventInfo_S(cause));
}

void GameManager::ReturnToHangar() {
    Log::Info("!!! EXIT BATTLE !!!");
    // If no vehicle has appeared, the start reported to the server is taken back. Outside a battle
    // scene there is no instance, and nothing is taken back.
    if (Instance() && !HasVehicleAppeared()) {
        BattleServer::Instance().TakeBackStart();
        BattleStatisticsManager::BattleStats["ConnectionFailed"] = 1; // there was no battle to tell of
    }
    BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
    ProfileInfo::UpdateVipStatus();
    Loading::LoadScene(GameData::HangarSceneName());
}

void GameManager::OnBeforeReconnecting() {
    // Routines still waiting on the old room would otherwise ask for a team or spawn a vehicle in
    // the next one.
    StopRoutines();
    CancelTimed();
    // Once the vehicle has appeared the battle goes on after the reconnect, so its start and the
    // server's consent are kept.
    if (hasVehicleAppeared) return;
    BattleServer::Instance().TakeBackStart(); // the next room begins with a new one
    battleOptionsReceived = isRoomCreator = false;
}

void GameManager::OnProfileMoneyChange(EventId, const EventInfo* info) {
    const auto& money = As<EventInfo_II>(info);
    // The two numbers change places here: the event's second one is the first argument.
    GPGSWrapper::LogBalanceChange(money.int2, money.int1);
}

} // namespace game
