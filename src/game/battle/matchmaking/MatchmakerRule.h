#pragma once
#include <map>
#include <string>

#include "engine/value/Value.h"
#include "game/data/BotBehaviours.h"

namespace game {

/// How a player with some experience of his vehicle is spread over the rooms: weights by the difference between the
/// room's group and the vehicle's own.
struct MatchmakerRule {
    static MatchmakerRule FromDictionary(const engine::Value::Table& dictionary);
    std::string ToString() const;

    int battlesLimit = 0; ///< battles with the vehicle up to which it holds
    int beforeLastChance = 0;
    int lastChance = 0;
    int normalChance = 0;
    int nextChance = 0;
    int afterNextChance = 0;
    std::map<int, std::map<BotBehaviours, int>> botTypeChances; ///< by group difference, -2 to 2
};

} // namespace game
