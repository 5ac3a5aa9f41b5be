// Which robots meet, by the chances in options.json, "MatchmakerSettings": today only those of one tier. And up to
// which level beginners are among themselves.
#include "game/battle/matchmaking/MatchMaker.h"

#include "engine/core/Log.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/core/MiscTools.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"

namespace game {

using namespace engine;

namespace {

void UseBotChances(const MatchmakerRule& rule, int delta) {
    // FromDictionary fills each difference from -2 to 2, so after the clamp at() finds its entry;
    // without it a distant level would throw.
    delta = std::clamp(delta, MatchMaker::BEFORE_PREVIOUS_GROUP_DELTA, MatchMaker::AFTER_NEXT_GROUP_DELTA);
    *BotDispatcher::botTypePriorities = rule.botTypeChances.at(delta);
}

} // namespace

void MatchMaker::SetMatchmakerRules(const Value& list) {
    if (!list.IsList()) return Log::Error("No matchmaker rules loaded!");
    matchmakerRules->clear();
    // The order of the list is kept and matters: SelectMatchmakerRule takes the first rule that
    // fits.
    for (const Value& rule : list.AsList()) matchmakerRules->push_back(MatchmakerRule::FromDictionary(rule.AsTable()));
}

int MatchMaker::GetMatchmakingGroup(int vehicleGroup) {
    // Beginners return below without a draw, so their bots come from the first rule; for others
    // the draw replaces this.
    if (!matchmakerRules->empty()) UseBotChances(matchmakerRules->front(), BEFORE_PREVIOUS_GROUP_DELTA);
    if (vehicleGroup == SANDBOX_VEHICLE_GROUP && ProfileInfo::Level() <= *GameData::playerSandboxLevel) {
        return SANDBOX_MATCHMAKING_GROUP;
    }
    if (matchmakerRules->empty()) return vehicleGroup;

    const MatchmakerRule& rule = SelectMatchmakerRule();
    int highestGroup = 0;
    for (const auto& [id, vehicle] : *GameData::vehicleInfos)
        highestGroup = std::max(highestGroup, vehicle->vehicleGroup);
    std::vector<int> weights;
    // Index 0 stands for level 1. For a vehicle of group 1 the two lower differences would mean
    // levels -1 and 0, which are not offered, so their weights drop out.
    for (int level = 1; level <= highestGroup + AFTER_NEXT_GROUP_DELTA; ++level) {
        weights.push_back(CalcGroupPriority(rule, vehicleGroup, level));
    }
    const int level = MiscTools::GetRandomIndex(weights) + 1;
    // With vehicle group 3 and level 5 the room was weighted by afterNextChance, for 2, while the
    // bots come from the entry for -2.
    UseBotChances(rule, vehicleGroup - level); // the other way round than the rooms' weights
    return level;
}

const MatchmakerRule& MatchMaker::SelectMatchmakerRule() {
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    const int battles = upgrades ? upgrades->battlesCount : 0;
    const auto rule =
        std::ranges::find_if(*matchmakerRules, [&](const auto& one) { return battles < one.battlesLimit; });
    // Limits of 10 and 50 send 9 battles to the first rule, 10 to the second, and 50 or more to
    // the last one as well. The copy in currentRule keeps the returned reference valid until the
    // next draw.
    return (*currentRule).emplace(rule == matchmakerRules->end() ? matchmakerRules->back() : *rule);
}

int MatchMaker::CalcGroupPriority(const MatchmakerRule& rule, int vehicleGroup, int level) {
    switch (level - vehicleGroup) {
        case BEFORE_PREVIOUS_GROUP_DELTA: return rule.beforeLastChance;
        case PREVIOUS_GROUP_DELTA: return rule.lastChance;
        case CURRENT_GROUP_DELTA: return rule.normalChance;
        case NEXT_GROUP_DELTA: return rule.nextChance;
        case AFTER_NEXT_GROUP_DELTA: return rule.afterNextChance;
        default: return 0;
    }
}

} // namespace game
