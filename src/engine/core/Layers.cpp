#include "engine/core/Layers.h"

#include <algorithm>
#include <array>

namespace engine {

namespace {
constexpr std::array<std::string_view, 21> NAMES{
    "Default",       "Terrain", "Water",      "Player",   "Enemy", "Friend", "CritZone",
    "ParallelWorld", "Bonus",   "TankBumper", "OutOfMap", "2D",    "Bot1",   "Bot2",
    "Bot3",          "Bot4",    "Bot5",       "Bot6",     "Bot7",  "Bot8",   "Bot9"};
} // namespace

int Layers::Number(std::string_view name) {
    const auto* found = std::find(NAMES.begin(), NAMES.end(), name);
    return found == NAMES.end() ? -1 : static_cast<int>(found - NAMES.begin());
}

std::string_view Layers::Name(int number) {
    const auto place = static_cast<std::size_t>(number);
    return place < NAMES.size() ? NAMES[place] : std::string_view();
}

LayerMask Layers::Mask(std::initializer_list<std::string_view> names) {
    LayerMask mask;
    for (std::string_view name : names) mask.bits |= 1u << (Number(name) & 31);
    return mask;
}

} // namespace engine
