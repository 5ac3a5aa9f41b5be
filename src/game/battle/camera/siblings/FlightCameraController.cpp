/*
 * Moves a rig of two parts in physics steps: this object sits on the viewed vehicle and turns
 * towards the look point, while the main camera below it keeps an offset and turns at its own
 * rate. Two events add effects as routines: a shell hit swings the camera's local position, and
 * damage puts noise on the screen for a while. Init stores the rest pose to which a switch of
 * vehicle and the end of a shake return. The flag for the shake decides who may write the local
 * position, the routine or the regular motion.
 */
#include "game/battle/camera/siblings/FlightCameraController.h"

#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/random/Random.h"
#include "engine/render/Camera.h"
#include "game/battle/camera/siblings/VehicleCameraCollision.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/events/EventId.h"
#include "game/core/events/EventInfo.h"
#include "game/vehicles/flight/FlightController.h"
#include "game/weapons/shells/DamageMessage.h"

namespace game {

using namespace engine;

FlightCameraController* FlightCameraController::FlightCamInstance() {
    return dynamic_cast<FlightCameraController*>(Instance());
}

void FlightCameraController::OnCreated() {
    BattleCamera::OnCreated();
    Dispatcher::Subscribe(EventId::TankTakesDamage, On<&FlightCameraController::OnTankTakesDamage>(this));
    Dispatcher::Subscribe(EventId::ShellHit, On<&FlightCameraController::OnShellHit>(this));
}

void FlightCameraController::Init() {
    BattleCamera::Init();
    myFlight = dynamic_cast<FlightController*>(myVehicle.Get());
    initialCamPosition = myFlight->cameraPosition;
    initialCamRototation = camTransform->LocalRotation();
    camTransform->SetLocalPosition(initialCamPosition);
    // GetOrAdd keeps a repeated Init from adding a second one.
    camTransform->GetOrAdd<VehicleCameraCollision>();
}

void FlightCameraController::SwitchToMyVehicle() {
    BattleCamera::SwitchToMyVehicle();
    flightInView = myFlight;
    camTransform->SetLocalPosition(initialCamPosition);
    camTransform->SetLocalRotation(initialCamRototation);
}

void FlightCameraController::SwitchToKiller() {
    BattleCamera::SwitchToKiller();
    // Without a killer the view stays on the vehicle it had. A killer that does not fly leaves it
    // empty, and OnPhysicsStep then moves nothing.
    if (killer) flightInView = dynamic_cast<FlightController*>(killer.Get());
}

void FlightCameraController::OnVehicleKilled(EventId id, const EventInfo* info) {
    const auto& kill = As<EventInfo_III>(info);
    if (kill.int1 != BattleController::MyPlayerId() && kill.int2 != BattleController::MyPlayerId()) return;
    BattleCamera::OnVehicleKilled(id, info);
    // A stopped routine does not reach its last line, so what it would have put back is put back
    // here by hand.
    screenNoiseRoutine.Stop();
    SwitchNoise(false);
    damageShakeRoutine.Stop();
    SwitchOffShaking();
}

void FlightCameraController::OnBattleEnd() {
    StopRoutines();
    SwitchNoise(false);
}

// ---- Motion

void FlightCameraController::OnPhysicsStep() {
    if (currentState && myFlight && flightInView && lookPointTransform) currentState->CamMotion();
}

void FlightCameraController::CamRegularMotion() {
    const SceneObject& followed = flightInView->Object();
    const Vector3 lookPoint = lookPointTransform->Position();
    Object().SetPosition(followed.Position());
    const Quaternion heading = LookRotation(lookPoint - followed.Position(), followed.Up());
    // Each step turns by a share of what is left: at 0.1, about 0.9^10 = 35% of a turn remains
    // after ten steps.
    Object().SetRotation(Nlerp(Object().Rotation(), heading, rotationSmooth));
    // The shake routine writes the camera's local position meanwhile, and the lines below would
    // overwrite it.
    if (IsDamageShaking) return;

    const float progress = flightInView->PureAccelerationProgress();
    const float rise = std::max(progress - previousAccelerationProgress, 0.f);
    // Only a rise in progress adds to the sum, which then drains towards zero. Going from 0.2 to
    // 0.3 adds 0.1 * 7 = 0.7, and a step of 0.02 s takes 0.8 * 0.02 = 0.016 away.
    accumulatedAcceleration = MoveTowards(accumulatedAcceleration + rise * accelerationAccumulationMultiplier, 0,
                                          accelerationAccumulationDecreaseSpeed * Time::FixedDelta());
    // A negative progress is not stored, so coming back from one counts only as far as it exceeds
    // the last value that was not negative.
    if (progress >= 0) previousAccelerationProgress = progress;

    camTransform->SetLocalPosition(flightInView->cameraPosition +
                                   AccelerationShake(accelerationShakingAmplitudePosition));
    // Measured after the move above, so that the camera turns from where it now stands.
    const Vector3 way = lookPoint + AccelerationShake(accelerationShakingAmplitudeLook) - camTransform->Position();
    camTransform->SetRotation(Nlerp(camTransform->Rotation(), LookRotation(way, Object().Up()), childRotationSmooth));
    SetAccelerationFOV();
}

Vector3 FlightCameraController::AccelerationShake(float amplitude) const {
    // The sum runs through the curves again and again: 2.3 is read at 0.3. Each call draws new
    // random factors, so place and look do not shake alike.
    const float phase = Repeat(accumulatedAcceleration, 1);
    return Vector3{accelerationShakingCurveX(phase) * Random::Range(0.25f, 1.f),
                   accelerationShakingCurveY(phase) * Random::Range(0.25f, 1.f), 0} *
           amplitude;
}

void FlightCameraController::SetAccelerationFOV() {
    // Once the own vehicle is unavailable the speed counts as zero, which lets the view return to
    // its default width even while a killer is followed.
    const float speed = myFlight->IsAvailable() ? flightInView->CurrentSpeed() : 0;
    // For the own vehicle with speeds from 20 to 120, the threshold of 0.35 is passed above 55.
    const float share = Ratio(speed - myFlight->minSpeed, flightInView->MaxSpeed() - flightInView->minSpeed);
    mainCam->fieldOfView =
        MoveTowards(mainCam->fieldOfView, share > accelerationThreshold ? acceleratedCamFOV : defaultCamFOV,
                    accelerationFOVChangeSpeed * Time::StepDelta());
}

// ---- Hits

void FlightCameraController::OnShellHit(EventId, const EventInfo* info) {
    const DamageMessage hit = DamageMessage::FromPayload(info);
    if (hit.victimId != BattleController::MyPlayerId() || !myFlight || !myFlight->IsAvailable()) return;
    if (const VehicleController* attacker = BattleController::FindVehicle(hit.attackerId)) {
        // The hit point is in the vehicle's space and has to go to the world first, as the
        // attacker's position is there. If the attacker is no longer found, there is no direction
        // and no shake.
        DamageShake(Normalized(attacker->Object().Position() - myFlight->Object().PointToWorld(hit.point)));
    }
}

void FlightCameraController::DamageShake(const Vector3& shakingVector) {
    if (!IsDamageShaking) damageShakeRoutine = Start(DamageShaking(shakingVector));
}

Routine FlightCameraController::DamageShaking(Vector3 direction) {
    IsDamageShaking = true;
    // Runs through the curve in a second: 2 makes the shake last half a second, 4 a quarter.
    const float rate = Random::Range(damageShakingSpeedMin, damageShakingSpeedMax);
    const Vector3 start = camTransform->LocalPosition();
    const Vector3 swing = camTransform->DirectionToLocal(direction) * damageShakingAmplitude;
    for (float progress = 0; progress < 1;) {
        // Set from the stored start and not from the last frame, so the swings do not add up.
        camTransform->SetLocalPosition(start + swing * damageShakingCurve(progress));
        progress += Time::Delta() * rate;
        co_yield NextFrame;
    }
    SwitchOffShaking();
}

void FlightCameraController::SwitchOffShaking() {
    // Back to the rest position and not to where the shake began, since that place may include a
    // part of the acceleration's shake.
    camTransform->SetLocalPosition(initialCamPosition);
    IsDamageShaking = false;
}

void FlightCameraController::OnTankTakesDamage(EventId, const EventInfo* info) {
    // A hit while the noise is on does not prolong it: with 0.6 s, one that comes after 0.3 s
    // leaves the end where it was.
    if (DamageMessage::FromPayload(info).victimId != BattleController::MyPlayerId() || noiseIsOnScreen) return;
    screenNoiseRoutine = Start(ScreenNoiseAppearing());
}

Routine FlightCameraController::ScreenNoiseAppearing() {
    SwitchNoise(true);
    co_yield Seconds(noiseDuration);
    SwitchNoise(false);
}

void FlightCameraController::SwitchNoise(bool active) {
    if (!noiseEffect) return;
    noiseIsOnScreen = active;
    noiseEffect->SetActive(active);
}

} // namespace game
