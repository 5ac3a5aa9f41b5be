#pragma once
#include "game/core/events/BusSubscriptions.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/ground/CloneRotation.h"
#include "game/weapons/aiming/AimPointInfo.h"

namespace game {

class EngineController;
class TransmissionController;

/// The car: it drifts, brakes and turns by arcade rules. Its gun fires by itself at a near target; the fire control
/// launches missiles. It has no bot.
class CarController : public VehicleController {
public:
    static constexpr float CORRECTION_TIME = 0.8f;
    static constexpr float MAX_SHOOT_ANGLE = 45;
    static constexpr float VERTICAL_AUTO_AIM = 20;
    static constexpr float HORIZONTAL_AUTO_AIM = 3.25f;
    static constexpr float MAX_AUTOFIRE_DISTANCE_SQR = 3600;
    static constexpr ShellType SECONDARY_WEAPON_SHELL = ShellType::Missile_Med;

    using Point = engine::Ref<engine::SceneObject>;
    using Sound = engine::Asset<engine::AudioClip>;

    Point cannonEnd, indicatorPoint, bumper, critZones;
    std::vector<Point> rocketLaunchPoints;
    engine::Ref<engine::Collider> bodyCollider, turretCollider; ///< the car is hidden while the camera is in one
    engine::Ref<EngineController> engineController = engine::needed;
    engine::Ref<TransmissionController> transmissionController = engine::needed;
    float climbingResistanceQualifier = 0.009f;
    Vector3 newCenterOfMass{};
    float maxEnginePitch = 1.7f;
    float maxEngineVolume = 1.8f;
    Sound stuckSound; ///< in every physics step in which it stands without throttle
    Sound skidSound;
    std::vector<Sound> crashSounds, jumpSounds;
    // Shares of the way to the wanted speed or turn rate, in each physics step.
    float accelerationRatio = 0.5f;
    float brakingRatio = 0.045f;
    float rotationAccelerationRatio = 0.1f;
    float brakeRotationAccelerationRatio = 0.2f;
    float tankTurningRotationAccelerationRatio = 0.8f;
    // Factors on the speed and on the turn rate, which is the speed times the steering.
    float backwardsRatio = 0.65f;
    float rotationRatio = 0.15f;
    float backwardsRotationRatio = 2.15f;
    float brakeRotationRatio = 0.5f;
    float tankTurningRotationRatio = 1.5f;
    // What a physics step leaves of the sideways speed.
    float driftRatio = 0.955f;
    float brakeDriftRatio = 0.980025f;
    float arcadePoliceTurningAccelerationThreshold = 0.8f; ///< of `AccelerationProgress`; then the hand brake bites
    float gunHeatPerShot = 0.045f;
    float coolingSpeed = 0.25f;

    // Of the last physics step.
    bool IsOnGround() const { return isOnGround; }
    bool IsBraking() const { return isBraking; }
    bool IsHandBraking() const { return isHandBraking; }
    bool IsTankTurning() const { return isTankTurning; }
    float JoystickXAxis() const { return joystickXAxis; }
    float HorizontalTransformVelocity() const { return horizontalTransformVelocity; } ///< metres in that step
    float CurrentSpeed() const override { return currentSpeed; }
    float AccelerationProgress() const; ///< share of the speed that the slope allows

    engine::SceneObject* Turret() const override { return turret.Get(); }
    engine::SceneObject* ShotPoint() const override { return shotPoint.Get(); }
    engine::SceneObject* CannonEnd() const override { return cannonEnd.Get(); }
    /// Aiming wants a hand that sees the target; here that is the gun.
    engine::SceneObject* WeaponInRightHandShotPoint() const override { return ShotPoint(); }
    engine::SphereCollider* ColliderForEnemyAiming() const override; ///< that of its body
    Vector3 AngularVelocity() const override;
    float MaxShootAngle() const override { return MAX_SHOOT_ANGLE; }
    void CameraToHome() const;

    engine::Task<> OnNetworkInstantiate(engine::MessageInfo info) override;
    void UpdateBotTemplates(VehicleController&) override {}
    void OnFrame() override;
    void OnPhysicsStep() override;
    void OnContactBegan(const engine::Contact& collision) override;
    void OnContactEnded(const engine::Contact& collision) override;
    void OnDestroyed() override;
    void MovePlayerOrOurBot() override;
    void AnimateClone() override;
    void StoreCloneRotation() override;
    void Respawn(Vector3 position, Quaternion rotation, bool restoreLife) override;

