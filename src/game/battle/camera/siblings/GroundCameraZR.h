#pragma once
#include "game/battle/camera/GroundCamera.h"

namespace game {

/// The camera of wheeled tanks: it trails the turret, slides in front of obstacles and takes bumps softly.
class GroundCameraZR : public GroundCamera {
public:
    float lookPointYMaxDelta = 3;        ///< metres of lag at which the look rises fastest
    float verticalSpeed = 0.7f;          ///< share of a change of height that one move takes
    float lookAtVerticalSpeedMin = 0.3f; ///< metres a second
    float lookAtVerticalSpeedMax = 5;

    void LookAt();
    void ApplySmoothMotion(const engine::Vector3& newPosition);

    void OnLateFrame() override;

    BOOST_DESCRIBE_CLASS(GroundCameraZR, (GroundCamera),
                         (lookPointYMaxDelta, verticalSpeed, lookAtVerticalSpeedMin, lookAtVerticalSpeedMax), (), ())

protected:
    void CamRegularMotion() override { LookAt(); }
    void MoveAroundObstacles() override;
    void NormalMove() override;
    void SetLookPoint(engine::SceneObject* point) override;

private:
    float currentLookPointY = 0;
};

} // namespace game
