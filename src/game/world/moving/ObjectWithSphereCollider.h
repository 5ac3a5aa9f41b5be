#pragma once
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/SphereCollider.h"

namespace engine {
class SphereCollider;
} // namespace engine

namespace game {

/// Keeps the ball on its object at hand for others.
class ObjectWithSphereCollider : public engine::Component {
public:
    engine::Ref<engine::SphereCollider> SphereCollider;

    void OnCreated() override { SphereCollider = Object().Get<engine::SphereCollider>(); }

    BOOST_DESCRIBE_CLASS(ObjectWithSphereCollider, (engine::Component), (), (), ())
};

} // namespace game
