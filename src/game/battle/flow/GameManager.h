#pragma once
#include <memory>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "game/core/scene/Singleton.h"
#include "game/data/MapId.h"
#include "game/data/Product.h"
#include "game/data/UsualWeaponTypes.h"

namespace game {

class EventInfo;
class PlayerStat;
class TankData;
class UserVehicle;
enum class EventId : int;

/// Leads the player into a battle: connection, room, team, the report to the game's server, and his vehicle. In the
/// hangar it only keeps the chosen vehicle and connects for the preview of the rooms.
class GameManager : public engine::Component, public Singleton<GameManager, SecondCopy::Replaces> {
public:
    using MapId = game::MapId;

    static constexpr const char* NETWORK_ROOM_VERSION = "v9.12";
    static constexpr const char* LOADING_SCENE_NAME = "LoadingScene";
    static constexpr double MAX_ENTER_ROOM_WAITING = 6; ///< seconds that the master has to name a team

    static constexpr float MissileAimingDuration() { return 4; } ///< seconds
    static constexpr bool IsStandAlone() { return false; }
    static std::string TemplateNamePrefix() { return {}; } ///< of bonuses and shells
    static std::string CurrentResourcesFolder();
    static std::string GetResourceFolderForGame(Game game);
    /// The active scene; one that is no map counts as the loading scene.
    static MapId CurrentMap();
    /// Players see only rooms of the same version.
    static std::string NetworkRoomVersion();

    /// Chosen in the hangar for the next battle, with the parameters that it has at this moment.
    static void SetMainVehicle(std::shared_ptr<UserVehicle> vehicle);
    static const std::shared_ptr<UserVehicle>& MainVehicle();
    /// Throws for a type that the server does not know.
    static std::string GetServerWeponType(UsualWeaponTypes type);

    static double MyJoinRoomTime(); ///< network time; -1 before
    static int MatchedTeam();       ///< negative until the master has named one
    static bool BattleOptionsReceived();
    /// The player has come into the battle, whatever has become of his vehicle since.
    static bool HasVehicleAppeared();

    static void ConnectToNetwork();
    static void ReturnToHangar();
    /// Tells the others what the own vehicle starts with. `stats` are those kept over a reconnect, or null.
    static void SetPlayerProperties(const TankData& data, const PlayerStat* stats);
    /// To analytics.
    static void ReportBattleEntry(MapId map);

    void StartBattleReport(bool roomWasFulled);
    void DisconnectFor(const std::string& cause);
    void RecalcCountryMembers();

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(GameManager, (engine::Component), (), (), ())

private:
    static constexpr int NO_PLACE = -1;
    static constexpr int TEAM_REQUESTED = -2;

    void Listen(bool isListening);
    engine::Task<> StartSequence();
    void OnRoomListReceived();
    void JoinNewRoom();
    void JoinRoom(const std::string& name);
    engine::Routine JoinRoomRoutine(std::string name);
    void OnJoinRoomFailed();
    void OnJoinedRoom();
    void OnMainTankAppeared() { hasVehicleAppeared = true; }
    engine::Routine FirstSpawn();
    void GiveUp(const std::string& cause, bool wasRefused);
    void Spawn(const TankData& data);
    void OnBeforeReconnecting();
    void OnTakeYourTeamId(EventId id, const EventInfo* info);
    void OnProfileMoneyChange(EventId id, const EventInfo* info);

    // As master
    void OnNowImMaster(EventId id, const EventInfo* info);
    void OnFirstRequestToMaster(EventId id, const EventInfo* info);
    engine::Routine AgeRoom();

    MapId mapId = MapId::LoadingScene;
    std::string askedRoom; ///< the last one that he asked to join
    int matchedTeam = NO_PLACE;
    double myJoinRoomTime = -1;
    bool isRoomCreator = false;
    bool battleOptionsReceived = false;
    bool hasVehicleAppeared = false;
};

} // namespace game
