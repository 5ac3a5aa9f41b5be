/*
 * Flies a vehicle from its throttle, sticks or device tilt, and turns it back at the edge of the
 * map. FlyByThrottle sets currentSpeed once a frame, and FlyAlongHull turns it into velocity in
 * the physics step. An own vehicle takes its speed from the throttle, a copy from the streamed
 * velocity. For the main vehicle, a routine started at the end of the set-up compares the position
 * with two zones, an outer turn and a warning, and shares worldMapCenterDirection and
 * outOfMapRotated with the routine that does the turning.
 */
#include "game/vehicles/flight/FlightController.h"

#include "engine/audio/AudioSource.h"
#include "engine/input/DeviceInput.h"
#include "engine/math/Angles.h"
#include "engine/math/Numbers.h"
#include "engine/math/Rotations.h"
#include "engine/math/Scalars.h"
#include "engine/math/Vectors.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/Camera.h"
#include "engine/render/Quality.h"
#include "game/battle/map/Map.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/battle/ui/Notifier.h"
#include "game/core/events/EventId.h"
#include "game/core/events/EventInfo.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/settings/Settings.h"
#include "game/input/Input.h"
#include "game/input/JoystickManager.h"
#include "game/input/flight/ThrottleLevel.h"
#include "game/tutorial/battle/BattleTutorial.h"
#include "game/weapons/guns/Weapon.h"
#include "game/weapons/shells/ShellPoolManager.h"

