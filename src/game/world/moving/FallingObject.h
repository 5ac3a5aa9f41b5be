#pragma once
#include "engine/core/Component.h"

namespace engine {
class RigidBody;
} // namespace engine

namespace game {

/// The body on its object stands firm until something hits it hard.
class FallingObject : public engine::Component {
public:
    static constexpr float RELATIVE_VELOCITY_THRESHOLD = 5; ///< metres a second
    static constexpr float DEFAULT_MASS = 300;

    void OnStarted() override;
    void OnContactBegan(const engine::Contact& contact) override;

    BOOST_DESCRIBE_CLASS(FallingObject, (engine::Component), (), (), ())

private:
    engine::Ref<engine::RigidBody> body;
};

} // namespace game
