#pragma once

namespace rules {

/// Of the pages, texts and replies that a server gives. One that has a higher number than a game asks its player to
/// update.
inline constexpr int CONTENT_FORMAT = 1;

} // namespace rules
