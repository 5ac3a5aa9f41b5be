#pragma once
#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dCamera.h"

namespace ground {

/// Keeps a label of the interface above something in the scene.
class NameTag : public engine::Component {
public:
    engine::Ref<engine::SceneObject> target = engine::needed;
    engine::Ref<engine::Ui2dCamera> camera = engine::needed; ///< of the interface
    float height = 2.6f;                                     ///< metres above the target

    void OnLateFrame() override;

    /// After the cameras.
    static constexpr int LATE_ORDER = 1;

    BOOST_DESCRIBE_CLASS(NameTag, (Component), (target, camera, height), (), ())
};

} // namespace ground
