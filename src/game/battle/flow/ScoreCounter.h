#pragma once
#include <memory>

#include "engine/core/Component.h"
#include "engine/core/PerApp.h"

namespace game {

class PlayerStat;
class VehicleController;

/// Publishes deaths, kills and score. Only a vehicle's owner writes its counters; the scoreboard follows the published
/// values, on the owner too.
///
/// A player's battle begins with him: the teams' scores and the final places count what has been done since his vehicle
/// first appeared, also when a lost line leads him into another room.
class ScoreCounter : public engine::Component {
public:
    static void DeathInto(VehicleController& vehicle, int amount);
    static void KillInto(VehicleController& vehicle, int amount);
    static void ScoreInto(VehicleController& attacker, int amount);
    static void DeathFreeForAll(VehicleController& vehicle, int amount);
    static void KillFreeForAll(VehicleController& vehicle, int amount);
    static void ScoreFreeForAll(VehicleController& vehicle, int amount);

    static int FriendTeamScore() { return *friendTeamScore; }
    static int EnemyTeamScore() { return *enemyTeamScore; }
    static void RecalcTeamScore(int teamId, int change);
    /// Takes what is new in the row of a vehicle; nothing while the own one is not there.
    static void Count(const VehicleController& vehicle);
    static void CountAll();
    /// In another room everybody is met anew. What was done in the last one stays.
    static void ForgetRoom();
    /// The same row with what its player has done in the own time.
    static std::shared_ptr<PlayerStat> OfMyTime(const PlayerStat& row);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ScoreCounter, (engine::Component), (), (), ())

private:
    static inline engine::PerApp<int> friendTeamScore{0};
    static inline engine::PerApp<int> enemyTeamScore{0};
};

} // namespace game
