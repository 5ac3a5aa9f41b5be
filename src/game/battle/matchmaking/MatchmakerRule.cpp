/*
 * Builds a matchmaking rule from one table of the server's options, and can print its limit and
 * room chances as text. A single loop over the five group differences reads each room chance, then
 * derives from the same key the names under which the chances of three kinds of bot are stored.
 */
#include "game/battle/matchmaking/MatchmakerRule.h"

#include "engine/text/Case.h"
#include "game/core/collections/CollectionExtensions.h"

namespace game {

using namespace engine;

using CollectionExtensions::ExtractOrDefault;

MatchmakerRule MatchmakerRule::FromDictionary(const Value::Table& dictionary) {
    MatchmakerRule rule;
    struct Group {
        int delta;
        int& chance;
        std::string key;
    };
    // The chance members are references into rule, so assigning to them in the loop fills its
    // fields.
    const Group groups[] = {{-2, rule.beforeLastChance, "beforeLastRoomChance"},
                            {-1, rule.lastChance, "lastRoomChance"},
                            {0, rule.normalChance, "normalRoomChance"},
                            {1, rule.nextChance, "nextRoomChance"},
                            {2, rule.afterNextChance, "afterNextRoomChance"}};
    rule.battlesLimit = ExtractOrDefault<int>(dictionary, "battlesLimit");
    for (const auto& [delta, chance, key] : groups) {
        chance = ExtractOrDefault<int>(dictionary, key);
        for (const BotBehaviours behaviour : {BotBehaviours::Target, BotBehaviours::Fighter, BotBehaviours::Agressor}) {
            // "fighterBotNextRoomChance"
            const std::string botKey = Lower(NameOf(behaviour)) + "Bot" + Upper(key.substr(0, 1)) + key.substr(1);
            // Each difference gets an entry here, which UseBotChances relies on when it calls
            // at().
            rule.botTypeChances[delta][behaviour] = ExtractOrDefault<int>(dictionary, botKey);
        }
    }
    return rule;
}

std::string MatchmakerRule::ToString() const {
    return fmt::format("battlesLimit={}, beforeLast={}, last={}, normal={}, next={}, afterNext={}", battlesLimit,
                       beforeLastChance, lastChance, normalChance, nextChance, afterNextChance);
}

} // namespace game
