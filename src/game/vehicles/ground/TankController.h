#pragma once
#include "game/vehicles/LandVehicle.h"

namespace game {

class Wheel;

/// A ground vehicle with a turret. It drives by writing its body's velocities, and its gun hits at once, by a ray.
class TankController : public LandVehicle {
public:
    static constexpr float MOVEMENT_SPEED_THRESHOLD = 0.01f; ///< beyond it the player counts as present
    static constexpr float SKIDMARK_SPEED_THRESHOLD = 0.5f;

    engine::SceneObject* Turret() const override { return CachedChild(turret, "Body/Turret"); }
    /// Inside the turret's collider: a hit counts only when the way back from it ends in something.
    engine::SceneObject* ShotPoint() const override { return CachedChild(shotPoint, "Body/Turret/ShotPoint"); }
    /// Aiming wants a hand that sees the target; here that is the gun.
    engine::SceneObject* WeaponInRightHandShotPoint() const override { return ShotPoint(); }
    engine::SphereCollider* ColliderForEnemyAiming() const override; ///< that of its body

    engine::Task<> OnNetworkInstantiate(engine::MessageInfo info) override;
    void OnPhysicsStep() override { MovePlayerOrOurBot(); }
    void OnContactBegan(const engine::Contact& collision) override { PlayCollisionSound(collision); }
    void MovePlayerOrOurBot() override;
    /// Of players and bots alike.
    bool PrimaryFire() override;

    BOOST_DESCRIBE_CLASS(TankController, (LandVehicle), (), (), ())

protected:
    /// What the remote call "Shoot" carries.
    struct Shot {
        int victimId = 0;
        Vector3 point{};
        int damage = 0;
    };

    float SpeedRatioLegacy() const override;
    engine::SceneObject* Bumper() const override { return CachedChild(bumper, "Body/Bumper"); }
    bool CheckIsOnGround() const override;
    void SetEngineAudio() override; ///< it has no sound controller

    /// Sets `curSpeed` and `curMaxRotationSpeed`, the latter by the camera's zoom.
    void Demand(float speed);
    /// On the ground it takes the demanded speeds, in the air it is pressed down.
    void Drive(bool isReversing);
    /// What becomes of the velocity that the drive asks for, in the world's axes.
    virtual Vector3 LimitClimb(const Vector3& velocity) const { return velocity; }
    /// The player wants the turn mirrored while he reverses.
    virtual bool IsBackwardInverted() const;

    /// The aimed target is hit for sure; without one, `CastShot`.
    virtual Shot FindShot();
    /// By a ray from the shot point.
    Shot CastShot();
    /// That ray has met a weak spot.
    virtual void OnCritZoneHit(VehicleController& /*victim*/) {}

    float curSpeed = 0;            ///< demanded in the last physics step, metres a second
    float curMaxRotationSpeed = 0; ///< the same for the turn; 100 are 3 radians a second
    std::vector<engine::Ref<Wheel>> wheels;

private:
    mutable engine::Ref<engine::SceneObject> bumper;
};

} // namespace game
