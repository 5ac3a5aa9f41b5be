#pragma once
#include <string>

namespace game {

/// The custom properties of a battle's room. Values are ints unless said otherwise; times are network times.
namespace RoomKey {

// Seen from the lobby too
inline constexpr const char* MAP = "mp";
inline constexpr const char* LEVEL = "lv"; ///< of the matchmaking
inline constexpr const char* GAME_MODE = "gm";
inline constexpr const char* RESERVED_COUNT = "rp"; ///< entries of RESERVED_PLACES
inline constexpr const char* COUNTRIES = "cntr";    ///< a `RoomCountryInfo` for each team
inline constexpr const char* BOT_COUNT = "bcn";

inline constexpr const char* CREATION_TIME = "ct";       ///< double
inline constexpr const char* NEXT_BONUS_REFRESH = "nbr"; ///< double
inline constexpr const char* MAP_BONUS_COUNT = "bc";
inline constexpr const char* EFFECT_ID = "eid"; ///< nobody reads it
inline constexpr const char* STAKE = "stake";
inline constexpr const char* GOLD_LEADER = "goldLeader";
inline constexpr const char* AWARD_PERMISSION = "awardPermission"; ///< bool
inline constexpr const char* LAST_MASTER = "lm";                   ///< a master who left in good order
inline constexpr const char* RESERVED_PLACES = "bs";               ///< list of `PlayerDisconnectInfo`, or none
/// Bots keep their player properties in the room: "btsc905" is the score of bot 905.
inline constexpr const char* BOT_PREFIX = "bt";
inline std::string OfBot(const char* playerKey, int botId) { return BOT_PREFIX + (playerKey + std::to_string(botId)); }

} // namespace RoomKey

/// The custom properties of a player, written by his own client.
namespace PlayerKey {

inline constexpr const char* HEALTH = "hl";
inline constexpr const char* MAX_ARMOR = "mar";
inline constexpr const char* ATTACK = "at";
inline constexpr const char* ROCKET_ATTACK = "ra";
inline constexpr const char* SPEED = "sp";    ///< float
inline constexpr const char* ROF = "rf";      ///< float
inline constexpr const char* IRCM_ROF = "ir"; ///< float
inline constexpr const char* SCORE = "sc";
inline constexpr const char* DEATHS = "dt";
inline constexpr const char* KILLS = "kl";
inline constexpr const char* SETTINGS = "st"; ///< text: the name, ", " and whether the flag is hidden
inline constexpr const char* REGENERATION = "rg";
inline constexpr const char* SHIELD = "sh";
inline constexpr const char* TAKEN_DAMAGE_RATIO = "tdr"; ///< float
inline constexpr const char* CONSUMABLES = "cn";         ///< only of a bot: see `BotEquipment::ConsumablesOf`

} // namespace PlayerKey

} // namespace game
