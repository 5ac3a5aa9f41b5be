#pragma once
#include <vector>

#include "game/core/events/BusSubscriptions.h"
#include "game/vehicles/VehicleController.h"

namespace engine {
class Camera;
} // namespace engine

namespace game {

class Shell;

/// What all flying vehicles share: the throttle, sticks or the tilt of the device, the way back into the map, and a gun
/// that heats up and fires in bursts which every client shows.
class FlightController : public VehicleController {
public:
    static constexpr float ACCELERATION_RATIO = 3; ///< seconds in which the player's own vehicle reaches full speed
    static constexpr float MAX_SHOOT_ANGLE = 20;   ///< degrees
    static constexpr float CORRECTION_TIME = 0.5f;
    static constexpr int HIGH_QUALITY = 2; ///< the level from which its costlier effects show

    engine::Ref<engine::SceneObject> shipTransform = engine::needed; ///< the hull: it points the way, and it banks
    float minSpeed = 0;                                              ///< metres a second, with the throttle closed
    float acceleration = 5;       ///< metres a second in a second; the player's own vehicle works out its own
    float checkOutOfMapDelay = 2; ///< seconds
    float gunHeatPerShot = 0.1f;
    float coolingSpeed = 0.3f;           ///< heat lost in a second
    float stabilizationSpeed = 60;       ///< degrees a second of every turn that it makes by itself
    float accelerometerDeadZone = 0.15f; ///< share of a right angle
    std::vector<engine::Asset<engine::AudioClip>> shotSounds;
    std::vector<engine::Asset<engine::AudioClip>> collisionSounds;
    float minEnginePitch = 1;
    float minEngineVolume = 0.5f;
    float maxEnginePitch = 2.75f;
    float maxEngineVolume = 1.25f;
    Vector3 cameraPosition{0, 5, -20};

    // ---- Speed

    float CurrentSpeed() const override { return currentSpeed; }
    float TargetSpeed() const { return requiredSpeed; }
    float AccelerationProgress() const;     ///< 0 at rest, 1 at full speed
    float PureAccelerationProgress() const; ///< 0 at `minSpeed`, 1 at full speed; negative below
    virtual float ThrottleLevelInputAxis() const;

    // ---- Steering

    float XAxisControl() const override; ///< turn
    float YAxisControl() const override; ///< pitch; positive lowers the nose
    /// Whole degrees away from the way in which the player held the device when he calibrated it.
    static int GetAccelerometerAngleForScreenDimension(bool isHorizontal);
    /// The tutorial's target flies straight on, so the edge of the map does not count.
    static bool IsFireLesson();

    // ---- Gun

    bool PrimaryFire() override;
    void StartBurst() override;
    void StopBurst() override;
    float GetHeating(ShellType shellType) const override;
    float GetCooling(ShellType shellType) const override;
    float WeaponReloadingProgress() const override; ///< the gun's heat: 0 cold, 1 the limit
    float MaxShootAngle() const override { return MAX_SHOOT_ANGLE; }
    engine::Asset<engine::AudioClip> ShotSound() const;
    /// Without luck and without critical hits; may be 0.
    int CalcDamage(int attack, bool critHit) const override;

    engine::SceneObject* Turret() const override { return turret.Get(); }
    engine::SceneObject* ShotPoint() const override;
    engine::SceneObject* CannonEnd() const override;
    engine::SceneObject* WeaponInRightHandShotPoint() const override { return ShotPoint(); } ///< aiming needs a hand
    engine::SphereCollider* ColliderForEnemyAiming() const override;                         ///< that of its body

    /// Of the device for a vehicle that is flown here; copies are always drawn at a medium level.
    int QualityLevel() const;

