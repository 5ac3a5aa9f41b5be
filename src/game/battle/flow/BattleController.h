#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/core/Layers.h"
#include "engine/core/PerApp.h"
#include "engine/rooms/RoomCallbacks.h"
#include "game/battle/net/BattleEvents.h"
#include "game/core/scene/Singleton.h"
#include "game/data/BonusType.h"
#include "game/data/GameMode.h"

namespace engine {
class AudioClip;
class NetworkView;
struct MessageInfo;
struct RayHit;
} // namespace engine

namespace game {

class EventInfo;
class FPSCalculatorBase;
class IColliderMarker;
class PlayerStat;
class TankData;
class VehicleController;
enum class EventId : int;

/// The centre of a battle scene: who is in the battle, the scoreboard, the clock, what the room says, and the end.
/// Its static operations may be called without a battle; the tables are empty then.
class BattleController : public engine::Component,
                         public engine::RoomCallbacks,
                         public Singleton<BattleController, SecondCopy::IsIgnored> {
public:
    using BattleEvent = game::BattleEvent;
    ENUM_IN_CLASS(VehiclesSet, int, AllExcludeBots = 0, AllInDeathMatchOrYourTeamExcludeBots = 1)
    ENUM_IN_CLASS(EndBattleCause, int, Timeouted = 0, Manually = 1, Inactivity = 2, ApplicationPaused = 3,
                  AlreadyInBattle = 4, FinishedTutorial = 5, SkippingTutorial = 6)

    /// Bought after a death, for the next life.
    struct AfterRespawnBonus {
        BonusType type = BonusType::None; ///< `Reload` or `Attack`
        int price = 0;                    ///< gold
        double duration = 0;              ///< seconds
    };

    // --- Who is in the battle, by player id and in the order of arrival. Each vehicle enters itself when it spawns.
    using Vehicles = engine::OrderedMap<int, engine::Ref<VehicleController>>;
    using Scoreboard = engine::OrderedMap<int, std::shared_ptr<PlayerStat>>;
    static inline engine::PerApp<Vehicles> allVehicles;
    static inline engine::PerApp<engine::OrderedMap<int, std::shared_ptr<TankData>>> vehicleData;
    static Scoreboard& GameStat() { return *gameStat; }
    static VehicleController* FindVehicle(int playerId); ///< null when it is not, or no longer, in the battle
    static std::vector<int> GetVehiclesIdList(VehiclesSet set);
    static void ForgetPlayerData(int playerId);
    static constexpr bool CheckPlayersCount() { return true; } ///< whether there are enough for scores and bonuses

    // --- The local player
    /// Consumables that he has brought along: amounts by id.
    static inline engine::PerApp<engine::OrderedMap<int, int>> battleInventory;
    static VehicleController* MyVehicle();
    static int MyPlayerId();     ///< -1 until his vehicle has appeared
    static int MyPlayerTeamId(); ///< 0 until then
    static bool PlayerInBattle();
    static double MyCreationTime(); ///< network time at which his vehicle appeared
    static int LastOffender();      ///< who killed him last (BattleController.Revenge.cpp)
    static void SetMainVehicle(VehicleController& vehicle);
    static void RememberBonus(BonusType type, int price);

    // --- The battle
    static GameMode BattleMode();
    static bool IsTeamMode() { return BattleMode() == GameMode::Team; }
    static bool IsBattleFinished(); ///< also without a battle
    static bool BattleIsOver() { return !HasInstance(); }
    static bool BattleAccomplished() { return *battleAccomplished; } ///< the player stayed to the end of the last one
    static engine::Asset<engine::AudioClip> BonusGetSound();
    bool IsReady() const { return isReady; } ///< the vehicles' templates are loaded
    bool NormalDisconnect() const { return normalDisconnect; }
    engine::NetworkView* NetworkView() const { return networkView.Get(); }
    IColliderMarker& GetColliderMarker() const { return *colliderMarker; }
    /// The button of the scoreboard.
    void ShowStatTable();
    // For developers: into the log.
    static void ShowRoomInfo();
    static void ShowRoomCountryInfo();

    // --- Layers
    static std::uint32_t HitMask();           ///< all that a shot may hit
    static std::uint32_t CommonVehicleMask(); ///< of all vehicles, bots too
    static constexpr std::uint32_t TerrainLayerMask() { return engine::Layers::Bit(engine::Layers::Terrain); }
    static constexpr std::uint32_t ObstacleMask() {
        return engine::Layers::Bit(engine::Layers::Default) | TerrainLayerMask();
    }
    static constexpr int ParallelWorldLayer() { return engine::Layers::ParallelWorld; }
    static constexpr int PlayerLayer() { return engine::Layers::Player; }
    static constexpr int EnemyLayer() { return engine::Layers::Enemy; }
    /// False for the critical zone of a vehicle whose own layer is not in the mask.
    static bool CheckHit(std::uint32_t hitMask, const engine::RayHit& hit);

    // --- Between two lives (BattleController.Respawn.cpp)
    static int SecondsUntilRespawn(); ///< after a death, of players and bots
    static bool IsEarlyRespawnFree(); ///< for VIPs and beginners
    /// The caller ends the countdown. False when the player can't pay it.
    static bool BuyEarlyRespawn();

    // --- The clock, in seconds (BattleController.Clock.cpp)
    static constexpr double TIME_IN_SECONDS_TO_SEND_FPS_AND_CONNECTION_STAT = 180;
    static int TimeRemaining();
    static float TimeInBattleEngine();
    static float TimeInBattleNetwork();

    // --- More time (BattleController.Prolongation.cpp)
    static int CurrentProlongPrice(); ///< gold
    /// The caller takes the gold and books the purchase with the server.
    static void ProlongGameForMoney();
    static void ProlongGameForFree(float seconds);

    // --- The end (BattleController.End.cpp)
    /// Takes the player out of the room and shows him the final scoreboard.
    static void EndBattle(EndBattleCause cause);
    static void ExitToHangar(bool normalExit);
    static void ExitToHangarAfterDisconnect();

    // --- What the room says (BattleController.Room.cpp)
    /// Applies a player's or bot's properties to his vehicle; nothing while it is not in the battle.
    static void OnPlayerPropertiesChanged(int playerId, const engine::Value::Table& properties);
    void OnNetworkEvent(std::uint8_t code, const engine::Value& content, const engine::MessageInfo& message);
    void OnNetworkJoinedRoom() override;
    void OnNetworkCustomRoomPropertiesChanged(const engine::Value::Table& changes) override;
    void OnNetworkPlayerPropertiesChanged(const engine::NetworkPlayer& player,
                                          const engine::Value::Table& changes) override;

    // --- Spawning (BattleController.Spawn.cpp)
    /// A remote call: every client makes a player's vehicle from it.
    void VehicleSpawn(const std::string& templateName, const glm::vec3& position, const glm::quat& rotation, int viewId,
                      const TankData& data, int superWeaponId, int vehicleId);
    /// A mine, shield, turret or super weapon; it appears as soon as the own vehicle and its owner are there.
    void BattleItemSpawn(const std::string& templateName, const glm::vec3& position, const glm::quat& rotation,
                         int viewId, const engine::Value::List& payload);

    // --- Kills (BattleController.Kills.cpp)
    void OnVehicleKilled(int victimId, int attackerId);
    /// For products in which nobody is credited with a kill.
    void OnVehicleKilledZEL(int victimId);

    engine::Asset<engine::AudioClip> bonusGetSound;
    engine::Ref<FPSCalculatorBase> fpsCalculator;

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnAppPaused(bool paused) override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(BattleController, (engine::Component), (bonusGetSound, fpsCalculator, ShowStatTable), (), ())

private:
    /// What all clients are told of a new object.
    struct Announcement {
        std::string templateName;
        glm::vec3 position;
        glm::quat rotation;
        int viewId = 0;
        engine::Value::List payload;
        bool isReplay = false;
    };

    void Listen(bool isListening);
    void OnMainTankAppeared();
    void OnTankConnected();
    void OnBackPressed();
    static void RefreshStatTable();

    void SetDuration();
    void StartClock();
    void AdvanceClock();
    double DeltaTimeNetwork();
    void OfferProlongation();
    bool CanPayProlongation() const;
    void OnGoldAcquired();
    void ReportFrameRate();

    void OnBotSpawn(int viewId, const engine::Value& data);
    engine::Routine AddBattleTutorialComponent();
    engine::Task<> LoadAllVehicles();
    VehicleController* MakeVehicle(const Announcement& announced, const std::string& name);
    engine::Task<> VehicleSpawnAsync(Announcement announced);
    engine::Task<> BotSpawnAsync(Announcement announced, std::string name);
    engine::Routine BattleItemSpawnRoutine(Announcement announced);
    void OnTankLeftTheGame(EventId id, const EventInfo* info);
    void BeforeReconnecting();

    void OnTankKilled(EventId id, const EventInfo* info);
    void OnHelicopterKilled(EventId id, const EventInfo* info);
    void OnMySideVictim(VehicleController& victim, const VehicleController* attacker);
    void OnMySideAttacker(VehicleController& victim, VehicleController& attacker);
    void RememberOffender(int attackerId);
    void TakeRevenge(int victimId);

    void AfterCountdown();
    void OnDeathAnimationDone();
    void OnVehicleRespawned(EventId id, const EventInfo* info);
    void ApplyAfterRespawnBonus();
    void KeepRunningBonuses();
    void OnVehicleEffectRequest(EventId id, const EventInfo* info);
    void OnVehicleEffectChanges(EventId id, const EventInfo* info);
    void OnShellEffect(EventId id, const EventInfo* info);
    void OnItemTaken(EventId id, const EventInfo* info);
    void CheckMyEffects();

    void DisconnectAndShow_Continue(); // NOLINT(readability-identifier-naming)
    void CheckIfBattleAccomplished();
    void OnTroubleDisconnect();

    static inline engine::PerApp<Scoreboard> gameStat;
    static inline engine::PerApp<bool> battleAccomplished{false};

    std::map<std::string, engine::Template<VehicleController>> vehicleTemplates; ///< by name
    engine::Ref<engine::NetworkView> networkView;
    std::shared_ptr<IColliderMarker> colliderMarker;
    GameMode battleMode = GameMode::Unknown;
    bool isReady = false;

    engine::Ref<VehicleController> myVehicle;
    int myPlayerId = -1;
    int myPlayerTeamId = 0;
    int lastOffender = 0;
    double myCreationTime = -1;
    bool playerInBattle = false;
    std::vector<AfterRespawnBonus> afterRespawnBonuses;
    std::vector<AfterRespawnBonus> runningBonuses; ///< those of this life
    double runningSince = 0;

    bool roomWasFulled = false; ///< the clock runs
    double battleDuration = 0;
    double timeInBattleEngine = 0;
    double timeInBattleNetwork = 0; ///< this one ends the battle
    double previousNetworkTime = -1;
    double battleAccomplishedTime = 0; ///< network time
    int currentProlongPrice = 0;
    bool mayShowCriticalTime = true; ///< the prolongation may still be offered
    bool isBattleStatCalsOn = true;  ///< the report on frame rate and connection is still due

    bool isBattleFinished = false;
    bool normalDisconnect = false; ///< the player is leaving in good order
    bool isLeaving = false;
};

} // namespace game
