#pragma once
#include <optional>

#include "engine/core/Layers.h"
#include "engine/physics/RayHit.h"
#include "game/battle/camera/BattleCamera.h"

namespace game {

/// The camera of vehicles on the ground. It does not move by itself: a robot hangs it into its own camera hierarchy.
/// It hides the vehicle in view while its trigger is inside that vehicle.
class GroundCamera : public BattleCamera {
public:
    /// Null when the scene's camera is of another kind.
    static GroundCamera* GroundCamInstance() { return dynamic_cast<GroundCamera*>(Instance()); }

    float CameraSpeed = 10;
    float camZoomAimingSpeed = 0.1f;   ///< not read
    float zoomAutoAimMinSqrDist = 125; ///< not read
    float camTowardsSpeed = 18;        ///< metres a second, in front of an obstacle
    float sphereCastRadius = 0.3f;
    float correctCamDistance = 1;          ///< metres that it keeps from an obstacle
    float camToTankDistRiseQualif = 1.75f; ///< not read
    float speedK = 0.3f;                   ///< not read
    engine::LayerMask hitMask;             ///< not read

    /// Remembers where this place lies for the turret of the vehicle in view.
    void SetCamDeltaPosition(const engine::Vector3& worldCamPos);
    /// Moves the field of view to the one that is wanted.
    engine::Routine SettingFOV();
    void SwitchToKiller() override;

    void OnTriggerStaying(engine::Collider& other) override;
    void OnTriggerLeft(engine::Collider& other) override;

    BOOST_DESCRIBE_CLASS(GroundCamera, (BattleCamera),
                         (CameraSpeed, camZoomAimingSpeed, zoomAutoAimMinSqrDist, camTowardsSpeed, sphereCastRadius,
                          correctCamDistance, camToTankDistRiseQualif, speedK, hitMask),
                         (), ())

protected:
    void SwitchToMyVehicle() override;
    void OnZoomBtn() override {}
    void CamRegularMotion() override {}
    void ShowKillerMotion() override { CamRegularMotion(); }
    void ZoomMotion() override {}
    virtual void MoveAroundObstacles() {}
    virtual void NormalMove() {}

    engine::Vector3 camPos{}; ///< where the motion leads, in the world
    engine::Vector3 camSmoothVelocity{};
    engine::Vector3 camDeltaPos{};         ///< the camera point, for the turret of the vehicle in view
    std::optional<engine::RayHit> hitInfo; ///< the last obstacle
    engine::LayerMask cameraCollisionMask;

private:
    void Follow(const VehicleController& vehicle);
    bool IsBodyInView(const engine::Collider& collider) const;
};

} // namespace game
