#pragma once
#include <optional>

#include "engine/content/Template.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/RayHit.h"
#include "game/vehicles/ground/parts/ISkidmarksHittable.h"

namespace engine {
class WheelCollider;
} // namespace engine

namespace game {

class TankControllerZR;

/// Places, steers and spins the visible wheel of a wheel collider. Only the owner's collider works: a copy finds the
/// ground by a ray.
class WheelZR : public engine::Component, public ISkidmarksHittable {
public:
    engine::Ref<engine::WheelCollider> col = engine::needed; ///< on an object of its own, which copies switch off
    engine::Ref<engine::SceneObject> wheel = engine::needed;
    // The vehicle takes these from the axle.
    float maxVisualAngle = 50;
    bool limitVisualAngle = false;
    bool isSteering = false;

    static float SpeedToRpm(float speed, float radius);
    /// The collider works exactly when this client drives the vehicle.
    void OnNowImMaster();

    bool IsHitGround() const override { return isHitGround; }
    bool TryGetGroundTouchHit(engine::Vector3& hitPoint, engine::Vector3& hitNormal) override;

    void OnStarted() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(WheelZR, (engine::Component), (col, wheel), (), ())

private:
    engine::Vector3 FindCloneWheelPosition();

    engine::Ref<TankControllerZR> tc;
    std::optional<engine::RayHit> cloneHit;
    float rotationValue = 0; ///< degrees
    bool isHitGround = false;
};

} // namespace game
