#pragma once
#include <deque>

#include "game/weapons/shells/SoundSet.h"
#include "game/weapons/super/SuperWeapon.h"

namespace game {

class Grenade;

/// Throws a salvo of grenades at where its target stood. They damage all around them, friends and the owner too.
class GrenadeLauncher : public SuperWeapon {
public:
    static constexpr GunShellInfo::ShellType SHELL_TYPE = GunShellInfo::ShellType::Grenade_AGS;

    void OnNetworkInstantiate(const engine::MessageInfo& info) override;
    void OnDestroyed() override;

    /// One of its grenades explodes.
    void SendDamage(Grenade& grenade);
    /// One of them is over; with the last one the launcher goes.
    void DestroyIfDamageSent(Grenade& grenade);

    engine::Template<Grenade> grenadeTemplate = engine::needed;
    SoundSet shotSounds;
    engine::Template<engine::SceneObject> shotEffect;
    int grenadesAmount = 3;
    float throwDelay = 0.33f; ///< seconds

    BOOST_DESCRIBE_CLASS(GrenadeLauncher, (SuperWeapon),
                         (grenadeTemplate, shotSounds, shotEffect, grenadesAmount, throwDelay), (), ())

protected:
    void OnOwnerKilled() override { RemoveFromBattle(); }

private:
    engine::Vector3 ChooseAimPosition() const;
    void ThrowGrenades(const engine::Vector3& aimPosition);
    void Throwing();

    std::deque<engine::Ref<Grenade>> initialGrenades;  ///< not yet thrown
    std::vector<engine::Ref<Grenade>> throwedGrenades; ///< in the air
};

} // namespace game
