/*
 * Holds a plain list that pairs a robot's id with a weapon type; nothing here keeps the ids unique
 * or in order.
 */
#pragma once
#include <vector>

#include "game/data/UsualWeaponTypes.h"

namespace game {

struct RobotWeaponBundle {
    int RobotID = 0;
    UsualWeaponTypes WeaponType = UsualWeaponTypes::None;

    BOOST_DESCRIBE_CLASS(RobotWeaponBundle, (), (RobotID, WeaponType), (), ())
};

/// Which weapon each robot carries.
class RobotToWeaponTypeMap {
public:
    std::vector<RobotWeaponBundle> robotsWeaponMap;

    BOOST_DESCRIBE_CLASS(RobotToWeaponTypeMap, (), (robotsWeaponMap), (), ())
};

} // namespace game
