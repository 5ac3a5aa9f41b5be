#pragma once
#include <string>

#include "game/weapons/shells/SoundSet.h"
#include "game/weapons/super/SuperWeapon.h"

namespace game {

/// A further gun that fires by itself for the consumable's duration, at whatever its owner aims at.
class MachineGun : public SuperWeapon {
public:
    static constexpr int FIRST_SHOTS_AMOUNT = 3; ///< these have sounds of their own
    static constexpr GunShellInfo::ShellType SHELL_TYPE = GunShellInfo::ShellType::MachineGun;

    void OnNetworkInstantiate(const engine::MessageInfo& info) override;
    void OnFrame() override;

    std::string shellTemplateName; ///< in the bundle "shells", without the ending for the quality
    SoundSet firstShotSounds;
    SoundSet moreShotSounds;
    engine::Template<engine::SceneObject> shotEffect;
    float shotDelay = 0.25f; ///< seconds

    BOOST_DESCRIBE_CLASS(MachineGun, (SuperWeapon),
                         (shellTemplateName, firstShotSounds, moreShotSounds, shotEffect, shotDelay), (), ())

protected:
    void OnOwnerKilled() override;

private:
    bool IsReloaded() const;
    void SetNextShotTime();
    engine::Task<> Shoot();
    engine::Vector3 GetShotDirection() const;
    /// Other clients don't know the owner's aim, only his target at the start.
    engine::Vector3 GetCloneShotDirection() const;
    void Shutdown();

    bool isShooting = false;
    int shotCount = 0;
    double nextShotTime = 0; ///< game time
};

} // namespace game
