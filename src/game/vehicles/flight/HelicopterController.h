#pragma once
#include <map>

#include "game/vehicles/flight/MissileCarrier.h"

namespace game {

class HelicopterAnimationController;
class ParticleSystemWrapper;

/// The helicopter. It hovers, climbs, strafes and turns by four sluggish axes, and carries a gun, missiles and flares.
///
/// The sections below are those of the files `HelicopterController.<Topic>.cpp`.
class HelicopterController : public MissileCarrier {
public:
    static constexpr float SPEED_RATIO = 7.5f;
    static constexpr float ODOMETER_RATIO = 0.025f;
    static constexpr float MAX_SHOOT_ANGLE = 25;   ///< degrees
    static constexpr float AIM_DISTANCE_RATIO = 4; ///< times the radar's range
    static constexpr float INERTION_MULTIPLIER = 8;

    engine::Ref<engine::SceneObject> ircmLaunchPoint;
    engine::Ref<engine::SceneObject> targetPoint = engine::needed;
    engine::Ref<HelicopterAnimationController> animationController = engine::needed;
    // Shares of `MaxSpeed`: sideways, up, ahead.
    float xSpeedRatio = 0.7f;
    float ySpeedRatio = 0.55f;
    float zSpeedRatio = 0.7f;
    // How fast each axis follows its stick.
    float yAccelerationRatio = 0.15f;
    float xInertionRatio = 0.035f;
    float yInertionRatio = 0.25f;
    float zInertionRatio = 0.015f;
    float rotationInertionRatio = 0.2f;
    float rotationInclineRatio = 0.5f; ///< how much a turn banks it, where strafing counts 1
    float maxInclineRatio = 0.4f;      ///< tangent of the steepest tilt
    float inclineSmooth = 0.03f;       ///< share of the way to the wanted attitude in one physics step
    float backToMapForceValue = 100;
    float minDistanceToObstacle = 10; ///< metres that it keeps from walls and ceilings
    float shakingVelocity = 0.002f;   ///< radians a second
    float xShakingVelocity = 0.0005f;
    engine::Ref<engine::SceneObject> fireEffect;
    engine::Ref<engine::SceneObject> smokeEffect;
    engine::Asset<engine::AudioClip> rocketThreatSound;
    engine::Asset<engine::AudioClip> shootingSound;
    engine::Asset<engine::AudioClip> shootingEndSound;

    // ---- Flight

    float YAxisControl() const override;    ///< ahead and back
    float XAxisAltControl() const override; ///< strafe
    float YAxisAltControl() const override; ///< climb
    float ThrottleLevelInputAxis() const override { return 0; }
    // These and the turn after their smoothing, as they stand.
    float XAxisAcceleration() const override { return xAxisAcceleration; }
    float YAxisAcceleration() const override { return yAxisAcceleration; }
    float XAxisAltAcceleration() const { return xAxisAltAcceleration; }
    float YAxisAltAcceleration() const { return yAxisAltAcceleration; }
    /// One step of an axis towards its stick. It dies down eight times slower than it builds up or reverses.
    static float Accelerate(float oldSpeed, float newSpeed, float step, float inertionRatio);

    Vector3 TargetPoint() const override { return targetPoint->Position(); }
    engine::Task<> OnNetworkInstantiate(engine::MessageInfo info) override;
    void MovePlayerOrOurBot() override;
    void OnFrame() override;
    void OnPhysicsStep() override;

    // ---- Weapons

    float MaxShootAngle() const override { return MAX_SHOOT_ANGLE; }
    float MaxAimDistance() const override;
    void Aiming() override;
    bool IsRequirePrimaryFire() const override;
    bool IsRequireSecondaryFire() const override;
    void StartBurst() override;
    void StopBurst() override;
    /// Nothing while that weapon reloads.
    void UseSecondaryWeapon(ShellType shellType) override;
    void SecondaryFire(ShellType shellType, int targetId, Vector3 aimPointLocalToTarget) override;
    bool IsTargetOfSACLOS() const { return !threats.empty(); }

    // ---- Crash

