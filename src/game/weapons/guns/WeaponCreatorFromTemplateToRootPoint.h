#pragma once
#include "game/vehicles/robot/BaseComponentWeaponController.h"
#include "game/vehicles/robot/ContainerWeaponAndRootPont.h"

namespace game {

/// Supplies guns from templates of their own: each question makes a new one on its mount.
class WeaponCreatorFromTemplateToRootPoint : public BaseComponentWeaponController {
public:
    WeaponZGM* GetHeadtWeaponTemplate() override { return CreateWeaponFromContainer(headWeapon); }
    WeaponZGM* GetRightWeaponTemplate() override { return CreateWeaponFromContainer(rightWeapon); }
    WeaponZGM* GetLeftWeaponTemplate() override { return CreateWeaponFromContainer(leftWeapon); }

    /// Null for an empty mount.
    static WeaponZGM* CreateWeaponFromContainer(const ContainerWeaponAndRootPont& container);
    // Those of both hands, for a robot that only stands to be looked at.
    void ForceCreateAllWeapons();
    void ForceDeleteWeapons();

    ContainerWeaponAndRootPont headWeapon;
    ContainerWeaponAndRootPont rightWeapon;
    ContainerWeaponAndRootPont leftWeapon;

    BOOST_DESCRIBE_CLASS(WeaponCreatorFromTemplateToRootPoint, (BaseComponentWeaponController),
                         (headWeapon, rightWeapon, leftWeapon), (), ())
};

} // namespace game
