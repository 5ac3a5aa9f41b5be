#pragma once
#include <string>
#include <string_view>

namespace game {

/// What the player calls the key with that label: "Strg links" in German for "Left Ctrl", otherwise the label itself.
std::string KeyText(const std::string& label);
/// Of the first key that he has for an action, or for one side of an axis; empty without one.
std::string KeyTextFor(std::string_view action);

} // namespace game
