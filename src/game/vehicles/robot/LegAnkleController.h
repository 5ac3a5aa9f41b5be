#pragma once
#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"

namespace game {

/// Tilts a foot about its own z axis until toe and heel both rest on the ground.
class LegAnkleController : public engine::Component {
public:
    static constexpr float UP_DISTANCE_FOR_CHECK = 0.5f; ///< metres above a point at which its ray starts

    engine::Ref<engine::SceneObject> CheckPointFront = engine::needed;
    engine::Ref<engine::SceneObject> CheckPointBack = engine::needed;
    float RotateSpeed = 10;     ///< degrees a second
    float CheckDistance = 0.2f; ///< metres below a point that still count as resting
    engine::LayerMask CheckLayer;

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(LegAnkleController, (engine::Component),
                         (CheckPointFront, CheckPointBack, RotateSpeed, CheckDistance, CheckLayer), (), ())

private:
    bool Rests(const engine::Transform& point) const;
};

} // namespace game
