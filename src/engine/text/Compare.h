#pragma once
#include "engine/text/Culture.h"

namespace engine {

/// Below 0, 0 or above 0, in the order that people of the culture expect: for lists that players see.
int Compare(std::string_view a, std::string_view b, const Culture& culture = Culture::Current());

/// The same by character codes: for keys, names and suffixes.
int CompareOrdinal(std::string_view a, std::string_view b);

/// Character by character in any language: "ß" and "SS" differ.
bool EqualsIgnoreCase(std::string_view a, std::string_view b);

} // namespace engine
