#pragma once
#include "engine/core/Component.h"
#include "engine/math/Colors.h"
#include "engine/value/Enum.h"

namespace engine {

/// The sun or a lamp. The display shines with the first directional one; the others keep their values for the rules.
class Light : public Component {
public:
    ENUM_IN_CLASS(Kind, int, Directional, Point, Spot)

    Kind kind = Kind::Directional;
    Color color = Colors::WHITE;
    float intensity = 1;
    float range = 10;     ///< metres
    float spotAngle = 30; ///< degrees; not read
    bool castsShadows = false;

    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(Light, (Component), (kind, color, intensity, range, spotAngle, castsShadows), (), ())
};

} // namespace engine
