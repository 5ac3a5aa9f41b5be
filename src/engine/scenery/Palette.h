#pragma once
#include <boost/describe/class.hpp>
#include <map>
#include <string>

#include "engine/math/Colors.h"

namespace engine {

struct Paint {
    Color color = Colors::WHITE;
    bool isTinted = false; ///< takes the material's colour or camouflage on top of its own
    float glow = 0;        ///< 1: as bright in the shade as in the sun

    BOOST_DESCRIBE_CLASS(Paint, (), (color, isTinted, glow), (), ())
};

/// The paints that many models share, by name.
struct Palette {
    std::map<std::string, Paint> paints;

    BOOST_DESCRIBE_CLASS(Palette, (), (paints), (), ())
};

} // namespace engine
