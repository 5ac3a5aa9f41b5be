#pragma once
#include <string>
#include <string_view>

#include "engine/value/Enum.h"

namespace game::EnumExtensions {

/// "HTMLPage" as "HTML Page", "Level10Reached" as "Level 10 Reached".
std::string SplitIntoWords(std::string_view name);

template <engine::NamedEnum E>
std::string ToFriendlyString(E value) {
    return SplitIntoWords(engine::NameOf(value));
}

} // namespace game::EnumExtensions
