#pragma once
#include <array>
#include <map>
#include <memory>
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "engine/value/OrderedMap.h"
#include "game/battle/bots/BotNames.h"
#include "game/core/scene/Singleton.h"
#include "game/data/BotBehaviours.h"

namespace game {

class BotAI;
class EventInfo;
class TankData;
class VehicleController;
class VehicleInfo;
enum class EventId : int;

/// Fills the free places of a room with bots and takes them out again. Only the master adds, removes and drives them;
/// the others just keep lists of those that they see. A bot is announced by an event that the room keeps for later
/// joiners, and every client, the master too, makes its vehicle from that.
class BotDispatcher : public engine::Component, public Singleton<BotDispatcher, SecondCopy::Replaces> {
public:
    using BotBehaviours = game::BotBehaviours;

    static constexpr int DEFAULT_BOT_ID = 900; ///< a bot's player id is its network view id plus this

    /// Weights of the behaviours; matchmaking sets them.
    static inline engine::PerApp<std::map<BotBehaviours, int>> botTypePriorities;

    bool drawBotPaths = false;

    static constexpr bool IsBotId(int playerId) { return playerId >= DEFAULT_BOT_ID; }
    /// Whether this client drives that bot.
    static bool IsPlayerBot(int playerId);
    static int NextBotId();
    static bool DrawBotPaths() { return HasInstance() && Instance()->drawBotPaths; }
    static BotBehaviours SelectRandomBotType();

    // --- Each bot has one of nine layers for itself, so that casts can leave it out
    static int BotsCommonMask();
    static int GetBotsLayerMaskForTeam(int teamId);
    /// 0, with an error line, when all are taken.
    static int GetNewBotLayer();

    // --- Where the teams stand, as the master sees them: his own are the friends
    static engine::Vector3 EnemiesEpicenter();
    static engine::Vector3 FriendsEpicenter();

    void RegisterBotAI(BotAI* ai);
    static void BotUnsubscribes(BotAI* botAI);
    /// Takes the announcement of a bot that goes out of the room's cache. Does nothing but on the master in a room.
    static void WithdrawAnnouncement(int botViewId);

    // --- On the master only
    /// Both end when the bot has joined the battle, so that the next one finds the teams as they are.
    engine::Task<> CreateBotForCurrentProject();
    engine::Task<> CreateBot(BotBehaviours botBehaviour, bool randomEquipment);
    void RemoveBot(int botPlayerId);
    /// With the delay its place stays free until the next vehicle has joined.
    void RemoveBot(VehicleController* bot, bool withGenerationDelay);
    void RemoveUnnecessaryBots(int count);
    /// Adds bots up to their least number at once, or removes those that are too many.
    void CheckIfBotsRequired(bool waitBeforeBotCreating);
    /// From now on lets one more bot enter every few seconds while there is room.
    void BotEnterRoutine();
    void RefreshBotCounter();
    /// A removed vehicle stays in all lists until the end of the frame. That of a master who has gone is not even
    /// removed when the next one takes over.
    static bool Stays(const engine::Ref<VehicleController>& vehicle);

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(BotDispatcher, (engine::Component), (drawBotPaths), (), ())

private:
    void Listen(bool isListening);
    void OnMainTankAppeared();
    void AfterLocalizationLoaded();
    void OnIamMaster(EventId id, const EventInfo* info);
    void OnNewPlayerConnected();
    void OnNewVehConnected(EventId id, const EventInfo* info);
    void OnVehLeftTheGame(EventId id, const EventInfo* info);
    void OnRoomBusyListTrimmed() { CheckIfBotsRequired(false); }
    void OnBotKilled(EventId id, const EventInfo* info);
    void OnReconnect();

    void StartFilling();
    engine::Task<> Fill(bool waitBeforeBotCreating);
    engine::Task<> LetBotsEnter();
    int CountFreePlaces() const;
    bool IsPlaceKept();
    /// Unlike the room's `BOT_COUNT`, without those that an earlier master has announced and that have not yet joined.
    int CountBots() const { return static_cast<int>(allBots.size() + arriving.size()); }
    VehicleController* FindMostDispensableBot() const;
    void UnregisterBot(int playerId);
    engine::Routine RespawnBot(int playerId);
    engine::Routine RespawnAllCauseMaster();
    void WatchTeams();
    engine::Routine FindTeamsEpicenters();

    void LoadTankInfo();
    void GenerateBotsBehavioursForTeam();
    BotBehaviours ChooseBehaviour();
    std::shared_ptr<VehicleInfo> ChooseVehicle();
    std::shared_ptr<VehicleInfo> GetVehicleInfoForClipMaker() const;
    BotName ChooseName();
    /// Draws a bot and announces it. False when no team has a place for it.
    bool Compose(int botViewId, const VehicleInfo& info, BotBehaviours botBehaviour, bool randomEquipment);
    void Announce(int botViewId, const VehicleInfo& vehicle, const TankData& data, BotBehaviours behaviour) const;
    static int GetAveragePlayerLevel();

    std::map<int, std::vector<std::shared_ptr<VehicleInfo>>> vehicleInfos; ///< those that bots use, by group
    engine::OrderedMap<int, engine::Ref<BotAI>> botDict;                   ///< those that this client drives
    engine::OrderedMap<int, engine::Ref<VehicleController>> allBots;       ///< by player id, in the order of joining
    std::vector<BotBehaviours> forTeamList;              ///< both teams get the same characters, in this order
    std::array<std::vector<BotBehaviours>, 2> botsStack; ///< by team: those of removed bots, which are used first
    BotNames tutorialBotNames;
    std::vector<int> arriving; ///< player ids of bots that are announced and have not yet joined
    engine::TaskHandle<> filling;
    engine::RoutineHandle findingEpicenters;
    bool botGenerationDelayed = false;
    bool needSpawnFatBot = true;
    engine::Vector3 enemiesEpicenter{};
    engine::Vector3 friendsEpicenter{};
};

} // namespace game
