#pragma once
#include <optional>
#include <string>

#include "engine/value/Enum.h"
#include "engine/value/Value.h"

namespace game::Brimvale::Scores::Animation {

ENUM(Animation, int, ChangePlace = 0, TransitionNumbers = 1)

/// Where the player stood on a board.
struct LeaderboardItem {
    int place = 0;
    int score = 0;
    int clan = 0; ///< the player's at that time; 0 without one

    std::string ToString() const;
};

/// A climb on one board.
struct LeaderboardDelta {
    std::string time; ///< empty on the friends board
    std::string area;
    LeaderboardItem oldLeaderboardItem;
    LeaderboardItem newLeaderboardItem;
    std::optional<Animation> animation{}; ///< once it is chosen to be shown

    int PlaceDelta() const { return oldLeaderboardItem.place - newLeaderboardItem.place; }
    int ScoreDelta() const { return newLeaderboardItem.score - oldLeaderboardItem.score; }
    /// Those of its board.
    const engine::Value::List& Rows(const engine::Value& scoresData, const engine::Value::List& friendsRows) const;
    std::string ToString() const;
};

} // namespace game::Brimvale::Scores::Animation
