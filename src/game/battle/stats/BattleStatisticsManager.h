#pragma once
#include <optional>
#include <string>

#include "engine/core/Component.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/core/scene/Singleton.h"

namespace game {

class EventInfo;
enum class EventId : int;

/// Counts what the player does in a battle, and keeps the totals of his whole life. Both tables outlive the battle's
/// scene: the hangar folds the one into the other.
class BattleStatisticsManager : public engine::Component,
                                public Singleton<BattleStatisticsManager, SecondCopy::IsIgnored> {
public:
    using Counters = engine::OrderedMap<std::string, int>;
    /// Begins with every counter of a battle at 0.
    struct BattleCounters : Counters {
        BattleCounters();
    };
    /// Begins with every counter of a life at 0, in the order in which they are stored.
    struct LifetimeCounters : Counters {
        LifetimeCounters();
    };

    /// The counter that is 1 when the battle ended by a loss of the realtime connection.
    static constexpr const char* NETWORK_DISCONNECT = "NetworkDisconnect";

    // --- The current battle
    static inline engine::PerApp<BattleCounters> BattleStats;
    /// The room was full at some time of this battle.
    static inline engine::PerApp<bool> isRoomFull{false};
    /// All to 0, before a battle.
    static void ResetBattleStats();
    /// What is read off the own vehicle when the battle is left or its line is lost: time, score, mileage, accuracies
    /// and the own id. Without a vehicle all stays as it is.
    static void SetOtherBattleStats();

    /// Everybody who took part, by team and place; none until the battle has run to its end.
    std::optional<PlayerStatList> AllVehiclesStatsSorted;
    /// Players whose battle ended before the own one; some may have come back since.
    PlayerStats OutOfTimeVehicles;

    // --- The player's whole life, which travels with the profile
    /// A stored table may lack keys: read it by `OverallStat`.
    static inline engine::PerApp<LifetimeCounters> OverallBattleStats;
    /// 0 for a missing key.
    static int OverallStat(std::string_view key);
    /// Battles that ended regularly.
    static int BattlesCount() { return OverallStat("BattlesCount"); }
    /// As the player reads it; "no data" with a warning for a missing key.
    static std::string GetOverallBattleStatStringSafely(const std::string& key);
    /// Folds the battle into the lifetime table. Once for each battle.
    static void CalcOverallBattleStatistics();
    /// Percent, halves to even; 0 without a shot.
    static int CalcOverallAccuracy(int shoots, int hits);
    /// Replaces the table by the stored JSON object; anything else leaves it as it is. False when a member is no 32-bit
    /// number, which leaves it too.
    static bool SetOverallBattleStatsDictionary(const std::string& json);

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(BattleStatisticsManager, (engine::Component), (), (), ())

private:
    /// The endings of the counters that have an accuracy.
    static constexpr const char* AIMED_WEAPONS[] = {"", "_SACLOS", "_ATGW", "_AGS", "_MachineGun"};

    /// Wraps around; nothing without a key.
    static void Add(Counters& counters, const char* key, int amount);

    void CountShot(EventId, const EventInfo* info);
    void CountGivenDamage(EventId, const EventInfo* info);
    void CountAoeDamage(EventId, const EventInfo* info);
    void CountTakenDamage(EventId, const EventInfo* info);
    void CountKillsInARow(EventId, const EventInfo* info);
    void CountItem(EventId, const EventInfo* info);
    void CountMoney(EventId id, const EventInfo* info);
    void CountDrone();
    void OnMainTankAppeared();
    void OnTankJoinedBattle();
    void OnLeftRoom() { SetOtherBattleStats(); } ///< his last shots may have hit after his time was up
    void OnTankOutOfTime(EventId, const EventInfo* info);
    void OnBattleBrokenOff(EventId id, const EventInfo*);
    /// Makes the final list and the own place. False when the battle has not run to its end.
    bool CompleteBattle();

    int killsInARow = 0;
};

} // namespace game
