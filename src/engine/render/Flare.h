#pragma once
#include "engine/core/Component.h"
#include "engine/math/Colors.h"

namespace engine {

/// The glare of a lamp in the lens. Only its values are kept; the display does not draw it.
class Flare : public Component {
public:
    float brightness = 1;
    Color color = Colors::WHITE;

    BOOST_DESCRIBE_CLASS(Flare, (Component), (brightness, color), (), ())
};

} // namespace engine
