/*
 * Keeps a chase camera behind the heading of the turret, or at the gun while zoomed. The event
 * that the player's vehicle has appeared gives it the car and two offsets in the car's space; its
 * own motion waits for that. Each late frame turns the offsets into a wanted place and a point to
 * look at, then casts a sphere from the point to the place to choose between easing there and
 * stopping short of an obstacle. Its trigger callbacks hide the car while the camera touches the
 * body or turret.
 */
#include "game/battle/camera/siblings/CarCamera.h"

#include "engine/core/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/ground/CarController.h"

namespace game {

using namespace engine;

void CarCamera::OnCreated() {
    BattleCamera::OnCreated();
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&CarCamera::AfterBattleInit>(this));
    SetEnabled(false);
}

void CarCamera::Unsubscribes() {
    BattleCamera::Unsubscribes();
    Dispatcher::Unsubscribe(EventId::MainTankAppeared, On<&CarCamera::AfterBattleInit>(this));
}

void CarCamera::AfterBattleInit() {
    myCar = dynamic_cast<CarController*>(BattleController::MyVehicle());
    if (!myCar) {
        Log::Warning("CarController works only with CarController and will be disabled.");
        Destroy(*this);
        // The offsets below are read through the car, so nothing may follow when there is none.
        return;
    }
    camDeltaPos = myCar->Object().PointToLocal(myCar->ForCam()->Position());
    lookDeltaPos = myCar->Object().PointToLocal(myCar->lookPoint->Position());
}

void CarCamera::OnLateFrame() {
    BattleCamera::OnLateFrame();
    if (!myCar || !currentState) return;
    CheckJoystickZoomBtn();
    // ZoomMotion throws in this class, so a zoomed camera must not use the motion of its state;
    // CamRegularMotion handles the zoom itself.
    IsZoomed() ? CamRegularMotion() : currentState->CamMotion();
    SetFOV();
}

void CarCamera::CamRegularMotion() {
    const Vector3 car = myCar->Object().Position();
    const Vector3 ahead = Normalized(ProjectOnPlane(myCar->Turret()->Forward(), UP));
    // Only the flat heading counts, so a tilted turret does not change the distance, and the
    // sideways part of the offset is dropped. An offset of (0.5, 3, -8) puts the camera 8 m behind
    // and 3 m above the car.
    camPos = car + ahead * camDeltaPos.z + UP * camDeltaPos.y;
    lookPos = car + UP * lookDeltaPos.y;
    if (IsZoomed()) return CamLookAtTarget();
    const auto hit =
        Physics::SphereCast(lookPos, sphereCastRadius, camPos - lookPos, glm::distance(lookPos, camPos), hitMask);
    hit ? MoveAroundBarriers(hit->point) : NormalMove();
    Object().LookAt(lookPos);
}

void CarCamera::MoveAroundBarriers(const Vector3& hitPoint) {
    // With the default distance of 1, a hit 5 m from the look point gives a place 4 m from it, on
    // the near side of the obstacle.
    const Vector3 free = MoveTowards(hitPoint, lookPos, correctCamDistance);
    Object().SetPosition(MoveTowards(Object().Position(), free, moveTowardsSpeed * Time::Delta()));
}

// At speed 3 a frame of 0.02 s covers 6% of the remaining way, so the camera slows down as it
// arrives.
void CarCamera::NormalMove() { Object().SetPosition(Lerp(Object().Position(), camPos, speed * Time::Delta())); }

void CarCamera::CamLookAtTarget() {
    constexpr float NEAREST_FOLLOWED = 15; // metres
    constexpr float FOLLOWING_SPEED = 0.5f;
    const SceneObject& gun = *myCar->ShotPoint();
    Object().SetPosition(gun.Position());
    const Vector3 toTarget = myCar->TargetPosition() - gun.Position();
    if (targetAimed && glm::length(toTarget) > NEAREST_FOLLOWED) {
        Object().SetForward(MoveTowards(Object().Forward(), Normalized(toTarget), FOLLOWING_SPEED * Time::Delta()));
    }
    const Vector3 angles = Object().Angles();
    // The heading is taken from the gun in any case, so following the target shows only in the
    // pitch.
    Object().SetAngles({angles.x, gun.Angles().y, angles.z});
}

void CarCamera::OnZoomBtn() {
    if (myCar && IsZoomed()) {
        currentState = &regularState;
        camFOV = defaultCamFOV;
    } else if (myCar) {
        currentState = &zoomedState;
        Start(CameraToShotPoint());
        if (const SceneObject* muzzle = myCar->CannonEnd()) Object().SetAngles(muzzle->Angles());
        camFOV = zoomedCamFOV;
    }
    Dispatcher::Send(EventId::ZoomStateChanged, EventInfo_B(IsZoomed()));
}

void CarCamera::ShowKillerMotion() { throw std::logic_error("a car's camera cannot show the killer"); }
void CarCamera::ZoomMotion() { throw std::logic_error("a car's camera has no motion for the zoom"); }

void CarCamera::ReturnToStart() {
    MoveToStartPose();
    SetEnabled(false);
    mainCam->fieldOfView = defaultCamFOV;
}

void CarCamera::ShowIfMine(const Collider& collider, bool visible) {
    if (myCar && (myCar->bodyCollider == &collider || myCar->turretCollider == &collider)) myCar->SetIsVisible(visible);
}

} // namespace game
