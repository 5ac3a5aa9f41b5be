/*
 * Finds the list of rows that a climb belongs to and renders the climb and its two standings as
 * text.
 */
#include "game/community/scores/animation/LeaderboardDelta.h"

#include "game/community/scores/ScoresController.h"

namespace game::Brimvale::Scores::Animation {

using engine::Value;

std::string LeaderboardItem::ToString() const {
    return fmt::format("[LeaderboardItem: place = {}, score = {}]", place, score);
}

const Value::List& LeaderboardDelta::Rows(const Value& scoresData, const Value::List& friendsRows) const {
    // The friends board is not looked up in scoresData; its rows come in separately and are
    // returned by reference, so friendsRows must outlive the result.
    return area == ScoresController::FRIENDS ? friendsRows : scoresData[time][area]["leaderBoard"].AsList();
}

std::string LeaderboardDelta::ToString() const {
    // Both deltas are positive for a gain: from place 12 to 9 gives 3, and from score 100 to 130
    // gives 30.
    return fmt::format(
        "[LeaderboardDelta: time = {}, area = {}, oldLeaderboardItem = {}, newLeaderboardItem = {}, PlaceDelta = {}, "
        "ScoreDelta = {}, animation = {}]",
        time, area, oldLeaderboardItem.ToString(), newLeaderboardItem.ToString(), PlaceDelta(), ScoreDelta(),
        animation ? engine::NameOf(*animation) : "");
}

} // namespace game::Brimvale::Scores::Animation
