#pragma once
#include "engine/core/Component.h"
#include "engine/value/Enum.h"

namespace engine {

/// Asks for an effect over the finished picture of the camera on its object, while it is enabled. Rules switch these;
/// the display draws none of them.
class PostEffect : public Component {
public:
    ENUM_IN_CLASS(Kind, int, Other, AmbientOcclusion, ColorCorrection, SunShafts)

    Kind kind = Kind::Other;

    BOOST_DESCRIBE_CLASS(PostEffect, (Component), (kind), (), ())
};

} // namespace engine
