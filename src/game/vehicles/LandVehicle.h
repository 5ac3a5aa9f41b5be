#pragma once
#include "game/vehicles/VehicleController.h"

namespace game {

/// What walking robots and tanks have in common: the ground under them, the sound of running into each other, and the
/// showing of a hit-scan shot.
class LandVehicle : public VehicleController {
public:
    static constexpr float ODOMETER_RATIO = 1.5f;
    static constexpr float CORRECTION_TIME = 0.5f;
    static constexpr float MAX_SHOOT_ANGLE = 30;

    mutable engine::Ref<engine::SceneObject> cannonEnd; ///< found by its path when none
    // Of a hit-scan shot; `hitTemplate` stands in unless both are set.
    engine::Template<engine::SceneObject> tankHitTemplate;
    engine::Template<engine::SceneObject> terrainHitTemplate;
    std::vector<engine::Asset<engine::AudioClip>> collisionSounds;

    engine::SceneObject* CannonEnd() const override { return CachedChild(cannonEnd, "Body/Turret/CannonEnd"); }
    void BoundPointsToList(std::vector<Vector3>& points) const override;
    float MaxShootAngle() const override { return MAX_SHOOT_ANGLE; }
    void UpdateBotTemplates(VehicleController&) override {}

    virtual float RotationSpeed() const { return MaxSpeed() * rotationSpeedQualifier * XAxisControl(); }
    virtual float ZoomRotationSpeed() const { return RotationSpeed() * 0.5f; }
    /// One answer for all physics steps of a frame.
    bool IsOnGround() const;

    /// Remote call: a hit-scan shot of this vehicle. `position` is in the victim's space; 0 is no victim.
    void Shoot(int victimId, Vector3 position, int damage);
    void PlayCollisionSound(const engine::Contact& collision) const;

    BOOST_DESCRIBE_CLASS(LandVehicle, (VehicleController),
                         (cannonEnd, tankHitTemplate, terrainHitTemplate, collisionSounds), (), ())

protected:
    float OdometerRatioLegacy() const override { return ODOMETER_RATIO; }
    float CorrectionTime() const override { return CORRECTION_TIME; }
    bool NeedCorrectAimY() const override { return true; }
    engine::SceneObject* IndicatorPoint() const override { return CachedChild(indicatorPoint, "IndicatorPoint"); }
    engine::SceneObject* CritZones() const override { return CachedChild(critZones, "CritZones"); }

    virtual bool CheckIsOnGround() const { return true; }
    virtual void DrawShoot();
    virtual void MissedShootSoundPlay(const Vector3& /*positionForPlay*/) {}
    virtual engine::Asset<engine::AudioClip> CollisionSound() const;
    /// For a `ShellHit` on this vehicle.
    void PlayShellHitSound(const EventInfo* info) const;
    void CollectBodyBoundPoints();

private:
    mutable engine::Ref<engine::SceneObject> indicatorPoint, critZones;
    std::vector<Vector3> bodyBoundPoints; ///< around the body at half its height
    mutable CachedValueFrame<bool> cachedIsOnGround;
};

} // namespace game
