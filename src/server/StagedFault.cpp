/*
 * Reads a fault from text of the form "Kind" or "Kind=value", and gives none for an unknown kind.
 */
#include "server/StagedFault.h"

#include <cstdlib>

namespace server {

std::optional<StagedFault> StagedFault::Parse(std::string_view text) {
    // Without '=' this is the length of the text, so the whole of it is the kind.
    const std::size_t equals = std::min(text.find('='), text.size());
    const auto kind = engine::ParseEnum<Kind>(text.substr(0, equals), {.anyCase = true});
    if (!kind) return std::nullopt;
    StagedFault result{.kind = *kind};
    if (equals == text.size()) return result;
    const std::string value(text.substr(equals + 1));
    // "Late" keeps the default of 5 seconds, while "Late=" sets 0. Kinds other than these three
    // ignore their value.
    if (*kind == Kind::Late) result.seconds = std::strtod(value.c_str(), nullptr);
    if (*kind == Kind::ErrorCode) result.error = std::atoi(value.c_str());
    if (*kind == Kind::Unavailable) result.message = value;
    return result;
}

} // namespace server