    void Aiming() override;
    float WeaponReloadingProgress() const override; ///< the heat of the gun
    float GetHeating(ShellType type) const override { return type == ShellType::Usual ? gunHeatPerShot : 0; }
    float GetCooling(ShellType type) const override { return type == ShellType::Usual ? coolingSpeed : 0; }
    bool IsRequirePrimaryFire() const override;
    bool IsRequireSecondaryFire() const override;
    bool PrimaryFire() override;
    void UseSecondaryWeapon();
    void SecondaryFire(ShellType shellType, int targetId, Vector3 aimPointLocalToTarget) override;
    void StartBurst() override;
    void StopBurst() override;

protected:
    float OdometerRatioLegacy() const override { return 1; }
    float SpeedRatioLegacy() const override { return 1; }
    float CorrectionTime() const override { return CORRECTION_TIME; }
    bool NeedCorrectAimY() const override { return true; }
    float VertAimCapture() const override { return VERTICAL_AUTO_AIM; }
    float HorizAimCapture() const override { return HORIZONTAL_AUTO_AIM; }
    engine::SceneObject* IndicatorPoint() const override { return indicatorPoint.Get(); }
    engine::SceneObject* CritZones() const override { return critZones.Get(); }
    engine::SceneObject* Bumper() const override { return bumper.Get(); }

    bool FireButtonPressed() const override;
    void OnTargetAimed(EventId eventId, const EventInfo* info) override;
    void ApplyAvailability() override;
    void SetEngineAudio() override;
    void SetTurretAudio() override;
    void SetEngineNoise(float t) override;

private:
    // The driving step, in its order.
    void ChooseMode();
    float AvailableSpeed();
    void StopWhenBlocked();
    void PlayDrivingSounds();
    void DriveOnGround(float availableSpeed);
    void MeasureStep();
    bool IsAtRest() const;
    bool IsSlowingDown() const { return isBraking || isHandBraking; }
    bool IsSkidding() const;

    void SetSkidAudio();
    engine::AudioSource* AddSoundLoop(const Sound& clip, float maxDistance) const;

    void SetUpWeapons();
    void OnBurstFire(EventId eventId, const EventInfo* info);
    void OnSecondaryWeaponUsed(EventId eventId, const EventInfo* info);
    engine::SceneObject* NextPoint(const std::vector<Point>& points, std::size_t& index);
    engine::Task<> Launch(Point from, GunShellInfo shellInfo, ShellType shellType, int targetId);

    int contacts = 0;       ///< with whatever it touches
    int groundContacts = 0; ///< those with the terrain among them
    bool isOnGround = false;
    bool isBraking = false;
    bool isHandBraking = false;
    bool isTankTurning = false; ///< steers without throttle, on the spot
    bool isMovingBackwards = false;
    bool isFallen = false;
    float joystickXAxis = 0;
    float joystickYAxis = 0;
    float affectedByTerrainSpeed = 0;
    float currentSpeed = 0;
    float currentRotationSpeed = 0; ///< radians a second
    // Metres in the last physics step, and by how much that differs from the step before.
    float horizontalTransformVelocity = 0;
    float verticalTransformVelocity = 0;
    float deltaHorizontalTansformVelocity = 0;
    CloneRotation cloneRotation;
    engine::Ref<engine::AudioSource> skidAudio;

    BusSubscriptions bus;
    AimPointInfo aimPointInfo;
    std::size_t currentShotPointIndex = 0;
    std::size_t currentRocketLaunchPointIndex = 0;
    int currentTargetId = 0;
    bool wasMissingPointLogged = false;

    BOOST_DESCRIBE_CLASS(CarController, (VehicleController),
                         (cannonEnd, indicatorPoint, bumper, critZones, rocketLaunchPoints, bodyCollider,
                          turretCollider, engineController, transmissionController, climbingResistanceQualifier,
                          newCenterOfMass, maxEnginePitch, maxEngineVolume, stuckSound, skidSound, crashSounds,
                          jumpSounds, accelerationRatio, brakingRatio, rotationAccelerationRatio,
                          brakeRotationAccelerationRatio, tankTurningRotationAccelerationRatio, backwardsRatio,
                          rotationRatio, backwardsRotationRatio, brakeRotationRatio, tankTurningRotationRatio,
                          driftRatio, brakeDriftRatio, arcadePoliceTurningAccelerationThreshold, gunHeatPerShot,
                          coolingSpeed),
                         (turret, shotPoint), ())
};

} // namespace game
