#pragma once
#include "engine/core/Component.h"

namespace engine {
class Flare;
} // namespace engine

namespace game {

/// Dims the flare on its object with the distance from the battle camera.
class LensScale : public engine::Component {
public:
    float nearSize = 0.4f;
    float farSize = 0.085f;
    float maxDistance = 70; ///< metres

    /// Null while there is no battle camera.
    engine::SceneObject* CameraTransform();
    void ChangeScale();

    void OnCreated() override;
    void OnFrame() override { ChangeScale(); }

    BOOST_DESCRIBE_CLASS(LensScale, (engine::Component), (nearSize, farSize, maxDistance), (), ())

private:
    engine::Ref<engine::SceneObject> cameraTransform;
    engine::Ref<engine::Flare> lens;
};

} // namespace game
