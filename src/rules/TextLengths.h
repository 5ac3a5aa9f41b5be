#pragma once

namespace rules {

// How much a player may write: the game takes no more, and the server refuses it.

inline constexpr int MAX_NAME_LENGTH = 14;     ///< the player's own, in UTF-16 units
inline constexpr int LONGEST_CHAT_LINE = 150;  ///< characters; _ChatEntry.json shows as many
inline constexpr int MAX_MESSAGE_LENGTH = 300; ///< of a letter to the support, in characters
inline constexpr int MAX_EMAIL_LENGTH = 320;   ///< of the address for its answer

inline constexpr int CHAT_MESSAGES_KEPT = 100; ///< of each room: the newest

} // namespace rules
