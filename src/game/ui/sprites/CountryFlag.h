#pragma once
#include <string_view>

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

/// Shows the flag of a country code in any letter case; "xx" for a country that the sprite's collection lacks.
void ShowCountryFlag(engine::Ui2dSprite& flag, std::string_view countryCode);

} // namespace game
