#pragma once
#include <deque>
#include <memory>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "engine/value/Value.h"
#include "game/battle/bots/BotNames.h"
#include "game/data/BonusType.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/net/server/BattleOptions.h"
#include "game/net/server/ControllerTracking.h"
#include "game/net/server/HttpRequest.h"

namespace game {

class EventInfo;
class VehicleUpgrades;
enum class EventId : int;

/// Keeps the books of a battle with the game's server: its start, the events in batches, its end with the rewards.
/// Below 1 a battle id means that there is no battle.
class BattleServer : public engine::Component {
public:
    /// On the server client's object, for the whole run.
    static BattleServer& Instance();
    /// From the end call until its outcome: changes of scene wait for it.
    static bool IsWaitingForBattleEnd();

    void PrepareToBattle();
    /// The server has accepted a start, and the battle has not ended; only then does `EndBattle` call back.
    bool IsBattleOpen() const { return battleId >= 1 && !isEndQueued; }
    /// The server has not answered the battle's end yet, also when nobody waits for it any more.
    bool IsResultOwed() const { return isEndQueued; }
    /// The battle whose end an earlier run of the game has not got through to the server; 0 when there is none. Told at
    /// the start, it keeps that battle's books open.
    static int OwedByLastRun();
    /// Sends that end on. Not before the profile is here, for the answer changes it.
    void GoOnWithLastRun();

    /// What the server is told of the room and the player when a battle starts.
    struct Start {
        std::shared_ptr<VehicleUpgrades> vehicle;
        VehicleInfo::Parameters parameters;
        std::string weaponType;
        engine::OrderedMap<int, int> consumables; ///< taken along, by id
        bool isCreateRoom = false;
        bool roomWasFulled = false;
    };
    /// Waits for the answer to the last battle's end, for the server closes that one's books at the next start.
    void StartBattle(const Start& start, engine::Callback<bool> result);
    /// For who goes home before he had a vehicle: the server takes the battle back, and his fuel is there again.
    void TakeBackStart();

    void StartTimer(int secondsFromStart);
    void Kill(int victimId, int experience);
    void Death(int killerId);
    void UseConsumable(int consumableId);
    void BuyRespawnBonus(BonusType type, int gold);
    void BuyGameProlongation(int gold);
    void BuyHastenRespawn();
    /// Reported beside the pick-up, for that alone pays nothing: he may lose it again, with his life or his line.
    void WinGoldRush(int stake);
    void EndBattle(const std::string& disconnectCause, engine::Callback<bool> finished);

    Http::BattleOptions options;
    Http::BattleResult result;
    BotNames botNames; ///< for the current battle

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    static constexpr double SEND_INTERVAL = 20; ///< seconds
    static constexpr double END_INTERVAL = 5;   ///< while the end is awaited
    static constexpr double RETRY_INTERVAL = 2;
    static constexpr int RETRIES = 3; ///< while the end is awaited
    static constexpr double LONGEST_WAIT_FOR_END = 12;

    engine::Value::Table DescribeStart(const Start& start) const;
    static engine::Value::Table CollectStats();
    void Queue(const char* path, engine::Value::Table data);
    void SendBatch();
    /// Of the events before `nextEvent`.
    void OnBatchSent(const Http::Response& reply, int nextEvent, bool hasEnd);
    void OnBatchFailed(const Http::Response& reply);
    void OnItemTaken(EventId id, const EventInfo* info);
    void AwaitEnd(engine::Callback<bool> finished);
    void FinishBattle(bool succeeded);
    void GiveUpWaiting();
    void KeepEnd() const;
    /// With all its events; later answers to its batches do not count.
    void ForgetBattle();

    std::shared_ptr<Http::Request> startRequest;
    int battleId = -1;
    int eventsCounter = 0;
    bool isBattleBegin = false;
    std::deque<std::string> events; ///< those without an answer, as they are sent, oldest first
    int openBatches = 0;
    bool isEndQueued = false;  ///< until it is answered, also when nobody waits any more; kept on the device
    int battleNumber = 0;      ///< tells answers to an earlier battle's batch
    double untilNextBatch = 0; ///< seconds
    int retriesLeft = RETRIES;
    bool isWaitingForEnd = false;
    double endWaitedFor = 0; ///< seconds
    bool isEndMeant = false; ///< the battle ended regularly or at the player's wish
    engine::Callback<bool> endFinished;
    ControllerTracking tracking;
};

} // namespace game
