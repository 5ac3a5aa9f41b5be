#pragma once
#include <string>

#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "engine/math/Colors.h"
#include "engine/math/Curve.h"

namespace engine {
class Material;
} // namespace engine

namespace game {

/// Lets the particles on its object, the shine of a lamp, flicker and die from the moment it is enabled.
class CrashingLamp : public engine::Component {
public:
    static constexpr std::string_view COLOR_PROPERTY_KEY = "_TintColor";

    engine::Curve alphaCurve; ///< over seconds

    float TimeElapsed() const;

    void OnEnabled() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(CrashingLamp, (engine::Component), (alphaCurve), (), ())

private:
    engine::Asset<engine::Material> material;
    engine::Color sourceColor{};
    double startTime = 0;
};

} // namespace game