    Vector3 LastPositionAlive{}; ///< where the crash began
    bool IsCrashing() const override;
    void SetIsCrashing(bool value) override; ///< on the owner only
    void Respawn(Vector3 position, Quaternion rotation, bool restoreLife) override;
    void OnContactLasting(const engine::Contact& contact) override;
    void OnContactEnded(const engine::Contact& contact) override;

    BOOST_DESCRIBE_CLASS(HelicopterController, (MissileCarrier),
                         (ircmLaunchPoint, targetPoint, animationController, xSpeedRatio, ySpeedRatio, zSpeedRatio,
                          yAccelerationRatio, xInertionRatio, yInertionRatio, zInertionRatio, rotationInertionRatio,
                          rotationInclineRatio, maxInclineRatio, inclineSmooth, backToMapForceValue,
                          minDistanceToObstacle, shakingVelocity, xShakingVelocity, fireEffect, smokeEffect,
                          rocketThreatSound, shootingSound, shootingEndSound),
                         (), ())

protected:
    float OdometerRatioLegacy() const override { return ODOMETER_RATIO; }
    float SpeedRatioLegacy() const override { return SPEED_RATIO; }
    /// It is neither warned nor turned back: it cannot pass the walls of the map.
    engine::Routine CheckOutOfMap() override;
    engine::Routine RotateToMapCenter() override;

    bool FireButtonPressed() const override;
    void OnTargetAimed(EventId eventId, const EventInfo* info) override;
    void OnStartBurstFire(EventId, const EventInfo*) override {} // its bursts name their victim
    void OnStopBurstFire(EventId, const EventInfo*) override {}
    void OnSecondaryWeaponUsed(EventId eventId, const EventInfo* info) override;
    engine::SceneObject* NextLaunchPoint(ShellType shellType) override;
    engine::Task<> DoPrimaryFireAsync() override;

    void OnVehicleTakesDamage(EventId eventId, const EventInfo* info) override;
    /// Without a known attacker it crashes, and its death is announced when it hits something.
    void CallDeathEvent(int attackerId, ShellType shellType) override;
    void ApplyAvailability() override;

private:
    // Each call moves its axis one step and gives the new value, so the number of calls sets how fast it answers.
    float AdvanceTurn();
    float AdvanceForward();
    float AdvanceStrafe();
    float AdvanceClimb();
    void UpdateOwnSpeed();
    void UpdateAttitude();
    void KeepOffObstacles();
    engine::Routine Shaking();

    void SubscribeWeapons();
    void SetWeaponAudio();
    void UpdateOwnWeapons();
    bool IsReady(ShellType shellType);
    static bool IRCMButtonPressed();
    bool IsRequireIRCMLaunch();
    Quaternion ShotRotation(const engine::SceneObject& point) const;
    void AnnounceBurst(EventId eventId) const;
    void OnStartBurstAimedFire(EventId eventId, const EventInfo* info);
    void OnStopBurstAimedFire(EventId eventId, const EventInfo* info);
    void OnSACLOSReloaded(EventId eventId, const EventInfo* info);
    void OnShellStateChanged(EventId eventId, const EventInfo* info);
    void EndThreat(int key);
    void EndThreats();
    void OnMissileThreat(EventId eventId, const EventInfo* info);
    void OnIRCMLaunched();

    bool IsMortallyHurt() const;
    void OnVehicleCrashing(EventId eventId, const EventInfo* info);
    engine::Routine Crashing();
    void SetDamageEffects();
    void AssignEnvironmentEffects();
    void SetWaterEffects();

    float xAxisAcceleration = 0;
    float xAxisAltAcceleration = 0;
    float yAxisAcceleration = 0;
    float yAxisAltAcceleration = 0;

    int currentVictimId = 0;
    std::map<int, int> threats; ///< missiles on their way here: who fired each, by its key
    engine::Ref<engine::AudioSource> rocketThreatAudio;
    engine::Ref<engine::AudioSource> shootingAudio;

    bool isCrashing = false;
    bool wasCrashEndAnnounced = false;
    int lastAttackerId = 0;
    int qualityLevel = 0;
    engine::Ref<ParticleSystemWrapper> waterTrailEffect;
};

} // namespace game
