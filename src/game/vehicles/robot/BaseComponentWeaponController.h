#pragma once
#include "engine/core/Component.h"

namespace game {

class WeaponZGM;

/// Supplies a robot's three weapons; each is asked for once, at the spawn. A mount may be empty.
class BaseComponentWeaponController : public engine::Component {
public:
    virtual WeaponZGM* GetHeadtWeaponTemplate() = 0;
    virtual WeaponZGM* GetRightWeaponTemplate() = 0;
    virtual WeaponZGM* GetLeftWeaponTemplate() = 0;

    BOOST_DESCRIBE_CLASS(BaseComponentWeaponController, (engine::Component), (), (), ())
};

} // namespace game
