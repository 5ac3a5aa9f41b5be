#pragma once
#include <string>

#include "server/Call.h"

namespace server {

// The players' letters to the support.

/// Keeps "message" and "email" of the request.
void TakeFeedback(Call& call);
/// The player's letters with "time", "email" and "message", the newest first.
engine::Value::List SupportLetters(Database& database, const Account& account);

} // namespace server
