#pragma once
#include <optional>
#include <string>

#include "engine/value/Value.h"
#include "server/Accounts.h"

namespace server {

struct HttpQuery;

/// A game whose device is unknown here may have played by another address of this server. The id of that device opens
/// the account, so the game names only how the digests of its ids begin, in a list. The reply proves that this server
/// has the rest: each digest signs the request twice, once by itself and once together with the connection by which the
/// request came, which nobody in between can use. Under the first proof stands the player's name.
///
/// Accounts that nobody has played are named only when there is no other. A game whose `present` account is such a one
/// may have become a new player's by mistake, so until his first battle it is told of those that are played. None when
/// the start just goes on.
std::optional<engine::Value::Table> ProveKnownDevices(Database& database, Accounts& accounts, const HttpQuery& query,
                                                      const std::string& beginnings,
                                                      const std::optional<Account>& present);

} // namespace server
