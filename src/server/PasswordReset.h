#pragma once
#include <string_view>

#include "server/Call.h"

namespace server {

// Anybody can ask for a new password for any address, so the old one holds until the new one is used.

/// To "email" of the request. The caller does not learn whether an account has that address.
void MailNewPassword(Call& call);
/// Whether this is the password that was mailed to him within the last day. It is his password from now on.
bool TakeNewPassword(Call& call, Account& account, std::string_view password);

} // namespace server
