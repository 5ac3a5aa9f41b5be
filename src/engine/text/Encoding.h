#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::string UrlEncode(std::string_view text); ///< all but A–Z a–z 0–9 - _ . ~ as %XX, a blank as %20
std::string UrlDecode(std::string_view text); ///< '+' is a blank; a '%' without two digits stays

std::string Base64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text); ///< line breaks and blanks are skipped; none when bad

} // namespace engine
