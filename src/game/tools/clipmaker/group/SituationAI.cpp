/*
 * Holds what one side knows about the bases, either from a ready list of enemy bases or by
 * splitting a map of all teams' bases.
 */
#include "game/tools/clipmaker/group/SituationAI.h"

#include "engine/core/Log.h"

namespace game::BotGroupAI {

using namespace engine;

SituationAI::SituationAI(int teamIDArg, Bases basesEnemyArg, const Vector3& baseFriendsArg)
    : teamID(teamIDArg), basesEnemy(std::move(basesEnemyArg)) {
    if (basesEnemy) {
        baseFriends = baseFriendsArg;
    } else {
        Log::Error("Отсутствуют базы врага");
    }
}

SituationAI::SituationAI(int teamIDArg, const std::map<int, Vector3>& basesArg)
    : teamID(teamIDArg), basesEnemy(std::make_shared<std::vector<Vector3>>()) {
    for (const auto& [team, position] : basesArg) {
        // For team 2 and a map with teams 1, 2 and 3, base 2 becomes baseFriends, and 1 and 3 go
        // to the enemy list in that order. Without an entry for the team, baseFriends stays zero.
        if (team == teamID) {
            baseFriends = position;
        } else {
            basesEnemy->push_back(position);
        }
    }
}

std::unique_ptr<SituationAI> SituationAI::Clone() const {
    return std::make_unique<SituationAI>(teamID, basesEnemy, baseFriends);
}

std::string SituationAI::ToString() const {
    const auto line = [](const Vector3& v) { return fmt::format("({:.1f}, {:.1f}, {:.1f})\n", v.x, v.y, v.z); };
    std::string text = fmt::format("TeamID: {};\nFriendBase: {}BasesEnemy: \n", teamID, line(baseFriends));
    if (!basesEnemy) return text;
    for (const Vector3& base : *basesEnemy) text += line(base);
    return text;
}

} // namespace game::BotGroupAI
