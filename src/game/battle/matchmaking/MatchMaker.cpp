#include "game/battle/matchmaking/MatchMaker.h"

#include "engine/core/Log.h"
#include "engine/text/Case.h"
#include "game/core/collections/CollectionExtensions.h"

namespace game {

using namespace engine;

using CollectionExtensions::ExtractOrDefault;

MatchmakerRule::MatchmakerRule(const engine::Value::Table& dictionary) {
    struct Group {
        int delta;
        int& chance;
        std::string key;
    };
    const Group groups[] = {{-2, beforeLastChance, "beforeLastRoomChance"},
                            {-1, lastChance, "lastRoomChance"},
                            {0, normalChance, "normalRoomChance"},
                            {1, nextChance, "nextRoomChance"},
                            {2, afterNextChance, "afterNextRoomChance"}};
    battlesLimit = ExtractOrDefault<int>(dictionary, "battlesLimit");
    for (const auto& [delta, chance, key] : groups) {
        chance = ExtractOrDefault<int>(dictionary, key);
        for (const BotBehaviours behaviour : {BotBehaviours::Target, BotBehaviours::Fighter, BotBehaviours::Agressor}) {
            // "fighterBotNextRoomChance"
            const std::string botKey =
                engine::Lower(NameOf(behaviour)) + "Bot" + engine::Upper(key.substr(0, 1)) + key.substr(1);
            botTypeChances[delta][behaviour] = ExtractOrDefault<int>(dictionary, botKey);
        }
    }
}

void MatchMaker::SetMatchmakerRules(const engine::Value& list) {
    if (!list.IsList()) {
        engine::Log::Error("No matchmaker rules loaded!");
        return;
    }
    matchmakerRules->clear();
    for (const engine::Value& rule : list.AsList()) matchmakerRules->emplace_back(rule.AsTable());
}

} // namespace game
