#pragma once
#include <memory>
#include <string>

#include "engine/value/OrderedMap.h"
#include "game/battle/net/PropertyKeys.h"

namespace game {

/// One player's line of the scoreboard. His vehicle, the battle's table and the final list share it.
class PlayerStat {
public:
    PlayerStat(int playerId, int teamId, int playerLevel, std::string playerName, std::string countryCode, bool vip,
               int profileId, std::string clanName);

    // Both follow the vehicle while it is in the battle, and remember it afterwards.
    bool IsHidingFlag();
    const std::string& CountryCode();

    int playerId; ///< bots have 900 and above
    int teamId;   ///< 0 for everybody in a deathmatch
    std::string playerName;
    std::string clanName;
    int playerLevel;
    int deaths = 0;
    int kills = 0;
    int score = 0;
    bool vip;
    int profileId; ///< of his account; negative for bots
    bool hideMyFlag = false;
    std::string countryCode; ///< the name of the flag's sprite
};

/// What the scoreboard counts. The room knows it by these properties of a player; a bot's are the room's own.
/// They only rise: by that `ScoreCounter` sees whether somebody who has come back goes on with his old ones.
struct ScoreboardCounter {
    const char* key;
    int PlayerStat::*value;
};
inline constexpr ScoreboardCounter SCOREBOARD_COUNTERS[] = {
    {PlayerKey::SCORE, &PlayerStat::score},
    {PlayerKey::KILLS, &PlayerStat::kills},
    {PlayerKey::DEATHS, &PlayerStat::deaths},
};

using PlayerStats = engine::OrderedMap<int, std::shared_ptr<PlayerStat>>; ///< by player id
using PlayerStatList = std::vector<std::shared_ptr<PlayerStat>>;

/// By score, then kills, then fewest deaths; equal ones keep their order. `byTeam` puts team 0 before team 1 first.
void SortByPlace(PlayerStatList& entries, bool byTeam);

} // namespace game
