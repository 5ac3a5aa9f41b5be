/*
 * Drives a car by physics where it is owned and only animates it elsewhere. A physics step reads
 * the controls, finds the speed that engine and slope allow, eases currentSpeed towards it and
 * writes it to the body on the ground, or pulls the car down in the air. MeasureStep then compares
 * positions, and the next step uses its figures to notice crashes, a stuck car and rest. Contact
 * callbacks keep isOnGround up to date in between.
 */
#include "game/vehicles/ground/CarController.h"

#include "engine/audio/AudioSource.h"
#include "engine/input/DeviceInput.h"
#include "engine/math/Scalars.h"
#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/Camera.h"
#include "game/audio/AudioDispatcher.h"
#include "game/battle/camera/siblings/CarCamera.h"
#include "game/battle/ui/buttons/siblings/HandBrakeButton.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/settings/Settings.h"
#include "game/vehicles/ground/RollBack.h"
#include "game/vehicles/ground/parts/EngineController.h"
#include "game/vehicles/ground/parts/TransmissionController.h"

namespace game {

using namespace engine;

namespace {

constexpr float ACTIVITY_THRESHOLD = 0.01f;
constexpr float INPUT_THRESHOLD = 0.5f; ///< steering beyond it gives full throttle
constexpr int MIN_GROUND_CONTACTS = 2;  ///< it has landed with more than these, or at rest on anything
constexpr float MIN_SPEED = 0.05f;
constexpr float MIN_ROTATION_SPEED = 0.1f;
// m/s² that bring it down: the faster it is, the further it flies.
constexpr float MAX_FORCED_LANDING_QUALIFIER = 60;
constexpr float MIN_FORCED_LANDING_QUALIFIER = 12;
// Metres by which the way of a physics step differs from that of the step before.
constexpr float PRIMARY_HORIZONTAL_COLLISION_DETECTION_THRESHOLD = 0.38f;    ///< stalls the engine
constexpr float SECONDARY_HORIZONTAL_COLLISION_DETECTION_THRESHOLD = 0.185f; ///< is heard
constexpr float VERTICAL_COLLISION_DETECTION_THRESHOLD = 0.075f;
constexpr float STUCK_STEP = 0.01f; ///< metres
constexpr float TURRET_SOUND_DISTANCE = 25;

// A tolerance and not an exact 0, because a value eased by Lerp comes near 0 without having to
// reach it.
bool IsReleased(float axis) { return std::abs(axis) < 0.000001f; }

} // namespace

// ---- Life

Task<> CarController::OnNetworkInstantiate(MessageInfo info) {
    const auto baseSpawn = StartTask(VehicleController::OnNetworkInstantiate(info));
    co_yield Until(baseSpawn);
    // The base spawn can end without initialising the car, and then nothing below may be set up.
    if (!isInitialized) co_return;

    rb->interpolation = RigidBody::Interpolation::Interpolate;
    // 0 counts as not set; a layer chosen beforehand is kept.
    if (*terrainLayer == 0) *terrainLayer = Layers::Terrain;
    SetSkidAudio();
    SetUpWeapons();
    if (!IsMine()) co_return;
    CameraToHome();
    if (CarCamera* camera = CarCamera::Instance()) camera->SetEnabled(true);
}

void CarController::Respawn(Vector3 position, Quaternion rotation, bool restoreLife) {
    VehicleController::Respawn(position, rotation, restoreLife);
    // Comes after the base class has respawned the car, so the camera goes to the new place.
    if (IsMine()) CameraToHome();
}

void CarController::ApplyAvailability() {
    VehicleController::ApplyAvailability();
    if (isAvailable) return;
    // No step is going to end these.
    burst = false;
    if (skidAudio) skidAudio->Stop();
}

void CarController::OnDestroyed() {
    // The handlers are bound to this car, so they go before the base class tears it down.
    bus.Clear();
    VehicleController::OnDestroyed();
}

SphereCollider* CarController::ColliderForEnemyAiming() const { return Body()->Get<SphereCollider>(); }

void CarController::CameraToHome() const {
    if (!Camera::Main() || !ForCam()) return;
    Camera::Main()->Object().SetPosition(ForCam()->Position());
    Camera::Main()->Object().SetRotation(ForCam()->Rotation());
}

void CarController::OnContactBegan(const Contact& collision) {
    ++contacts;
    // The third terrain contact makes it land; one or two leave the flag as it was.
    if (collision.object.Layer() == Layers::Terrain) isOnGround |= ++groundContacts > MIN_GROUND_CONTACTS;
}

void CarController::OnContactEnded(const Contact& collision) {
    // One terrain contact left is enough here, so the car leaves the ground only with the last.
    if (collision.object.Layer() == Layers::Terrain) isOnGround = --groundContacts != 0;
    // Also ends the state of a car that rested on something other than terrain.
    if (--contacts == 0) isOnGround = false;
}

void CarController::OnPhysicsStep() {
    if (!NetworkView() || !isAvailable) return;
    IsMine() ? MovePlayerOrOurBot() : AnimateClone();
}

// ---- Driving

float CarController::AccelerationProgress() const { return Ratio(std::abs(currentSpeed), affectedByTerrainSpeed); }

// The order matters: ChooseMode sets the flags and the engine's wanted speed that AvailableSpeed
// relies on, and StopWhenBlocked has to clear currentSpeed before DriveOnGround turns it into a
// velocity.
void CarController::MovePlayerOrOurBot() {
    ChooseMode();
    const float availableSpeed = AvailableSpeed();
    // A turn on the spot aims at 0 as braking does, but with the ratio for acceleration. With a
    // ratio of 0.1, a speed of 10 aimed at 0 becomes 9.
    currentSpeed = Lerp(currentSpeed, isTankTurning || IsSlowingDown() ? 0 : availableSpeed,
                        IsSlowingDown() ? brakingRatio : accelerationRatio);
    StopWhenBlocked();
    transmissionController->Receive();
    PlayDrivingSounds();
    isOnGround |= contacts > 0 && IsAtRest(); // on another car's roof, too
    // While this returns true the car is neither driven nor pulled down.
    if (RollBack(*rb)) {
        currentSpeed = 0;
    } else if (isOnGround) {
        DriveOnGround(availableSpeed);
    } else {
        // The pull is 60 at a standstill, 30 at half progress, and stays at 12 from a progress of
        // 0.8 upwards.
        const float pull = MoveTowards(MAX_FORCED_LANDING_QUALIFIER, MIN_FORCED_LANDING_QUALIFIER,
                                       AccelerationProgress() * MAX_FORCED_LANDING_QUALIFIER);
        rb->AddForce(-UP * pull, RigidBody::Force::Acceleration);
    }
    // Comes after the decisions above, which therefore go by the movement of the step before.
    MeasureStep();
    rb->SetCenterOfMass(newCenterOfMass);
}

/// Steering without throttle turns it on the spot; with the brake held it first takes a run, for a police turn.
void CarController::ChooseMode() {
    joystickXAxis = std::clamp(XAxisControl(), -1.f, 1.f);
    // Past half steering, a throttle of 0.3 becomes 1 and one of -0.3 becomes -1.
    joystickYAxis = std::abs(joystickXAxis) > INPUT_THRESHOLD ? Sign(YAxisControl()) : YAxisControl();
    const bool isBrakeButtonPressed = DeviceInput::ButtonHeld("Brake") || HandBrakeButton::IsPressed();
    const bool onlySteers = !IsReleased(joystickXAxis) && IsReleased(joystickYAxis);
    // isHandBraking is still that of the last step here. The run goes on until progress passes the
    // threshold and sets it; from the next step on this is false, and the hand brake holds for as
    // long as the button does.
    const bool isArcadePoliceTurning = onlySteers && isBrakeButtonPressed && !isHandBraking;
    isTankTurning = onlySteers && !isArcadePoliceTurning;
    // Steering alone also drives the engine, forwards to either side: -0.7 gives a throttle of
    // 0.7.
    if (onlySteers) joystickYAxis = std::abs(joystickXAxis);
    if (std::max(std::abs(joystickXAxis), std::abs(joystickYAxis)) > ACTIVITY_THRESHOLD) MarkActivity();

    engineController->SetAcceleration(MaxSpeed() * joystickYAxis);
    isHandBraking = isArcadePoliceTurning ? AccelerationProgress() > arcadePoliceTurningAccelerationThreshold
                                          : isBrakeButtonPressed;
    // The hand brake takes precedence, so both are never set here at once.
    isBraking = engineController->IsChangingDirection() && !isHandBraking;
}

/// What the engine gives, less what a climb takes.
float CarController::AvailableSpeed() {
    const Vector3 forward = Object().Forward();
    // The heading with its rise taken out, against which the slope is measured.
    const Vector3 level = Normalized(ProjectOnPlane(forward, UP));
    const float push = Sign(engineController->Torque());
    // Negative when the car climbs in the direction the engine pushes, positive when it descends;
    // push turns the sign round for reversing.
    const float climbingAngle =
        push * DEGREES_PER_RADIAN *
        std::atan2(glm::dot(Object().Right(), glm::cross(level, forward)), glm::dot(level, forward));
    const float slope = climbingAngle * climbingResistanceQualifier * MaxSpeed();
    // A square that keeps its sign: -3 gives -9 and 3 gives 9, so steep slopes weigh far more than
    // gentle ones.
    const float climbingResistance = slope * std::abs(slope);
    // A climb lowers the top speed, to 0 at worst, and a descent can't raise it: 20 with a
    // resistance of -9 leaves 11.
    affectedByTerrainSpeed = std::clamp(MaxSpeed() + climbingResistance, 0.f, MaxSpeed());

    // Multiplied by push so that a climb also weakens reversing: a torque of -15 with a resistance
    // of -9 gives -6. A turn on the spot leaves the slope out here and feels it only through the
    // clamp.
    const float output =
        isTankTurning ? engineController->RequiredTorque() : engineController->Torque() + climbingResistance * push;
    return std::clamp(output, -affectedByTerrainSpeed, affectedByTerrainSpeed) *
           (isMovingBackwards ? backwardsRatio : 1);
}

void CarController::StopWhenBlocked() {
    const bool isStuck = horizontalTransformVelocity < STUCK_STEP && !engineController->IsAccelerating();
    // A skidding car stops just the same, but without the sound.
    if (isStuck && !IsSkidding()) AudioDispatcher::PlayClipAtPosition(stuckSound, Object().Position());
    // A sudden change counts as a crash even if the car still moves: steps of 0.5 and then 0.1
    // metres differ by 0.4, which is over the limit.
    if (!isStuck && deltaHorizontalTansformVelocity <= PRIMARY_HORIZONTAL_COLLISION_DETECTION_THRESHOLD) return;
    engineController->Stop();
    currentSpeed = 0;
}

void CarController::DriveOnGround(float availableSpeed) {
    // Turning grows with speed. Under the hand brake it follows currentSpeed, which is dying away,
    // and not what the engine could give.
    const float affectedByControlsRotationSpeed = joystickXAxis * (isHandBraking ? currentSpeed : availableSpeed) *
                                                  (IsSlowingDown() ? brakeRotationRatio : rotationRatio) *
                                                  (isTankTurning ? tankTurningRotationRatio : 1) *
                                                  (isMovingBackwards ? backwardsRotationRatio : 1);
    // Slowing down is asked first, so it also decides for a turn on the spot with the brake held.
    const float turnShare = IsSlowingDown() ? brakeRotationAccelerationRatio
                            : isTankTurning ? tankTurningRotationAccelerationRatio
                                            : rotationAccelerationRatio;
    currentRotationSpeed = Lerp(currentRotationSpeed, affectedByControlsRotationSpeed, turnShare);

    Vector3 requiredLocalVelocity = LocalVelocity();
    // Replaces only the forward part; the upward part stays as physics left it, so falls and bumps
    // still work.
    requiredLocalVelocity.z = std::abs(currentSpeed) > MIN_SPEED ? currentSpeed : 0;
    // Sideways slip is cut to a share while slowing down, removed when the car doesn't turn, and
    // otherwise grows with the engine's progress.
    requiredLocalVelocity.x *= IsSlowingDown() ? brakeDriftRatio
                               : IsReleased(currentRotationSpeed)
                                   ? 0
                                   : driftRatio * engineController->AccelerationProgress();
    rb->SetVelocity(Object().DirectionToWorld(requiredLocalVelocity));
    // Set only now, so the rotation speed above still went by the direction of the last step on
    // the ground.
    isMovingBackwards = joystickYAxis < 0;

    // A slower turn isn't written, which leaves the body's own spin alone.
    if (std::abs(currentRotationSpeed) <= MIN_ROTATION_SPEED) return;
    Vector3 requiredLocalAngularVelocity = LocalAngularVelocity();
    requiredLocalAngularVelocity.y =
        isMovingBackwards && *ProfileInfo::isInvert ? -currentRotationSpeed : currentRotationSpeed;
    rb->SetAngularVelocity(Object().DirectionToWorld(requiredLocalAngularVelocity));
}

bool CarController::IsAtRest() const {
    return horizontalTransformVelocity < STUCK_STEP && verticalTransformVelocity < STUCK_STEP;
}

void CarController::MeasureStep() {
    const Vector3 position = Object().Position();
    const Vector3 step = position - std::exchange(storedVehiclePosition, position);
    const float across = std::hypot(step.x, step.z);
    const float rise = std::abs(step.y);
    odometer += across;
    // Steps of 0.5 and then 0.2 metres give 0.3: enough for the crash sound, too little to stop
    // the engine.
    deltaHorizontalTansformVelocity = std::abs(std::exchange(horizontalTransformVelocity, across) - across);
    // It is the change that counts, so falling at a steady rate isn't noticed, but an abrupt end
    // is: from 0.1 metres to 0 is over the limit.
    isFallen = std::abs(std::exchange(verticalTransformVelocity, rise) - rise) > VERTICAL_COLLISION_DETECTION_THRESHOLD;
    if (isFallen)
        AudioDispatcher::PlayClipAtPosition(CollectionExtensions::GetRandomItemOrDefault(jumpSounds), position);
}

// ---- Copies

void CarController::AnimateClone() {
    transmissionController->Follow(*this);
    // Uses the copy's forward velocity, since this path doesn't run the engine controller.
    SetEngineNoise(Ratio(LocalVelocity().z, MaxSpeed()));
}

void CarController::StoreCloneRotation() { cloneRotation.Store(Object().Rotation()); }

Vector3 CarController::AngularVelocity() const {
    // A copy derives it from the rotations that StoreCloneRotation has saved.
    return IsMine() ? VehicleController::AngularVelocity() : cloneRotation.AngularVelocity();
}

// ---- Sounds

bool CarController::IsSkidding() const { return skidAudio && skidAudio->IsPlaying(); }

void CarController::PlayDrivingSounds() {
    // After a fall MeasureStep has already played its own sound, so no crash is added to it.
    if (deltaHorizontalTansformVelocity > SECONDARY_HORIZONTAL_COLLISION_DETECTION_THRESHOLD && !IsSkidding() &&
        !isFallen) {
        AudioDispatcher::PlayClipAtPosition(CollectionExtensions::GetRandomItemOrDefault(crashSounds),
                                            Object().Position());
    }
    SetEngineNoise(engineController->AccelerationProgress());
    if (!skidAudio) return;
    // Started only when silent, or the loop would begin anew each step. Leaving the ground doesn't
    // stop it; the end of slowing down does.
    if (IsSlowingDown() && isOnGround && !IsSkidding()) skidAudio->Play();
    if (!IsSlowingDown() && IsSkidding()) skidAudio->Stop();
}

AudioSource* CarController::AddSoundLoop(const Sound& clip, float maxDistance) const {
    AudioSource* source = AudioDispatcher::CreateAudioSource(Object(), AudioDispatcher::Channel::Master);
    // Callers store the null, and the code that uses these loops checks for it.
    if (!source) return nullptr;
    source->clip = clip;
    source->loop = true;
    source->volume = Settings::SoundVolume();
    source->spatialBlend = IsMine() ? 0 : 1;
    source->maxDistance = maxDistance;
    return source;
}

/// It runs while the car is in play.
void CarController::SetEngineAudio() { engineAudio = AddSoundLoop(engineSound, DEFAULT_SOUND_DISTANCE); }
void CarController::SetTurretAudio() { turretAudio = AddSoundLoop(turretRotationSound, TURRET_SOUND_DISTANCE); }

void CarController::SetSkidAudio() {
    // Copies get no skid loop, so IsSkidding is false for them.
    if (IsMine()) skidAudio = AddSoundLoop(skidSound, DEFAULT_SOUND_DISTANCE);
}

void CarController::SetEngineNoise(float t) {
    if (!engineAudio) return;
    // With a maxEnginePitch of 2, a progress of 0.5 gives a pitch of 1.5.
    engineAudio->pitch = Lerp(1, maxEnginePitch, t);
    // Reads the setting again on each call, so a changed volume is picked up while driving.
    engineAudio->volume = Settings::SoundVolume() * Lerp(1, maxEngineVolume, t);
}

} // namespace game
