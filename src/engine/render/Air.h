#pragma once
#include "engine/core/Component.h"
#include "engine/render/Atmosphere.h"

namespace engine {

/// Gives its scene an atmosphere while it runs.
class Air : public Component {
public:
    Atmosphere atmosphere;

    void OnEnabled() override { Atmosphere::Current() = atmosphere; }
    void OnDisabled() override { Atmosphere::Current() = {}; }

    BOOST_DESCRIBE_CLASS(Air, (Component), (atmosphere), (), ())
};

} // namespace engine
