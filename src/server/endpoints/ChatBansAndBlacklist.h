#pragma once
#include <optional>

#include "server/Call.h"

namespace server {

/// Of the player of a request, for the public room; none when he may write there.
std::optional<std::int64_t> EndOfChatBan(const Call& call);

} // namespace server
