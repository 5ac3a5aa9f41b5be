#pragma once
#include "engine/content/Template.h"
#include "engine/core/Component.h"

namespace game {

/// Turns the first child of its object about that child's x axis.
class FanControl : public engine::Component {
public:
    float speed = 1;                                              ///< degrees a second
    engine::Template<engine::SceneObject> particleSystemTemplate; ///< what it blows out

    void OnStarted() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(FanControl, (engine::Component), (speed, particleSystemTemplate), (), ())

private:
    engine::Ref<engine::SceneObject> child;
};

} // namespace game
