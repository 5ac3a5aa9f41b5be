#pragma once
#include "engine/content/Template.h"
#include "engine/core/SceneObject.h"

namespace game {

class WeaponZGM;

/// A weapon of a robot and the mount under which a copy of it is made.
struct ContainerWeaponAndRootPont {
    engine::Template<WeaponZGM> Weapon;
    engine::Ref<engine::SceneObject> RootForCreate;

    BOOST_DESCRIBE_CLASS(ContainerWeaponAndRootPont, (), (Weapon, RootForCreate), (), ())
};

} // namespace game
