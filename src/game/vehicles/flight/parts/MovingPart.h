#pragma once
#include "engine/content/Template.h"
#include "engine/core/SceneObject.h"

namespace game {

class SpaceshipController;

/// Slides a part of a spaceship from one pose into another when it flies fast.
class MovingPart : public engine::Component {
public:
    engine::Ref<engine::SceneObject> mesh = engine::needed;
    // Beside the mesh: only their local pose counts.
    engine::Ref<engine::SceneObject> from = engine::needed;
    engine::Ref<engine::SceneObject> to = engine::needed;
    float speed = 0;                       ///< share of the remaining way in the time of one physics step
    float parentAccelerationThreshold = 0; ///< share of full speed

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(MovingPart, (engine::Component), (mesh, from, to, speed, parentAccelerationThreshold), (), ())

private:
    engine::Ref<SpaceshipController> flightController;
};

} // namespace game
