#pragma once
#include <cstdint>
#include <initializer_list>
#include <string_view>

namespace engine {

/// A set of layers.
struct LayerMask {
    std::uint32_t bits = 0;

    bool Has(int layer) const { return (bits >> (layer & 31) & 1) != 0; }
    bool operator==(const LayerMask&) const = default;
};

/// The 32 layers of scene objects, by name. Layer 0 must be "Default", since 0 also means "no bot layer".
struct Layers {
    static constexpr int COUNT = 32;

    static int Number(std::string_view name); ///< -1 when there is no such layer
    static std::string_view Name(int number); ///< empty when it has none
    /// An unknown name sets bit 31, which no layer uses.
    static LayerMask Mask(std::initializer_list<std::string_view> names);
};

} // namespace engine
