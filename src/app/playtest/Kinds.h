#pragma once
#include <string>
#include <vector>

namespace playtest {

/// The vehicles of the sibling products. Each has its files in `content/siblings/kinds` and `content/server/siblings`.
inline const std::vector<std::string> SIBLING_KINDS = {"tank", "tank-zl",   "tank-zp",    "tank-zr",
                                                       "car",  "aeroplane", "helicopter", "spaceship"};

/// Where there are none, only players fill a battle.
inline bool HasBots(const std::string& kind) { return kind != "car"; }

} // namespace playtest
