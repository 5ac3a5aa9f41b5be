#pragma once
#include "engine/content/Template.h"
#include "engine/math/Curve.h"
#include "game/weapons/consumables/BattleItem.h"
#include "game/weapons/drones/BattleTurret.h"
#include "game/weapons/drones/BattleTurretStatesController.h"
#include "game/weapons/shells/SoundSet.h"

namespace game {

class BaseComponentBattleTurretMover;
class Shell;

/// A gun drone that hovers above its owner and fights by itself, until its time is up or he dies. Of its catalogue
/// entry `powerValue` is the damage of a volley, `range` the volleys a second and `radius` how far it watches.
class BattleTurretComponent : public BattleItem {
public:
    static constexpr const char* SET_TARGET_CALL = "SetTarget_RPC";

    void OnNetworkInstantiate(const engine::MessageInfo& info) override;
    void OnFrame() override;
    void OnDestroyed() override;

    void SwitchOffTurret();
    void CallTargetingRpc(const VehicleController* target);
    /// Remote call, taken only from the drone's owning client; -1 for none.
    void SetTargetRpc(int targetId);
    VehicleController* Target() const { return battleTurret ? battleTurret->Target() : nullptr; }

    engine::Ref<engine::SceneObject> rootVisualModel = engine::needed;
    engine::Ref<BaseComponentBattleTurretMover> mover = engine::needed;
    float movePeriod = 1.5f;   ///< seconds of one hovering cycle
    engine::Curve moveCurve;   ///< over one cycle: 0 at the top, 1 at the bottom
    float rotationSpeed = 220; ///< degrees a second
    engine::Template<Shell> shellTemplate = engine::needed;
    engine::Template<engine::SceneObject> shotFX;
    engine::Template<engine::SceneObject> shotFXLong; ///< a streak along the line of fire
    engine::Template<engine::SceneObject> birthFX;
    engine::Template<engine::SceneObject> explosionFX;
    engine::Asset<engine::AudioClip> launchSound;
    engine::Asset<engine::AudioClip> explosionSound;
    engine::Asset<engine::AudioClip> disablingSound;
    SoundSet shotSounds;
    int shotSoundsQuantity = 0;
    float shotSoundsInterval = 0;                          ///< seconds
    std::vector<engine::Ref<engine::SceneObject>> barrels; ///< none: it fires from its own place
    float targetSearchPeriod = 0.3f;                       ///< seconds
    float waitingTargetPeriod = 1.5f;                      ///< seconds for which it waits for a target that has died
    float fallingAcceleration = 10;

    BOOST_DESCRIBE_CLASS(BattleTurretComponent, (BattleItem),
                         (rootVisualModel, mover, movePeriod, moveCurve, rotationSpeed, shellTemplate, shotFX,
                          shotFXLong, birthFX, explosionFX, launchSound, explosionSound, disablingSound, shotSounds,
                          shotSoundsQuantity, shotSoundsInterval, barrels, targetSearchPeriod, waitingTargetPeriod,
                          fallingAcceleration),
                         (), ())

protected:
    void OnOwnerKilled() override;

private:
    void ShowInEffectPanel() const;

    std::shared_ptr<BattleTurret> battleTurret;
    std::unique_ptr<BattleTurretStatesController> stateController;
    bool isSwitchedOff = false;
};

} // namespace game
