#pragma once
#include "engine/core/Component.h"
#include "engine/core/Layers.h"

namespace game {

/// A dark card that lies on the ground below its parent. The top quality level does without it.
class ShadowPlane : public engine::Component {
public:
    static constexpr int SHADOW_PLANE_MAX_QUALITY_LEVEL = 2;
    static constexpr float MAX_ANGLE = 5; ///< degrees by which it may tilt against its parent

    float correctHeight = 0.05f;   ///< metres above the ground
    engine::LayerMask ShadowLayer; ///< the ground

    static bool IsRequired();

    void OnStarted() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(ShadowPlane, (engine::Component), (correctHeight, ShadowLayer), (), ())
};

} // namespace game
