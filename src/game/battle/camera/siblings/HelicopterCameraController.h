#pragma once
#include "engine/core/Layers.h"
#include "game/battle/camera/siblings/FlightCameraController.h"

namespace game {

/// Trails behind the helicopter's camera point, keeps in front of walls, and stays behind to watch a crash. A hit
/// swings that point on a spring.
class HelicopterCameraController : public FlightCameraController {
public:
    float lookRatio = 0.65f; ///< weight of the look point, where the helicopter's heading counts 1
    float sphereCastRadius = 0.2f;
    float correctCamDistance = 1; ///< metres in front of a wall
    float camTowardsSpeed = 20;   ///< metres a second to that place
    float camSpeed = 20;          ///< times the remaining way in a second
    float crashingCamSpeed = 0.1f;
    engine::LayerMask hitMask;

    BOOST_DESCRIBE_CLASS(HelicopterCameraController, (FlightCameraController),
                         (lookRatio, sphereCastRadius, correctCamDistance, camTowardsSpeed, camSpeed, crashingCamSpeed,
                          hitMask),
                         (), ())

protected:
    void Init() override;
    void SwitchToMyVehicle() override;
    void CamRegularMotion() override;
    engine::Routine DamageShaking(engine::Vector3 direction) override;
    void SwitchOffShaking() override;

private:
    void MoveAroundBarriers(const engine::Vector3& hitPoint);
    void NormalMove();
    void Rotate();
    float StepAt(float speed) const;

    engine::Ref<engine::SceneObject> cameraPoint; ///< of the own helicopter
    engine::Vector3 defaultForCamPos{};
};

} // namespace game
