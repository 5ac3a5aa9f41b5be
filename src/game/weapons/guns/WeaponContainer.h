/*
 * Answers the base class's three questions for a gun by handing out references set beforehand, one
 * per mount. Nothing is created here, so asking twice gives the same gun and a caller may ask as
 * often as it likes.
 */
#pragma once
#include "game/vehicles/robot/BaseComponentWeaponController.h"
#include "game/weapons/guns/WeaponZGM.h"

namespace game {

/// Supplies guns that are part of the robot's template.
class WeaponContainer : public BaseComponentWeaponController {
public:
    WeaponZGM* GetHeadtWeaponTemplate() override { return headWeapon.Get(); }
    WeaponZGM* GetRightWeaponTemplate() override { return rightWeapon.Get(); }
    WeaponZGM* GetLeftWeaponTemplate() override { return leftWeapon.Get(); }

    engine::Ref<WeaponZGM> headWeapon;
    engine::Ref<WeaponZGM> rightWeapon;
    engine::Ref<WeaponZGM> leftWeapon;

    BOOST_DESCRIBE_CLASS(WeaponContainer, (BaseComponentWeaponController), (headWeapon, rightWeapon, leftWeapon), (),
                         ())
};

} // namespace game
