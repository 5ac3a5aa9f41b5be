#pragma once
#include <functional>
#include <string>
#include <vector>

#include "server/Call.h"
#include "server/boards/Standings.h"

namespace server {

/// A part of the world that has leaderboards of players.
struct Area {
    std::string key; ///< "world", "country", "region"
    std::string name;
};

/// The world, and the country and the region of the options' "location" where it names them. All players of a server
/// are where the server is, so they rank alike in each.
std::vector<Area> AreasOf(const ServerContent& content);

/// Takes the experience of the call's player from his account: all of it for the boards of all time, and `gained` for
/// those of the running week, his and his clan's.
void RecordExperience(Call& call, std::int64_t gained);
/// After its members have changed, or it has ended.
void RecountClan(Call& call, int clan);
/// What `choose` takes from the standings of players, once all banned ones that it meets are struck from them. A ban is
/// set in the database, so this is where the boards learn of it.
std::vector<Standings::Entry> WithoutBanned(Call& call, Standings& players,
                                            const std::function<std::vector<Standings::Entry>()>& choose);

/// By time span and area, as the game reads them: the first ten, and the player or his clan among their neighbours.
engine::Value::Table Leaderboards(Call& call);

} // namespace server
