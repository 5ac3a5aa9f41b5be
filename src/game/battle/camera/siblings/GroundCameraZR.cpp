/*
 * Trails the turret with a place fixed in its space, and looks at a point whose height follows
 * with a delay. After the base class has had its late frame, a sphere cast from the look point to
 * that place picks the kind of move, and both kinds pass through the same damping of height. The
 * state's motion comes last, because LookAt has to aim from the new position.
 */
#include "game/battle/camera/siblings/GroundCameraZR.h"

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/physics/Physics.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void GroundCameraZR::OnLateFrame() {
    GroundCamera::OnLateFrame();
    if (!vehicleInView || !lookPointTransform || currentState == &idleState) return;
    camPos = vehicleInView->Turret()->PointToWorld(camDeltaPos);
    const Vector3 from = lookPointTransform->Position();
    hitInfo = Physics::SphereCast(from, sphereCastRadius, camPos - from, glm::distance(from, camPos),
                                  cameraCollisionMask, Triggers::Ignore);
    hitInfo ? MoveAroundObstacles() : NormalMove();
    currentState->CamMotion();
}

void GroundCameraZR::SetLookPoint(SceneObject* point) {
    GroundCamera::SetLookPoint(point);
    // Taken over at once, so that a new look point does not start with a slow climb from the
    // height of the old one.
    if (point) currentLookPointY = point->Position().y;
}

void GroundCameraZR::LookAt() {
    const Vector3 point = lookPointTransform->Position();
    const float deltaLookPointY = std::abs(currentLookPointY - point.y);
    // The further the height lags, the faster it catches up: 1.5 m of the 3 gives 0.3 + 0.5 * 4.7
    // = 2.65 metres a second.
    const float rate = Lerp(lookAtVerticalSpeedMin, lookAtVerticalSpeedMax, Ratio(deltaLookPointY, lookPointYMaxDelta));
    currentLookPointY = MoveTowards(currentLookPointY, point.y, rate * Time::Delta());
    Object().LookAt({point.x, currentLookPointY, point.z});
}

void GroundCameraZR::MoveAroundObstacles() {
    const Vector3 free = MoveTowards(hitInfo->point, vehicleInView->ShotPoint()->Position(), correctCamDistance);
    ApplySmoothMotion(MoveTowards(Object().Position(), free, camTowardsSpeed * Time::Delta()));
}

void GroundCameraZR::NormalMove() {
    constexpr float LAG = 7; // metres behind its place at full speed
    // A smoothed follower trails by speed times this time: at a top speed of 14 it is 0.5 s, which
    // makes 7 m.
    const float time = Ratio(LAG, vehicleInView->MaxSpeed());
    ApplySmoothMotion(SmoothDamp(Object().Position(), camPos, camSmoothVelocity, time, Time::Delta()));
}

void GroundCameraZR::ApplySmoothMotion(const Vector3& newPosition) {
    Object().SetPosition({newPosition.x, Lerp(Object().Position().y, newPosition.y, verticalSpeed), newPosition.z});
}

} // namespace game
