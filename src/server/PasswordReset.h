#pragma once
#include <string>

#include "server/Call.h"

namespace server {

/// It shuts out all devices but that of the request, and ends a password that was mailed before.
void SetPassword(Call& call, Account& account, const std::string& hash);

// Anybody can ask for a new password for any address, so the old one holds until the new one is used.

/// To "email" of the request. The caller does not learn whether an account has that address.
void MailNewPassword(Call& call);
/// Whether this is a password that was mailed to him within the last two weeks. It is his password from now on.
bool TakeNewPassword(Call& call, Account& account, const std::string& password);

} // namespace server
