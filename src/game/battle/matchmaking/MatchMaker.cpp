#include "game/battle/matchmaking/MatchMaker.h"

#include "engine/core/Log.h"
#include "engine/text/Case.h"
#include "game/core/collections/CollectionExtensions.h"

namespace game {

using namespace engine;

void MatchMaker::SetMatchmakerRules(const engine::Value& list) {
    if (!list.IsList()) {
        engine::Log::Error("No matchmaker rules loaded!");
        return;
    }
    matchmakerRules->clear();
    for (const engine::Value& rule : list.AsList())
        matchmakerRules->push_back(MatchmakerRule::FromDictionary(rule.AsTable()));
}

} // namespace game
