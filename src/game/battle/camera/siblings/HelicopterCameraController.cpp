/*
 * Lets the main camera chase a point on the helicopter in world space, instead of holding a local
 * offset as the base class does. A hit moves that point on a spring and not the camera, so the
 * shake reaches the view through the same easing and wall check as any flight. Init stores the
 * point's rest position, to which a respawn and the end of a shake return it. In a crash the
 * camera keeps to one speed and looks at the helicopter itself.
 */
#include "game/battle/camera/siblings/HelicopterCameraController.h"

#include "engine/math/Scalars.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/core/scene/Vector3Extensions.h"
#include "game/vehicles/flight/FlightController.h"

namespace game {

using namespace engine;

void HelicopterCameraController::Init() {
    FlightCameraController::Init();
    // Needs myFlight, which the Init of the base class sets.
    cameraPoint = myFlight->ForCam();
    defaultForCamPos = cameraPoint->LocalPosition();
}

void HelicopterCameraController::SwitchToMyVehicle() {
    FlightCameraController::SwitchToMyVehicle();
    if (!myFlight) return;
    // The main camera is a child of this object and would be carried along, so it is placed only
    // afterwards.
    Object().SetPosition(myFlight->Object().Position());
    camTransform->SetPosition(cameraPoint->Position());
    camTransform->LookAt(lookPointTransform->Position());
    cameraPoint->SetLocalPosition(defaultForCamPos);
    // SetAccelerationFOV narrows this step by step: at 250 degrees a second, going from 180 to 60
    // takes 120 / 250 = 0.48 s.
    mainCam->fieldOfView = respawnedCamFOV;
}

void HelicopterCameraController::CamRegularMotion() {
    const Vector3 helicopter = myFlight->Object().Position();
    Object().SetPosition(helicopter);
    const Vector3 way = cameraPoint->Position() - helicopter;
    const auto wall = Physics::SphereCast(helicopter, sphereCastRadius, Normalized(way), glm::length(way), hitMask);
    wall ? MoveAroundBarriers(wall->point) : NormalMove();
    // Neither a wall nor a hit may hold up the closing in after a respawn: nothing can be made out until it is done.
    const bool isClosingIn = mainCam->fieldOfView > std::max(acceleratedCamFOV, defaultCamFOV);
    if (isClosingIn || (!wall && !IsDamageShaking)) SetAccelerationFOV();
}

float HelicopterCameraController::StepAt(float speed) const {
    // NormalMove uses the result as a share of the remaining way, MoveAroundBarriers as a
    // distance.
    return (myFlight->IsCrashing() ? crashingCamSpeed : speed) * Time::StepDelta();
}

void HelicopterCameraController::MoveAroundBarriers(const Vector3& hitPoint) {
    const Vector3 corrected = hitPoint + Normalized(lookPointTransform->Position() - hitPoint) * correctCamDistance;
    camTransform->SetPosition(MoveTowards(camTransform->Position(), corrected, StepAt(camTowardsSpeed)));
    Rotate();
}

void HelicopterCameraController::NormalMove() {
    camTransform->SetPosition(Lerp(camTransform->Position(), cameraPoint->Position(), StepAt(camSpeed)));
    Rotate();
}

void HelicopterCameraController::Rotate() {
    const Vector3 from = camTransform->Position();
    const Vector3 direction = myFlight->IsCrashing()
                                  ? myFlight->Object().Position() - from
                                  : Vector3Extensions::GetHorizontalIdentity(flightInView->Object().Forward()) +
                                        Normalized(lookPointTransform->Position() - from) * lookRatio;
    camTransform->SetRotation(Nlerp(camTransform->Rotation(), LookRotation(direction), rotationSmooth));
}

// The direction is taken by value, as the routine reads it again in later frames, when the
// caller's argument may be gone.
Routine HelicopterCameraController::DamageShaking(Vector3 direction) {
    constexpr float AT_REST = 0.5f;
    IsDamageShaking = true;
    float speed = shakingStartSpeed;
    // Both must be small to end it: at the turning point the speed is zero but the pull is strong,
    // and in the middle it is the other way round.
    for (float pull = 0; cameraPoint && std::abs(speed) + std::abs(pull) > AT_REST;) {
        cameraPoint->Translate(direction * speed * Time::Delta());
        const Vector3 back = defaultForCamPos - cameraPoint->LocalPosition();
        pull = glm::length(back) * Sign(glm::dot(back, direction)) * accelerationRatio;
        // The pull is negative while the point is out along the direction. With -0.2 and a step of
        // 0.02 s, a speed of 10 becomes (10 - 0.004) * 0.99 = 9.896.
        speed = (speed + Time::FixedDelta() * pull) * vibrationFadeRatio;
        co_yield NextFrame;
    }
    SwitchOffShaking();
}

void HelicopterCameraController::SwitchOffShaking() {
    // Only the point jumps back; the camera eases after it in NormalMove.
    if (cameraPoint) cameraPoint->SetLocalPosition(defaultForCamPos);
    IsDamageShaking = false;
}

} // namespace game
