#pragma once
#include "engine/math/Curve.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/core/events/Dispatcher.h"

namespace game {

class FlightController;

/// Rides on a flying vehicle, with the main camera as its child behind it. It widens the view at speed, and shakes when
/// the vehicle speeds up or is hit.
class FlightCameraController : public BattleCamera {
public:
    static FlightCameraController* FlightCamInstance(); ///< none in a battle of another kind

    float accelerationThreshold = 0.35f; ///< share of the range of speeds above which the view widens
    float acceleratedCamFOV = 72;
    float accelerationFOVChangeSpeed = 250; ///< degrees a second
    float respawnedCamFOV = 180;            ///< from which a helicopter's view closes in
    float respawnFOVChangeSpeed = 230;      ///< not read
    float aimedCamFOV = 40;                 ///< not read
    // The spring by which a helicopter's camera shakes.
    float shakingStartSpeed = 10;
    float accelerationRatio = 1;
    float vibrationFadeRatio = 0.99f;
    float damageShakingAmplitude = 0.3f; ///< metres
    float damageShakingSpeedMin = 2;     ///< runs through its curve in a second
    float damageShakingSpeedMax = 4;
    engine::Curve damageShakingCurve;
    float accelerationShakingAmplitudePosition = 0.05f; ///< metres
    float accelerationShakingAmplitudeLook = 1;
    float accelerationAccumulationMultiplier = 7;
    float accelerationAccumulationDecreaseSpeed = 0.8f;
    engine::Curve accelerationShakingCurveX;
    engine::Curve accelerationShakingCurveY;
    // Shares of the remaining turn in one physics step: of this object and of the main camera.
    float rotationSmooth = 0.1f;
    float childRotationSmooth = 0.25f;
    float noiseDuration = 0.6f; ///< seconds
    engine::Ref<engine::SceneObject> noiseEffect;

    bool IsDamageShaking = false;
    /// Nothing while it still shakes from another hit.
    void DamageShake(const engine::Vector3& shakingVector);

    void SwitchToKiller() override;
    void OnCreated() override;
    void OnPhysicsStep() override;

    BOOST_DESCRIBE_CLASS(FlightCameraController, (BattleCamera),
                         (accelerationThreshold, acceleratedCamFOV, accelerationFOVChangeSpeed, respawnedCamFOV,
                          respawnFOVChangeSpeed, aimedCamFOV, shakingStartSpeed, accelerationRatio, vibrationFadeRatio,
                          damageShakingAmplitude, damageShakingSpeedMin, damageShakingSpeedMax, damageShakingCurve,
                          accelerationShakingAmplitudePosition, accelerationShakingAmplitudeLook,
                          accelerationAccumulationMultiplier, accelerationAccumulationDecreaseSpeed,
                          accelerationShakingCurveX, accelerationShakingCurveY, rotationSmooth, childRotationSmooth,
                          noiseDuration, noiseEffect),
                         (), ())

protected:
    void Init() override;
    void SwitchToMyVehicle() override;
    void OnVehicleKilled(EventId id, const EventInfo* info) override;
    void OnBattleEnd() override;
    void OnTargetAimed(EventId, const EventInfo*) override {}
    void OnZoomBtn() override {}
    void CamRegularMotion() override;
    void ShowKillerMotion() override { CamRegularMotion(); }
    void ZoomMotion() override {}

    virtual void OnShellHit(EventId id, const EventInfo* info);
    virtual void SwitchOffShaking();
    virtual engine::Routine DamageShaking(engine::Vector3 direction);
    void SetAccelerationFOV();

    engine::Ref<FlightController> myFlight;
    engine::Ref<FlightController> flightInView; ///< the own one or the killer

private:
    engine::Vector3 AccelerationShake(float amplitude) const;
    void OnTankTakesDamage(EventId id, const EventInfo* info);
    engine::Routine ScreenNoiseAppearing();
    void SwitchNoise(bool active);

    engine::Vector3 initialCamPosition{};
    engine::Quaternion initialCamRototation = engine::NO_ROTATION;
    bool noiseIsOnScreen = false;
    float previousAccelerationProgress = 0;
    float accumulatedAcceleration = 0;
    engine::RoutineHandle damageShakeRoutine;
    engine::RoutineHandle screenNoiseRoutine;
};

} // namespace game
