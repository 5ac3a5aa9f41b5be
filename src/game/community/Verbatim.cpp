/*
 * Copies the text byte by byte and puts the colour code inside each pair: "5%%" becomes
 * "5%^CFFFFFFFF%".
 */
#include "game/community/Verbatim.h"

namespace game {

std::string Verbatim(std::string_view text, std::string_view colorCode) {
    std::string parted;
    for (; !text.empty(); text.remove_prefix(1)) {
        parted += text.front();
        if (text.starts_with("^C") || text.starts_with("%%")) parted += colorCode;
    }
    return parted;
}

} // namespace game