    engine::Task<> OnNetworkInstantiate(engine::MessageInfo info) override;
    void UpdateBotTemplates(VehicleController&) override {}
    void OnPhysicsStep() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(FlightController, (VehicleController),
                         (shipTransform, minSpeed, acceleration, checkOutOfMapDelay, gunHeatPerShot, coolingSpeed,
                          stabilizationSpeed, accelerometerDeadZone, shotSounds, collisionSounds, minEnginePitch,
                          minEngineVolume, maxEnginePitch, maxEngineVolume, cameraPosition),
                         (), ())

protected:
    float CorrectionTime() const override { return CORRECTION_TIME; }
    bool NeedCorrectAimY() const override { return false; }
    float VertAimCapture() const override { return 17; }
    float HorizAimCapture() const override { return 25.5f; }
    void SetEngineNoise(float t) override;
    virtual void OnTankRespawned(EventId eventId, const EventInfo* info);

    /// One frame of the owner's speed; `throttle` runs from 0 to 1.
    void ApplyThrottle(float throttle);
    /// One frame of a copy's speed.
    void FollowStreamedSpeed();
    bool IsSpeedChanging() const { return accelerationDirection != 0; }
    /// What aeroplane and spaceship do in each frame. False when the vehicle is out of play.
    bool FlyByThrottle();

    static bool IsHeld(float stick) { return std::abs(stick) >= 0.000001f; }

    // Pieces of one physics step.
    void FlyAlongHull();
    void StopIfFlyingBackwards();
    /// The torque about one of its own axes: `torque` while the stick is held, else one that ends the turn.
    void Steer(const Vector3& axis, bool isHeld, float torque, float torqueBrake);
    /// A share of the way to this roll of the hull, in degrees.
    void Bank(float roll, float share);
    /// One frame of a turn until it looks along `direction` without roll.
    void TurnTowards(const Vector3& direction);

    virtual float GetAccelerometerValForScreenDimmension(bool isHorizontal) const;
    virtual float NormalizeAccelerometerAngle(bool isHorizontal) const;
    static bool IsSteeredByTilt();

    virtual engine::Routine CheckOutOfMap();
    virtual engine::Routine RotateToMapCenter();
    void RefreshMapCenterDirection();
    /// Outside the bounds of the zone and heading away from the centre. Never on a map without that zone.
    bool IsLeavingZone(const engine::Collider* zone) const;

    bool FireButtonPressed() const override;
    virtual engine::Task<> DoPrimaryFireAsync();
    virtual void OnStartBurstFire(EventId eventId, const EventInfo* info);
    virtual void OnStopBurstFire(EventId eventId, const EventInfo* info);
    void BeginBurst(int shellType);
    /// Registers a shot of the gun when it is ready.
    bool TakeGunShot();
    void ShowReloading(ShellType shellType) const;
    /// The points in turn; none, with one error line in the vehicle's life, when the template gives none.
    engine::SceneObject* NextPoint(const std::vector<engine::Ref<engine::SceneObject>>& points, int& index);
    engine::SceneObject* NextShotPoint() { return NextPoint(shootEffectPoints, currentShotPointIndex); }
    static Quaternion RotationTowards(const engine::SceneObject& point, const Vector3& aim);
    /// All that goes with a shell's leaving `point`, but its activation and the sound.
    void PrepareShot(Shell& shell, engine::SceneObject& point, const GunShellInfo& shellInfo);
    void MoveStaticGunsight();

    BusSubscriptions subscriptions; ///< ended with the vehicle
    int currentShotPointIndex = 0;
    float currentSpeed = 10;
    float accelerationDirection = 0; ///< -1, 0 or 1; a copy says 1 for any change
    float requiredSpeed = 1;
    bool outOfMapRotated = false; ///< it has just been turned back, which needs no warning
    Vector3 worldMapCenterDirection{};

private:
    void CalcParameters();
    void OnQualityLevelChanged();

    engine::Ref<engine::Camera> camera2d;
    mutable engine::Ref<engine::SceneObject> cannonEnd;
    bool wasMissingPointLogged = false;
};

} // namespace game
