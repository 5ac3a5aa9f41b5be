#pragma once
#include <string>

#include "server/Call.h"

namespace server {

// The players' letters to the support.

/// Keeps "message" and "email" of the request.
void TakeFeedback(Call& call);
/// The player's letters as plain text, the newest first.
std::string SupportPage(Database& database, const Account& account);

} // namespace server
