#pragma once
#include "engine/math/Vectors.h"
#include "game/weapons/consumables/BattleItem.h"

namespace game {

/// A battle item that is aimed: it knows the target at the moment of its use.
class SuperWeapon : public BattleItem {
public:
    void OnNetworkInstantiate(const engine::MessageInfo& info) override;

    BOOST_DESCRIBE_CLASS(SuperWeapon, (BattleItem), (), (), ())

protected:
    engine::Vector3 AimPoint() const; ///< in the world; needs a target
    /// Puts it on the owner's shot point, with which it then moves.
    void MountOnShotPoint();

    engine::Ref<VehicleController> target;
    engine::Vector3 aimPointLocalToTarget{0};
    engine::Ref<engine::SceneObject> shotPoint;
};

} // namespace game
