#pragma once
#include "game/vehicles/ground/TankController.h"

namespace game {

class IVoiceHandler;
class SmartWheelZP;

/// The tank of the ZP line: it knows the ground by its contacts, and appears with an effect.
class TankControllerZP : public TankController {
public:
    engine::Ref<engine::SceneObject> MiddleBottomPoint; ///< of the respawn effect and the shield
    engine::Template<engine::SceneObject> respawnEffect;
    engine::Asset<engine::AudioClip> hitTerrainSound;
    bool needShowRespawnEffect = true;

    engine::Task<> OnNetworkInstantiate(engine::MessageInfo info) override;
    void OnFrame() override;
    void OnContactBegan(const engine::Contact& collision) override;
    void OnContactEnded(const engine::Contact& collision) override;
    void Respawn(Vector3 position, Quaternion rotation, bool restoreLife) override;
    void ShowRespawnEffectIfNeed();

    BOOST_DESCRIBE_CLASS(TankControllerZP, (TankController),
                         (MiddleBottomPoint, respawnEffect, hitTerrainSound, needShowRespawnEffect), (), ())

protected:
    void OurVehicleTakeDamage() override;
    void PlayExplosionEffect() override;
    void MissedShootSoundPlay(const Vector3& positionForPlay) override;
    bool CheckIsOnGround() const override { return !IsMine() || groundTouchCounter > 0; }

    std::vector<engine::Ref<SmartWheelZP>> smartWheels; ///< taken out of `wheels`
    float timeWithoutGroundContactMax = 0;              ///< seconds at which the last of their curves ends

private:
    std::shared_ptr<IVoiceHandler> damageTakenVoiceHandler;
    int groundTouchCounter = 0;
};

} // namespace game
