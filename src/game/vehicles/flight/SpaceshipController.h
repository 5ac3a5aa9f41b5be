#pragma once
#include <limits>

#include "game/vehicles/flight/FlightController.h"

namespace engine {
class Flare;
class ParticleSystem;
} // namespace engine

namespace game {

/// The spaceship. It always flies ahead, slides along what it touches, and levels its roll only when asked to.
class SpaceshipController : public FlightController {
public:
    using Particles = std::vector<engine::Ref<engine::ParticleSystem>>;
    using Clips = std::vector<engine::Asset<engine::AudioClip>>;

    static constexpr float SPEED_RATIO = 2;
    static constexpr float ODOMETER_RATIO = 0.04f;

    float maxInclineAngle = 70;  ///< degrees of bank in a full turn
    float inclineSmooth = 0.03f; ///< share of the remaining bank in one physics step
    float torqueAcceleration = 2;
    float torqueBrake = 0.1f; ///< seconds in which a turn dies down
    Particles primaryEffects;
    Particles trailEffects; ///< from 30 % of full speed on, at the highest quality
    engine::Ref<engine::SceneObject> speedEffect;
    engine::Ref<engine::Flare> spawnLens;
    engine::Ref<engine::SceneObject> spawnEffect;
    engine::Template<engine::SceneObject> sparksEffectTemplate;
    // For its sound controller.
    Clips defaultCollisionEnterSounds;
    Clips defaultCollisionExitSounds;
    Clips shipCollisionSounds;
    Clips frictionSounds;
    float frictionFadeInSpeed = 1.75f;  ///< not read
    float frictionFadeOutSpeed = 1.75f; ///< not read

    void SetMyShipSpeed(float throttleVal) { ApplyThrottle(throttleVal); }
    void SetOthersShipsSpeed() { FollowStreamedSpeed(); }
    void DrawEngineJets();
    /// Rolls it upright; a second one beside a running one ends at once.
    engine::Routine Stabilization();
    /// Turns away from a wall that is close ahead.
    void GetAroundObstacle();

    float MaxAimDistance() const override { return 1000; }
    Vector3 GetConsumableInstantiatePosition(const std::string& templateName) const override;
    engine::Task<> OnNetworkInstantiate(engine::MessageInfo info) override;
    void MovePlayerOrOurBot() override;
    void OnFrame() override;
    void OnContactBegan(const engine::Contact& contact) override;
    void OnContactLasting(const engine::Contact& contact) override;

    BOOST_DESCRIBE_CLASS(SpaceshipController, (FlightController),
                         (maxInclineAngle, inclineSmooth, torqueAcceleration, torqueBrake, primaryEffects, trailEffects,
                          speedEffect, spawnLens, spawnEffect, sparksEffectTemplate, defaultCollisionEnterSounds,
                          defaultCollisionExitSounds, shipCollisionSounds, frictionSounds, frictionFadeInSpeed,
                          frictionFadeOutSpeed),
                         (), ())

protected:
    float OdometerRatioLegacy() const override { return ODOMETER_RATIO; }
    float SpeedRatioLegacy() const override { return SPEED_RATIO; }
    void SetEngineNoise(float) override {} // its sound controller does that
    void OnTankRespawned(EventId eventId, const EventInfo* info) override;

private:
    static constexpr double NEVER = -std::numeric_limits<double>::infinity();

    std::optional<engine::RayHit> ObstacleWithin(float distance) const;
    engine::Routine GettingAroundObstacle(Vector3 wallNormal);

    void CollectEffects();
    Particles FindEffects(const engine::SceneObject* baseRoot, std::string_view parentName) const;
    void CheckSpeedEffect(float accelerationValue);
    engine::Routine SpawnEffect();
    void SetSpawnEffectStrength(float strength);

    bool isStabilizing = false;
    bool isGettingAroundObstacle = false;
    float length = 0; ///< from its middle to its nose
    double lastObstacleStabilizationTime = NEVER;
    double lastCollisionTime = NEVER;
    engine::Ref<engine::SceneObject> landminePoint;

    int qualityLevel = 0;
    Particles speedEffects, spawnEffects, engines, glows;
    engine::RoutineHandle spawnEffectRoutine;
};

} // namespace game
