/*
 * Translates layer names to numbers and masks, and answers which layers collide from a table of 32
 * rows that is worked out at compile time. Restricted layers list their partners, and the table
 * applies such a list in both directions.
 */
#include "engine/core/Layers.h"

#include <algorithm>
#include <array>

namespace engine {

namespace {

/// Triggers of scenery, which notice vehicles only. No code asks for it, only content.
constexpr int SENSOR = Layers::Overlay + 1;

// The place in this list is the layer's number, so the order must follow the enum: "2D" stands at
// 11 for Interface, "Bot1" at 12, "Overlay" at 21.
constexpr std::array<std::string_view, SENSOR + 1> NAMES = {
    "Default", "Terrain",    "Water",    "Player", "Enemy", "Friend",  "CritZone", "ParallelWorld",
    "Bonus",   "TankBumper", "OutOfMap", "2D",     "Bot1",  "Bot2",    "Bot3",     "Bot4",
    "Bot5",    "Bot6",       "Bot7",     "Bot8",   "Bot9",  "Overlay", "Sensor"};

constexpr std::uint32_t VEHICLES = [] {
    std::uint32_t bits = Layers::Bit(Layers::Player) | Layers::Bit(Layers::Enemy) | Layers::Bit(Layers::Friend);
    for (int bot = Layers::Bot1; bot <= Layers::Bot9; ++bot) bits |= Layers::Bit(bot);
    return bits;
}();

/// The layers that choose their partners; all others collide with each other.
constexpr std::uint32_t RestrictedRow(int number) {
    switch (number) {
        case Layers::ParallelWorld: return Layers::Bit(Layers::Default) | Layers::Bit(Layers::Terrain);
        case SENSOR:
        case Layers::Bonus: return VEHICLES;
        case Layers::Interface: return Layers::Bit(Layers::Interface);
        case Layers::Overlay: return Layers::Bit(Layers::Overlay);
        // CritZone ends here and so collides with nothing. Unrestricted layers never ask for a
        // row.
        default: return 0;
    }
}
constexpr bool IsRestricted(int number) {
    return number == Layers::CritZone || number == Layers::ParallelWorld || number == Layers::Bonus ||
           number == Layers::Interface || number == Layers::Overlay || number == SENSOR;
}

constexpr auto COLLIDING = [] {
    std::array<std::uint32_t, 32> rows{};
    for (int a = 0; a < 32; ++a) {
        for (int b = 0; b < 32; ++b) {
            // The row of `a` decides first, then that of `b`. Terrain against Bonus is false,
            // since VEHICLES lacks Terrain; Player against Bonus is true. No restricted layer
            // lists another restricted one, so both orders agree.
            const bool collide = IsRestricted(a)   ? (RestrictedRow(a) & Layers::Bit(b)) != 0
                                 : IsRestricted(b) ? (RestrictedRow(b) & Layers::Bit(a)) != 0
                                                   : true;
            if (collide) rows[a] |= Layers::Bit(b);
        }
    }
    return rows;
}();

} // namespace

int Layers::Number(std::string_view name) {
    const auto* found = std::find(NAMES.begin(), NAMES.end(), name);
    return found == NAMES.end() ? -1 : static_cast<int>(found - NAMES.begin());
}

std::string_view Layers::Name(int number) {
    return number < 0 || number >= static_cast<int>(NAMES.size()) ? std::string_view() : NAMES[number];
}

std::uint32_t Layers::Mask(std::initializer_list<std::string_view> names) {
    std::uint32_t mask = 0;
    // An unknown name gives -1, which as unsigned is 4294967295, and its remainder by 32 is 31.
    for (std::string_view name : names) mask |= Bit(Number(name));
    return mask;
}

std::uint32_t Layers::CollidingWith(int number) { return COLLIDING[static_cast<unsigned>(number) % 32]; }

} // namespace engine
