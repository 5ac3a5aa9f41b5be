/*
 * Drives the tank by motor torque, steering and brakes on its wheel colliders. `OnFrame` reads the
 * controls into `isBrake` and `isRotateOnPlace`, and the owner's physics step turns these and the
 * axes into forces, fading the engine near top speed and righting the body. Copies take their
 * velocity from the transform view and merely measure their speed. The squared speed limits are
 * cached, so they must be computed again when the top speed or the turning mode changes.
 */
#include "game/vehicles/ground/TankControllerZR.h"

#include "engine/device/Device.h"
#include "engine/math/Scalars.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/WheelCollider.h"
#include "engine/rooms/TransformView.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/ground/RollBack.h"
#include "game/vehicles/ground/parts/WheelZR.h"

namespace game {

using namespace engine;

namespace {

constexpr float KMH_PER_METRE_A_SECOND = 3.6f;
constexpr float WIDEST_STEERING = 70; ///< degrees, while it turns on the spot
// The tank has then tilted about 148 degrees from upright, so it is within some 32 degrees of
// lying upside down.
constexpr float ON_ITS_ROOF = -0.85f; ///< the height of its up vector
constexpr float ROLLING_DRAG = 0.5f;  ///< share of its speed that it loses in a second on the ground when nobody drives

} // namespace

Task<> TankControllerZR::OnNetworkInstantiate(MessageInfo info) {
    networkTransformView = Object().Get<TransformView>();
    const auto baseSpawn = StartTask(ShellTankController::OnNetworkInstantiate(info));
    co_yield Until(baseSpawn);
    // The base spawn can end without an initialized tank; the body and the wheels are touched only
    // after this check.
    if (!isInitialized) co_return;

    rb->detection = IsMine() ? RigidBody::Detection::ContinuousDynamic : RigidBody::Detection::Continuous;
    rb->maxDepenetrationSpeed = 5;
    for (const AxleInfo& axle : axleInfos) {
        SetUpWheel(*axle.leftWheel, axle);
        SetUpWheel(*axle.rightWheel, axle);
    }
    CalcCachedSpeedLimitValues();
}

void TankControllerZR::SetUpWheel(WheelZR& wheel, const AxleInfo& axle) const {
    WheelCollider& collider = *wheel.col;
    collider.suspensionDistance = axle.suspensionHeight;
    collider.suspension = {suspSpring, suspDamping, suspTarget};
    collider.forwardGrip = {0.4f, 1, 0.8f, 0.5f, axle.forwardGrip};
    collider.sidewaysGrip = {0.2f, 1, 0.5f, 0.75f, axle.sideGrip};
    if (!Device::Facts().isHandheld) collider.SetSubsteps(5, 10, 10);
    wheel.isSteering = axle.steering;
    wheel.limitVisualAngle = axle.limitVisualAngle;
    wheel.maxVisualAngle = axle.maxVisualAngle;
}

SceneObject* TankControllerZR::BodyMeshTransform() const {
    if (!bodyMeshTransform && Body()) {
        SceneObject* mesh = Body()->Child("Mesh_Body");
        // Without a mesh child the body itself serves, and the answer is kept for later calls.
        bodyMeshTransform = mesh ? mesh : Body();
    }
    return bodyMeshTransform.Get();
}

// ---- Speed limits

float TankControllerZR::MaxVelocity() const { return MaxSpeed() / KMH_PER_METRE_A_SECOND; }

void TankControllerZR::SetIsRotateOnPlace(bool value) {
    // The limits depend on the mode, so they are computed again, but only when it really changes.
    if (std::exchange(isRotateOnPlace, value) != value) CalcCachedSpeedLimitValues();
}

void TankControllerZR::CalcCachedSpeedLimitValues() {
    const float share = isRotateOnPlace ? 0.1f : 1;
    // With a `MaxSpeed` of 36 the top is 10 metres a second: the fade starts at a square of 64 and
    // spans 36 more. On the spot both shrink to a tenth, 6.4 and 3.6, so the drive ends at about
    // 3.2 metres a second.
    sqrDragStartVelocity = DragStartVelocity() * DragStartVelocity() * share;
    sqrDragVelocityRange = MaxVelocity() * MaxVelocity() * share - sqrDragStartVelocity;
}

void TankControllerZR::MeasureSpeed() {
    // Just the part along the tank's nose counts: sliding sideways adds nothing, and reversing
    // gives a negative speed.
    speed = glm::dot(Velocity(), Object().Forward());
    speedKmH = speed * KMH_PER_METRE_A_SECOND;
}

// ---- Driving

void TankControllerZR::OnFrame() {
    if (!isInitialized) return;
    ShellTankController::OnFrame();
    if (!IsMine()) {
        if (networkTransformView) correctVelocity = networkTransformView->Velocity();
        LimitPush(correctVelocity);
        return MeasureSpeed();
    }
    ReadControls();
    if (IsBot()) return;
    StoreVehiclePosition();
    DrawSkidmarks(isAvailable && std::abs(speed) >= SKIDMARK_SPEED_THRESHOLD);
}

void TankControllerZR::ReadControls() {
    const float drive = YAxisControl();
    const bool isYControl = !Approximately(drive, 0);
    const bool isXControl = !Approximately(XAxisControl(), 0);
    const bool isStopped = std::abs(speed) < stopSpeed;
    stateDispatcher.RegisterMovement(drive);
    // Brakes hold a standing tank without drive, and also work while the drive opposes the motion.
    // At 3 metres a second with the drive at -1 it brakes; below 0.4 the brake lets go and the
    // same control starts the reverse.
    isBrake = (isStopped && !isYControl) || (speed > stopSpeed && drive < 0) || (speed < -stopSpeed && drive > 0);
    // The mode can begin only from a standstill, but then lasts as long as the turn is held
    // without drive. Without the old value in the test, the tank's own turning could push `speed`
    // over the limit and end it.
    SetIsRotateOnPlace((isRotateOnPlace || isStopped) && isXControl && !isYControl);
}

void TankControllerZR::OnPhysicsStep() {
    if (NetworkView() && isAvailable && IsMine()) MovePlayerOrOurBot();
}

void TankControllerZR::MovePlayerOrOurBot() {
    // Comes first because the steering below takes its sign from `speed`.
    MeasureSpeed();
    if (std::abs(speed) > MOVEMENT_SPEED_THRESHOLD) MarkActivity();

    float motor = engineTorque * YAxisControl() * 10;
    steering = steeringSensitivity * XAxisControl() * (speed < 0 && IsBackwardInverted() ? -1.f : 1.f);
    if (isRotateOnPlace) {
        // The sign of the turn goes into the steering alone; the motor pushes forwards for both
        // sides.
        motor = engineTorque * rotationSpeedQualifier * std::abs(XAxisControl());
        // At the default sensitivity this is 40 degrees at full turn; the cap of 70 matters from a
        // sensitivity of 35.
        steering = std::min(2 * steeringSensitivity, WIDEST_STEERING) * XAxisControl();
        // `ReadControls` sets the brake for a tank that stands without drive, which is just how a
        // turn on the spot begins, and it would hold the wheels against the motor.
        isBrake = false;
    }
    const float vSqr = glm::dot(rb->Velocity(), rb->Velocity());
    if (vSqr > sqrDragStartVelocity) {
        // With a top speed of 10 and a speed of 9, (81 - 64) / 36 is 0.47, so 0.53 of the torque
        // is left. At the top or beyond, nothing is left. An empty range cuts the motor instead of
        // dividing by zero.
        const float stopCoeff = sqrDragVelocityRange > 0 ? (vSqr - sqrDragStartVelocity) / sqrDragVelocityRange : 1;
        motor *= Clamp01(1 - stopCoeff);
    }
    // Cleared in each step, because the drag holds only while at least one wheel is on the ground;
    // a tank in the air must not be slowed by it.
    rb->drag = 0;
    const bool isRolling = Approximately(YAxisControl(), 0) && !isRotateOnPlace;
    for (const AxleInfo& axle : axleInfos) {
        for (WheelCollider* wheel : {axle.leftWheel->col.Get(), axle.rightWheel->col.Get()}) {
            if (isRolling && wheel->IsGrounded()) rb->drag = ROLLING_DRAG;
            // One that slips would store the engine's work, and throw the tank ahead when it grips again. In a turn the
            // outer ones go faster than the tank.
            const bool isRacing = wheel->Rpm() * Sign(motor) > WheelZR::SpeedToRpm(2 * MaxVelocity(), wheel->radius);
            // On the spot the motor drives steered axles only. The racing test looks along the
            // motor's direction, so a wheel that spins the other way still gets its torque.
            wheel->motorTorque = axle.motor && (axle.steering || !isRotateOnPlace) && !isRacing ? motor : 0;
            wheel->steerAngle = axle.steering ? steering * axle.steerQualifier : 0;
            wheel->brakeTorque = isBrake ? brakingPower : 0;
        }
    }
    // The push grows with the square of the speed: at 10 metres a second it is 3 * 100 = 300
    // newtons.
    rb->AddForceAt(-Object().Up() * (downForce * vSqr), Object().Position());
    KeepUpright();
    RollBack(*rb); // the torque alone can hold it on an edge of its roof
}

void TankControllerZR::KeepUpright() {
    const Vector3 spin = rb->AngularVelocity();
    // The angle by which the present spin is carried ahead: at 1 radian a second it is 57.3 * 0.3
    // / 2, about 8.6 degrees. The torque thus answers to where the tank is tipping, not just to
    // where it is.
    const float ahead = Ratio(glm::length(spin) * DEGREES_PER_RADIAN * stability, stabilitySpeed);
    Vector3 torque = glm::cross(AngleAxis(ahead, spin) * Object().Up(), UP);
    // The cross product fades to nothing near upside down as it does near upright, so the roof
    // needs a fixed push, in the direction in which the tank already spins about that axis.
    if (Object().Up().y < ON_ITS_ROOF) torque.x = returnToUpTorque * Sign(spin.x);
    rb->AddTorque(torque * (stabilitySpeed * stabilitySpeed));
}

// ---- Death and respawn

void TankControllerZR::Respawn(Vector3 position, Quaternion rotation, bool restoreLife) {
    ShellTankController::Respawn(position, rotation, restoreLife);
    if (IsMain()) BringToRest();
}

void TankControllerZR::OnTankKilledForMain(EventId eventId, const EventInfo* info) {
    // The event also tells of other tanks, so the player's number is compared before anything is
    // done.
    if (As<EventInfo_III>(info).int1 != PlayerId()) return;
    ShellTankController::OnTankKilledForMain(eventId, info);
    if (IsMine()) BringToRest();
}

void TankControllerZR::BringToRest() {
    rb->SetVelocity({});
    rb->SetAngularVelocity({});
    rb->ResetInertia();
    for (const AxleInfo& axle : axleInfos) {
        for (WheelCollider* wheel : {axle.leftWheel->col.Get(), axle.rightWheel->col.Get()}) {
            // The colliders keep the last values they were given, and `OnPhysicsStep` writes no
            // new ones while the tank isn't available.
            wheel->motorTorque = wheel->brakeTorque = wheel->steerAngle = 0;
        }
    }
}

} // namespace game
