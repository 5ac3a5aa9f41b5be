/*
 * Merges replies that arrive out of order, by remembering for each key the latest change and its
 * number. Changes are filtered against that memory and added to it; a whole profile discards what
 * it already covers and is overlaid with the rest. The memory belongs to one player at a time.
 */
#include "game/data/profile/NewestValues.h"

#include <map>

#include "engine/core/PerApp.h"

namespace game::NewestValues {

using namespace engine;

namespace {

struct Told {
    std::int64_t number = 0;
    Value value;
};

struct Known {
    int player = 0;
    // Changes up to this number are already part of that profile.
    std::int64_t profile = 0; ///< number of the last whole one
    // By key, what the changes after that profile have told.
    std::map<std::string, Told> since;
};

PerApp<Known> known;

std::int64_t NumberOf(const Value& values) { return values["ChangeNumber"].AsInt64(); }

} // namespace

Value OfChanges(const Value& changes) {
    const std::int64_t number = NumberOf(changes);
    if (number == 0) return changes; // an older server counts nothing
    Value::Table newest;
    for (const auto& [key, value] : changes.AsTable()) {
        Told& told = known->since[key];
        // Equal numbers are skipped too, so a repeated reply yields nothing. The lookup above may
        // leave an entry numbered 0, which the next `OfProfile` removes.
        if (number <= std::max(known->profile, told.number)) continue;
        told = {number, value};
        newest[key] = value;
    }
    return newest;
}

Value OfProfile(const Value& data, int playerId) {
    // Another player's changes must not be laid over this profile.
    if (std::exchange(known->player, playerId) != playerId) known->since.clear();
    known->profile = NumberOf(data);
    std::erase_if(known->since, [](const auto& told) { return told.second.number <= known->profile; });
    Value::Table newest = data.AsTable();
    // If Gold was told with number 9 and a profile numbered 8 arrives afterwards, the Gold of 9
    // wins. A profile numbered 9 would have dropped that entry above.
    for (const auto& [key, told] : known->since) newest[key] = told.value;
    return newest;
}

} // namespace game::NewestValues
