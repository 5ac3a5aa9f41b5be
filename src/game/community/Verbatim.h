#pragma once
#include <string>
#include <string_view>

namespace game {

/// A name that a player has chosen, for a label that reads colour codes, as the message window's. It is shown letter by
/// letter, even where it looks like a code or like the place of a text's parameter: the code of the colour in which
/// it stands parts such pairs.
std::string Verbatim(std::string_view text, std::string_view colorCode = "^CFFFFFFFF");

} // namespace game
