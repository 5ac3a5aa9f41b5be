#pragma once
#include <string>
#include <string_view>

namespace server {

/// Unguessable: `bytes` random bytes as lower-case hexadecimal text.
std::string NewSecret(int bytes = 16);
/// In a time that does not tell how much of it is the same.
bool AreSame(std::string_view a, std::string_view b);

/// What is stored in place of a password: a salt and a slow digest.
std::string HashPassword(std::string_view password);
bool IsPassword(std::string_view password, std::string_view hash);

} // namespace server
