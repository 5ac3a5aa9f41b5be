#pragma once
#include "game/vehicles/flight/MissileCarrier.h"

namespace game {

class AircraftAnimationController;
class VehicleEffectsControllerZEM;

/// The aeroplane. It always flies ahead, fires its gun by itself at a captured target, and launches a missile once it
/// has held that target long enough.
class AircraftController : public MissileCarrier {
public:
    static constexpr float SPEED_RATIO = 2;
    static constexpr float ODOMETER_RATIO = 0.04f;
    static constexpr float AIM_DISTANCE_FACTOR = 1;
    static constexpr float STABILIZATION_INPUT_THRESHOLD = 0.01f;

    engine::Ref<AircraftAnimationController> animationController;
    float maxInclineAngle = 70;  ///< degrees of bank in a full turn
    float inclineSmooth = 0.03f; ///< share of the remaining bank in one physics step
    float verticalTorqueAcceleration = 2;
    float horizontalTorqueAcceleration = 2.5f; ///< only whether it is 0 counts: then it cannot turn
    float torqueBrake = 0.1f;                  ///< seconds in which a turn dies down
    float stabilizationDelay = 0.2f;           ///< seconds
    float minUnstabilizedAngle = 45;           ///< degrees off the horizon from which it no longer levels its wings

    float MissileAimProgress = 0; ///< 1 is locked
    bool IsAimedSACLOSMissile() const;
    virtual float MissileAimingDuration() const; ///< seconds

    bool IsRequirePrimaryFire() const override;
    bool IsRequireSecondaryFire() const override;
    float MaxAimDistance() const override;
    /// Enemies in plain sight only.
    bool TargetCanBeCaptured(const VehicleController* vehicle, float& checkedSqrTargetDistance) const override;
    bool PrimaryFire() override;
    void SecondaryFire(ShellType shellType, int targetId, Vector3 aimPointLocalToTarget) override;
    /// The velocity with which a shell meets a target that flies straight on; zero, with an error line, when it cannot.
    static Vector3 CalculateShotDirection(const Vector3& targetPosition, const Vector3& targetVelocity,
                                          const Vector3& shotPosition, float shellSpeed);

    engine::Task<> OnNetworkInstantiate(engine::MessageInfo info) override;
    void MovePlayerOrOurBot() override;
    void OnFrame() override;
    void OnContactBegan(const engine::Contact& contact) override { CollisionReaction(contact); }
    void OnContactLasting(const engine::Contact& contact) override { CollisionReaction(contact); }

    BOOST_DESCRIBE_CLASS(AircraftController, (MissileCarrier),
                         (animationController, maxInclineAngle, inclineSmooth, verticalTorqueAcceleration,
                          horizontalTorqueAcceleration, torqueBrake, stabilizationDelay, minUnstabilizedAngle),
                         (), ())

protected:
    virtual float StabilizationInputThreshold() const { return STABILIZATION_INPUT_THRESHOLD; }
    float OdometerRatioLegacy() const override { return ODOMETER_RATIO; }
    float SpeedRatioLegacy() const override { return SPEED_RATIO; }
    void ApplyAvailability() override;
    void OnTargetAimed(EventId eventId, const EventInfo* info) override;
    void OnSecondaryWeaponUsed(EventId eventId, const EventInfo* info) override;
    engine::Task<> DoPrimaryFireAsync() override;

private:
    void UpdateStabilization(float turn, float pitch);
    engine::Routine Stabilization();
    void CollisionReaction(const engine::Contact& contact);

    Vector3 GetLocalShotDirection(const engine::SceneObject& point, const Shell& shell) const;
    Vector3 GetCloneShotDirection(const engine::SceneObject& point, const Shell& shell) const;
    Vector3 DirectionToMeet(const VehicleController* victim, const engine::SceneObject& point,
                            const Shell& shell) const;
    void SetRocketGuidanceAudio();
    void RestartRocketGuidance();
    engine::Routine MissileGuidance();
    void SetMissileAimProgress(float progress);

    engine::Ref<VehicleEffectsControllerZEM> effectsController;
    bool stabilization = false;
    engine::RoutineHandle stabilizationRoutine;
    engine::RoutineHandle missileGuidanceRoutine;
};

} // namespace game
