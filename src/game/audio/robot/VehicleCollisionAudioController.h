#pragma once
#include "engine/content/Asset.h"
#include "engine/core/Component.h"

namespace game {

class CollisionSoundsLibrary;
class VehicleController;

/// Sounds when a robot runs into something. It stays only on the player's own robot and on those that are down.
class VehicleCollisionAudioController : public engine::Component {
public:
    static constexpr double MIN_INTERVAL_FOR_COLLISION_FOR_DIFFERENT_OBJECTS = 0.2; ///< seconds
    static constexpr double MIN_INTERVAL_FOR_COLLISION_FOR_ONE_OBJECTS = 1;

    engine::Asset<CollisionSoundsLibrary> collisionSoundsLibrary;
    engine::Ref<VehicleController> owner; ///< the vehicle of this object or one above it when none

    void OnCreated() override;
    void OnContactBegan(const engine::Contact& contact) override { ReactOnCollision(contact); }

    BOOST_DESCRIBE_CLASS(VehicleCollisionAudioController, (engine::Component), (collisionSoundsLibrary, owner), (), ())

protected:
    virtual void ReactOnCollision(const engine::Contact& contact);

private:
    double lastCollisionTime = 0; ///< game time
    engine::Ref<engine::SceneObject> lastCollisionObject;
};

} // namespace game
