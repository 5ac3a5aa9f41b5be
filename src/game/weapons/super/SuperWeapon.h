#pragma once
#include "engine/content/Template.h"
#include "engine/math/Vectors.h"
#include "game/data/catalogue/GunShellInfo.h"
#include "game/weapons/consumables/BattleItem.h"

namespace game {

/// A battle item that is aimed: it knows the target at the moment of its use.
class SuperWeapon : public BattleItem {
public:
    static constexpr float LONGEST_FLIGHT = 10; ///< seconds after which a projectile that has met nothing is removed

    void OnNetworkInstantiate(const engine::MessageInfo& info) override;

    BOOST_DESCRIBE_CLASS(SuperWeapon, (BattleItem), (), (), ())

protected:
    engine::Vector3 AimPoint() const; ///< in the world; needs a target
    /// Puts it on the owner's shot point, with which it then moves.
    void MountOnShotPoint();
    std::uint32_t HitMask() const; ///< the owner's, without his own layer
    void PlayShotEffect(const engine::Template<engine::SceneObject>& effect) const;
    /// For the statistics of the local player, when it is his.
    void AnnounceShot(GunShellInfo::ShellType shellType) const;

    engine::Ref<VehicleController> target;
    engine::Vector3 aimPointLocalToTarget{0};
    engine::Ref<engine::SceneObject> shotPoint;
};

} // namespace game
