#pragma once

#include <string_view>

namespace server {

/// Whether a player's text can be shown to others as one line: sound UTF-8 without controls, and without marks that
/// are invisible or turn the direction of writing. `longest` counts characters.
bool IsPlainLine(std::string_view text, std::size_t longest);
/// Nothing of it can be seen.
bool IsBlank(std::string_view text);

} // namespace server
