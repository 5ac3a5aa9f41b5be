#pragma once
#include <string>
#include <string_view>

namespace game {

/// Another player's name as a parameter of a message's text: it is shown letter by letter, even if it looks like a
/// colour code or like the place of a further parameter. For labels that read colour codes, as the message window's.
std::string Verbatim(std::string_view text);

} // namespace game
