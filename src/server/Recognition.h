#pragma once
#include <string>

#include "engine/value/Value.h"
#include "server/Database.h"

namespace server {

struct HttpQuery;

/// A game whose device is unknown here may have played by another address of this server. The id of that device opens
/// the account, so the game names only how the digests of its ids begin, in a list. The reply proves that this server
/// has the rest: each digest signs the request twice, once by itself and once together with the connection by which the
/// request came, which nobody in between can use.
engine::Value::List ProveKnownDevices(Database& database, const HttpQuery& query, const std::string& beginnings);

} // namespace server
