#pragma once
#include <boost/describe/class.hpp>
#include <vector>

#include "engine/math/Colors.h"

namespace engine {

/// A colour that changes over time, usually 0 to 1. Colour and alpha have keys of their own, each in order of time.
struct Gradient {
    struct ColorKey {
        float time = 0;
        Color color = Colors::WHITE; ///< its alpha does not count

        BOOST_DESCRIBE_CLASS(ColorKey, (), (time, color), (), ())
    };
    struct AlphaKey {
        float time = 0;
        float alpha = 1;

        BOOST_DESCRIBE_CLASS(AlphaKey, (), (time, alpha), (), ())
    };

    std::vector<ColorKey> colors; ///< none: white
    std::vector<AlphaKey> alphas; ///< none: opaque

    /// Straight between the keys; the first or last one outside them.
    Color operator()(float time) const;

    BOOST_DESCRIBE_CLASS(Gradient, (), (colors, alphas), (), ())
};

} // namespace engine
