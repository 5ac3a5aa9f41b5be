#pragma once
#include "engine/text/Culture.h"

namespace engine {

/// May change the length: "ß" becomes "SS".
std::string Upper(std::string_view text, const Culture& culture = Culture::Invariant());
std::string Lower(std::string_view text, const Culture& culture = Culture::Invariant());

} // namespace engine
