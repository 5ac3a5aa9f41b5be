#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "server/Call.h"

namespace server {

/// Pays the reward for the first link when the request names the player on a network. The name is his own word: it
/// never opens an account. True when it was paid now.
bool RewardFirstLink(Call& call);

/// The answer to "/billing/NETWORK/avatar/UID": where the user's picture is, empty when the options name no place for
/// that network. None for any other path.
std::optional<std::string> AvatarAddress(const ServerContent& content, std::string_view path);

/// The JPEG at "/public/screenshots/NAME".
std::optional<std::string> Screenshot(Database& database, std::string_view path);

} // namespace server
