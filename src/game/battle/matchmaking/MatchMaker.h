#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/core/PerApp.h"
#include "engine/value/Value.h"
#include "game/data/BotBehaviours.h"

namespace game {

/// How a player with some experience of his vehicle is spread over the rooms: weights by the difference between the
/// room's group and the vehicle's own.
struct MatchmakerRule {
    explicit MatchmakerRule(const engine::Value::Table& dictionary);

    int battlesLimit = 0; ///< battles with the vehicle up to which it holds
    int beforeLastChance = 0;
    int lastChance = 0;
    int normalChance = 0;
    int nextChance = 0;
    int afterNextChance = 0;
    std::map<int, std::map<BotBehaviours, int>> botTypeChances; ///< by group difference, -2 to 2
};

/// Chooses rooms. For now the settings that the server's options give it.
class MatchMaker {
public:
    static void SetMatchmakerRules(const engine::Value& list);
    static void SetSpecialCountries(std::set<std::string> countries) { *specialCountries = std::move(countries); }

    static inline engine::PerApp<std::vector<MatchmakerRule>> matchmakerRules;
    /// Lower-case codes of countries whose players form teams of their own.
    static inline engine::PerApp<std::set<std::string>> specialCountries;
};

} // namespace game
