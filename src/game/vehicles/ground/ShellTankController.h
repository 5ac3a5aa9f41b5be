#pragma once
#include "game/vehicles/ground/CloneRotation.h"
#include "game/vehicles/ground/TankController.h"
#include "game/vehicles/ground/VehicleStateDispatcher.h"

namespace game {

class SkidmarksPoint;

/// What the ZL and the ZR line share: a gun that fires shells, each of which the copies fire too; skid marks; engine
/// states for a sound controller, which makes their noises.
class ShellTankController : public TankController {
public:
    engine::Asset<engine::AudioClip> collisionSound;
    engine::Asset<engine::AudioClip> reloadingSound;

    engine::Task<> OnNetworkInstantiate(engine::MessageInfo info) override;
    Vector3 AngularVelocity() const override;
    void StoreCloneRotation() override;
    /// Of players, bots and copies alike.
    bool PrimaryFire() override;
    /// After each shot, since `burst` is never set.
    void StartBurst() override;

    BOOST_DESCRIBE_CLASS(ShellTankController, (TankController), (collisionSound, reloadingSound), (), ())

protected:
    void Subscriptions() override;
    void Unsubscriptions() override;
    void OnShellHit(EventId eventId, const EventInfo* info) override;
    void PlayExplosionSound() override;
    engine::Asset<engine::AudioClip> CollisionSound() const override { return collisionSound; }
    void SetEngineAudio() override {}
    void SetTurretAudio() override {}
    void SetEngineNoise(float) override {}

    virtual engine::Task<> DoPrimaryFireAsync();
    virtual std::string ShellName() const { return primaryShellInfo->shellTemplateName; }
    /// Metres a second that a shell is told of.
    virtual float SpeedAtShot() const { return curSpeed; }
    void DrawSkidmarks(bool isMoving);

    mutable VehicleStateDispatcher stateDispatcher;
    std::vector<engine::Ref<SkidmarksPoint>> skidmarkPoints;

private:
    void OnStartBurstFire(EventId eventId, const EventInfo* info);

    CloneRotation cloneRotation;
    bool isChoppedSkidmarks = false;
};

} // namespace game
