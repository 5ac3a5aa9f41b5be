#pragma once
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"

namespace game {

class PlayerStat;
class VehicleController;

/// Publishes deaths, kills and score, and sums the teams' scores. Only a vehicle's owner writes its counters; the
/// scoreboard follows the published values, on the owner too.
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
    /// Starts the sums anew from the scoreboard: what arrived before the own vehicle could not be given to a side.
    static void SumTeamScores();
    /// His points stay with his team, until he comes back with them.
    static void KeepScoreOf(const PlayerStat& leaver);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ScoreCounter, (engine::Component), (), (), ())

private:
    static void Add(int teamId, int points);

    static inline engine::PerApp<int> friendTeamScore{0};
    static inline engine::PerApp<int> enemyTeamScore{0};
};

} // namespace game
