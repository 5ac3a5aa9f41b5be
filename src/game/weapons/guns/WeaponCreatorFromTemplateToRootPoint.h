#pragma once
#include "engine/render/Material.h"
#include "game/vehicles/robot/BaseComponentWeaponController.h"
#include "game/vehicles/robot/ContainerWeaponAndRootPont.h"
#include "game/weapons/guns/WeaponHand.h"

namespace game {

/// Supplies guns from templates of their own: each question makes a new one on its mount.
class WeaponCreatorFromTemplateToRootPoint : public BaseComponentWeaponController {
public:
    WeaponZGM* GetHeadtWeaponTemplate() override { return CreatePainted(headWeapon, WeaponHand::Head); }
    WeaponZGM* GetRightWeaponTemplate() override { return CreatePainted(rightWeapon, WeaponHand::Right); }
    WeaponZGM* GetLeftWeaponTemplate() override { return CreatePainted(leftWeapon, WeaponHand::Left); }

    /// Null for an empty mount. One template serves both hands: a gun that names none gets that of its mount.
    static WeaponZGM* CreateWeaponFromContainer(const ContainerWeaponAndRootPont& container, WeaponHand hand);
    // Those of both hands, for a robot that only stands to be looked at.
    void ForceCreateAllWeapons();
    void ForceDeleteWeapons();

    ContainerWeaponAndRootPont headWeapon;
    ContainerWeaponAndRootPont rightWeapon;
    ContainerWeaponAndRootPont leftWeapon;
    engine::Asset<engine::Material> paint; ///< the robot's, which its guns wear in place of their own

    BOOST_DESCRIBE_CLASS(WeaponCreatorFromTemplateToRootPoint, (BaseComponentWeaponController),
                         (headWeapon, rightWeapon, leftWeapon, paint), (), ())

private:
    WeaponZGM* CreatePainted(const ContainerWeaponAndRootPont& container, WeaponHand hand) const;
};

} // namespace game
