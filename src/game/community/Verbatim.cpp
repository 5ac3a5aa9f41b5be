#include "game/community/Verbatim.h"

namespace game {

std::string Verbatim(std::string_view text) {
    constexpr std::string_view UNSEEN = "^CFFFFFFFF"; // the label's own colour
    std::string parted;
    for (; !text.empty(); text.remove_prefix(1)) {
        parted += text.front();
        if (text.starts_with("^C") || text.starts_with("%%")) parted += UNSEEN;
    }
    return parted;
}

} // namespace game