namespace game {

using namespace engine;

namespace {

constexpr float SAME_SPEED = 0.000001f;    ///< metres a second
constexpr float HEADING_HOME_ANGLE = 25;   ///< degrees off the centre at which the turn back ends
constexpr float OWN_MAX_ANGULAR_SPEED = 1; ///< radians a second
constexpr int QUALITY_LEVEL_OF_COPIES = 1;

} // namespace

Task<> FlightController::OnNetworkInstantiate(MessageInfo info) {
    const auto setUp = StartTask(VehicleController::OnNetworkInstantiate(info));
    co_yield Until(setUp);
    // The base set-up can end without success; nothing may be subscribed or read from the body
    // then.
    if (!isInitialized) co_return;

    subscriptions.Add(EventId::TankRespawned, On<&FlightController::OnTankRespawned>(this));
    subscriptions.Add(EventId::StartBurstFire, On<&FlightController::OnStartBurstFire>(this));
    subscriptions.Add(EventId::StopBurstFire, On<&FlightController::OnStopBurstFire>(this));
    // Everything below concerns only the vehicle that the player sits in: its camera, its turn
    // limit and the watch on the map edge.
    if (!IsMain()) co_return;

    subscriptions.Add(EventId::QualityLevelChanged, On<&FlightController::OnQualityLevelChanged>(this));
    if (const BattleGUI* screen = BattleGUI::Instance()) camera2d = screen->GuiCamera();
    CalcParameters();
    rb->maxAngularSpeed = OWN_MAX_ANGULAR_SPEED;
    Start(CheckOutOfMap());
}

void FlightController::OnDestroyed() {
    // Cleared first, so that no event reaches the object while the base takes it apart.
    subscriptions.Clear();
    VehicleController::OnDestroyed();
}

void FlightController::OnPhysicsStep() {
    // The set-up is asynchronous, so physics steps can come before the body is ready.
    if (isInitialized) MovePlayerOrOurBot();
}

void FlightController::OnTankRespawned(EventId, const EventInfo* info) {
    // The event names one player, and the other vehicles must keep their speed and heat.
    if (As<EventInfo_I>(info).int1 != PlayerId()) return;
    rb->SetAngularVelocity({});
    shipTransform->SetLocalRotation(NO_ROTATION);
    // Starts at the lowest flying speed and not at 0, since ApplyThrottle never asks for less.
    currentSpeed = minSpeed;
    GetWeapon(DefaultShellType())->InstantReload();
}

void FlightController::OnQualityLevelChanged() { ShellPoolManager::ReloadAllPools(); }

int FlightController::QualityLevel() const { return IsMine() ? Quality::Level() : QUALITY_LEVEL_OF_COPIES; }

void FlightController::SetEngineNoise(float t) {
    if (!engineAudio) return;
    engineAudio->pitch = Lerp(minEnginePitch, maxEnginePitch, t);
    engineAudio->volume = Settings::SoundVolume() * Lerp(minEngineVolume, maxEngineVolume, t);
}

// ---- Speed

void FlightController::CalcParameters() { acceleration = MaxSpeed() / ACCELERATION_RATIO; }

// This share counts from a standstill, PureAccelerationProgress from the minimum speed. With a
// range of 20 to 100 and a speed of 60, this gives 0.6 and the other 0.5.
float FlightController::AccelerationProgress() const { return Ratio(currentSpeed, MaxSpeed()); }

float FlightController::PureAccelerationProgress() const {
    return Ratio(currentSpeed - minSpeed, MaxSpeed() - minSpeed);
}

float FlightController::ThrottleLevelInputAxis() const { return Brimvale::Input::GetAxis("Accelerator"); }

void FlightController::ApplyThrottle(float throttle) {
    // An idle throttle still asks for minSpeed: in a range of 20 to 100, a throttle of 0 means 20
    // and 0.5 means 60.
    requiredSpeed = Lerp(minSpeed, MaxSpeed(), throttle);
    const float missing = requiredSpeed - currentSpeed;
    // Taken before the speed moves, so the frame that reaches the wanted speed still counts as
    // changing.
    accelerationDirection = std::abs(missing) < SAME_SPEED ? 0 : Sign(missing);
    currentSpeed = MoveTowards(currentSpeed, requiredSpeed, acceleration * Time::Delta());
}

void FlightController::FollowStreamedSpeed() {
    const float streamed = glm::length(correctVelocity);
    // For a copy, 1 stands for any change of speed, slowing down included.
    accelerationDirection = Approximately(currentSpeed, streamed) ? 0 : 1;
    if (IsSpeedChanging()) currentSpeed = MoveTowards(currentSpeed, streamed, acceleration * Time::Delta());
}

// Returns whether the vehicle may go on to act in this frame. The base frame runs even for an
// unavailable vehicle, but its speed and weapons stand still.
bool FlightController::FlyByThrottle() {
    if (!isInitialized) return false;
    VehicleController::OnFrame();
    if (!isAvailable) return false;

    if (IsMine()) {
        MoveStaticGunsight();
        ApplyThrottle(*ThrottleLevel::Value);
    } else {
        FollowStreamedSpeed();
        if (burst) PrimaryFire();
    }
    if (IsSpeedChanging()) MarkActivity();
    return isAvailable;
}

// ---- Motion

void FlightController::FlyAlongHull() {
    // Overwrites the whole velocity in each step, so sideways drift and pushes from collisions do
    // not build up.
    rb->SetVelocity(shipTransform->Forward() * currentSpeed);
    rb->AddForce(Object().Forward() * acceleration, RigidBody::Force::Acceleration);
}

void FlightController::StopIfFlyingBackwards() {
    if (glm::dot(rb->Velocity(), shipTransform->Forward()) < 0) rb->SetVelocity({});
}

void FlightController::Steer(const Vector3& axis, bool isHeld, float torque, float torqueBrake) {
    // When the stick is free, the torque works against the spin about this axis alone: 0.5 radians
    // a second with a brake of 0.1 s gives -5.
    const float amount = isHeld ? torque : Ratio(-glm::dot(LocalAngularVelocity(), axis), torqueBrake);
    rb->AddLocalTorque(axis * amount, RigidBody::Force::Acceleration);
}

void FlightController::Bank(float roll, float share) {
    const Vector3 angles = shipTransform->LocalAngles();
    // Only the roll changes. LerpAngle takes the short way round, so going from 350 to 10 degrees
    // passes through 0 and not 180.
    shipTransform->SetLocalAngles({angles.x, angles.y, LerpAngle(angles.z, roll, share)});
}

void FlightController::TurnTowards(const Vector3& direction) {
    // The step grows with the frame time, so the rate of turn does not depend on the frame rate.
    Object().SetRotation(
        RotateTowards(Object().Rotation(), LookRotation(direction), stabilizationSpeed * Time::Delta()));
}

// ---- Sticks and tilt

bool FlightController::IsSteeredByTilt() { return *ProfileInfo::controlOption == ControlOption::gyroscope; }

float FlightController::XAxisControl() const {
    // An open window takes the controls, and the vehicle flies straight on.
    if (BattleGUI::IsWindowOnScreen()) return 0;
    if (IsSteeredByTilt()) return GetAccelerometerValForScreenDimmension(true);
    return Brimvale::Input::GetAxis("Turn Left/Right");
}

float FlightController::YAxisControl() const {
    if (BattleGUI::IsWindowOnScreen()) return 0;
    if (IsSteeredByTilt()) return GetAccelerometerValForScreenDimmension(false);
    const float stick = Brimvale::Input::GetAxis("Turn Up/Down");
    return *ProfileInfo::isInvert ? -stick : stick;
}

// Gives the tilt in whole degrees from the calibrated neutral position. The horizontal one is a
// plain scale, not a true angle: a difference of 0.5 gives 45.
int FlightController::GetAccelerometerAngleForScreenDimension(bool isHorizontal) {
    const Vector3 now = DeviceInput::Acceleration();
    const Vector3 neutral = *ProfileInfo::initialAcceleration;
    if (isHorizontal) return Truncate(std::clamp(now.x - neutral.x, -1.f, 1.f) * 90);

    // DeltaAngle brings the Euler angle into the range around 0, so 350 becomes -10. A tilt of 90
    // degrees or more is dropped as 0, not held at the limit.
    const float angle = DeltaAngle(0, ToEuler(FromTo(neutral, now)).x);
    return std::abs(angle) < 90 ? Truncate(angle) : 0;
}

float FlightController::NormalizeAccelerometerAngle(bool isHorizontal) const {
    return static_cast<float>(GetAccelerometerAngleForScreenDimension(isHorizontal)) / 90;
}

float FlightController::GetAccelerometerValForScreenDimmension(bool isHorizontal) const {
    const float tilt = NormalizeAccelerometerAngle(isHorizontal);
    const JoystickManager* joysticks = JoystickManager::Instance();
    // Outside the dead zone the tilt counts in full, with nothing subtracted: for a zone of 0.1, 8
    // degrees (0.089) give 0, while 18 degrees give 0.2.
    if (std::abs(tilt) < accelerometerDeadZone || !joysticks) return 0;
    if (isHorizontal) return tilt * joysticks->HorizontalGyroQualifier();
    return tilt * joysticks->VerticalGyroQualifier() * (*ProfileInfo::isInvert ? -1.f : 1.f);
}

// ---- The edge of the map

bool FlightController::IsFireLesson() {
    return ProfileInfo::IsBattleTutorial() && BattleTutorial::CurrentBattleLesson() == BattleLessons::fire;
}

void FlightController::RefreshMapCenterDirection() {
    // The length is left as it is, because only the direction matters to the angle and to the sign
    // of the dot product.
    worldMapCenterDirection = Map::MapCenterPos() - Object().Position();
}

// Being outside is not enough: the nose must also point away from the centre, so a vehicle already
// on its way home is left alone. A missing zone counts as not leaving.
bool FlightController::IsLeavingZone(const Collider* zone) const {
    return zone && !zone->Bounds().Contains(Object().Position()) &&
           glm::dot(Object().Forward(), worldMapCenterDirection) < 0;
}

Routine FlightController::CheckOutOfMap() {
    while (true) {
        co_yield Seconds(checkOutOfMapDelay);
        // IsLeavingZone reads this direction, so it has to be fresh before both tests below.
        RefreshMapCenterDirection();
        if (IsLeavingZone(Map::OutOfMapCol()) && !IsFireLesson()) Start(RotateToMapCenter());

        // A dead aeroplane follows its wreck down, and the warning would outlast the respawn.
        if (!isAvailable || !IsLeavingZone(Map::OutOfMapWarningCol())) {
            Notifier::StopOutOfMapNotify();
            // Clears the mark that RotateToMapCenter leaves, so the next trip over the edge warns
            // again.
            outOfMapRotated = false;
        } else if (!outOfMapRotated && !IsFireLesson()) {
            Notifier::ShowOutOfMapNotify();
        }
    }
}

Routine FlightController::RotateToMapCenter() {
    // Starts at more than 90 degrees, since only a vehicle heading away is sent here, and ends
    // within 25.
    while (Angle(Object().Forward(), worldMapCenterDirection) > HEADING_HOME_ANGLE) {
        // The vehicle keeps flying while it turns, so the way to the centre shifts with every
        // frame.
        RefreshMapCenterDirection();
        TurnTowards(worldMapCenterDirection);
        co_yield NextFrame;
    }
    // Keeps the warning from being shown again until CheckOutOfMap finds the vehicle no longer
    // leaving.
    outOfMapRotated = true;
}

} // namespace game
