#pragma once
#include <cstdint>
#include <initializer_list>
#include <string_view>

namespace engine {

/// The 32 layers of scene objects, by number and name, and which of them collide. An app has one such list, so this one
/// names things of the game.
namespace Layers {

enum : int {
    Default, ///< 0 also means "no bot layer"
    Terrain,
    Water,
    Player,
    Enemy,
    Friend,
    CritZone,      ///< only casts find it
    ParallelWorld, ///< hidden vehicles and items
    Bonus,
    TankBumper,
    OutOfMap,
    Interface, ///< "2D"
    Bot1,
    Bot9 = Bot1 + 8,
    Overlay, ///< interface over that of the scene: loading screen, message window
};

inline constexpr int COUNT = 32;
constexpr std::uint32_t Bit(int number) { return 1u << (static_cast<unsigned>(number) % 32); }
/// What a query looks at when it names no layers.
inline constexpr std::uint32_t SEEN = ~(Bit(Interface) | Bit(Overlay) | Bit(ParallelWorld));

int Number(std::string_view name); ///< -1 when there is none
std::string_view Name(int number);
/// An unknown name sets bit 31, which no layer uses.
std::uint32_t Mask(std::initializer_list<std::string_view> names);
/// The layers that this one collides with.
std::uint32_t CollidingWith(int number);

} // namespace Layers

/// A set of layers as a field that content sets by names; goes wherever a mask is asked for.
struct LayerMask {
    constexpr LayerMask() = default;
    constexpr LayerMask(std::uint32_t bits) : bits(bits) {}
    constexpr operator std::uint32_t() const { return bits; }
    bool Has(int layer) const { return (bits & Layers::Bit(layer)) != 0; }

    std::uint32_t bits = 0;
};

} // namespace engine
