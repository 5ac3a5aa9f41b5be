#pragma once
#include <string>
#include <string_view>

namespace engine {

/// A request or reply as it may be logged: the values of tokens, keys, passwords, signatures and receipts are "***".
/// Understands JSON, forms and addresses; of any other text only the length remains.
std::string Redact(std::string_view text);

} // namespace engine
