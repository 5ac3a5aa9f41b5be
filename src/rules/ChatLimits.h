#pragma once

namespace rules {

// The game takes and shows no more, and the server refuses and forgets it.

inline constexpr int LONGEST_CHAT_LINE = 150;  ///< characters; _ChatEntry.json shows as many
inline constexpr int CHAT_MESSAGES_KEPT = 100; ///< of each room: the newest

} // namespace rules
