#pragma once
#include <optional>

#include "engine/content/Asset.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SphereCollider.h"

namespace game {

class LandingSoundsLibrary;
class VehicleController;

/// Keeps a robot from floating: it never rises by momentum, and it is pushed down while no terrain lies below it. Every
/// player's copy hears it land.
class FallController : public engine::Component {
public:
    static constexpr float COLLIDER_FOR_FINDING_SCALE = 0.75f;
    static constexpr float FAST_FALL_COEFF = 2.5f; ///< metres a second on top of the fall

    // What content leaves open is taken from the robot above.
    engine::Ref<engine::SphereCollider> mainBodyCollider;
    engine::Ref<VehicleController> vehicleController;
    engine::Ref<engine::RigidBody> rigidbody;
    float groundFindingDistance = 1.5f; ///< metres that the search reaches down from the collider's centre
    engine::Asset<LandingSoundsLibrary> landingSoundsLibrary;

    bool CheckGroundIsFarEnough() const;
    void FastShiftDown();
    void PlayLandingSound();

    void OnCreated() override;
    void OnPhysicsStep() override;

    BOOST_DESCRIBE_CLASS(FallController, (engine::Component),
                         (mainBodyCollider, vehicleController, rigidbody, groundFindingDistance, landingSoundsLibrary,
                          PlayLandingSound),
                         (), ())

private:
    void LookForGround();

    bool isInAir = false;
    std::optional<float> highest; ///< since it last stood; none in a life that began in the air
};

} // namespace game
