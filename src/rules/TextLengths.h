#pragma once

namespace rules {

// How much a player may write: the game takes no more, and the server refuses it. In the chat: ChatLimits.h.

inline constexpr int MAX_NAME_LENGTH = 14;     ///< the player's own, in UTF-16 units
inline constexpr int MAX_MESSAGE_LENGTH = 300; ///< of a letter to the support, in characters
inline constexpr int MAX_EMAIL_LENGTH = 320;   ///< of the address for its answer

} // namespace rules
