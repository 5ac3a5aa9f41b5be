#include "game/weapons/guns/WeaponCreatorFromTemplateToRootPoint.h"

#include "engine/content/Content.h"
#include "game/core/scene/TransformExtensions.h"
#include "game/weapons/guns/WeaponZGM.h"

namespace game {

using namespace engine;

WeaponZGM* WeaponCreatorFromTemplateToRootPoint::CreateWeaponFromContainer(const ContainerWeaponAndRootPont& container) {
    if (!container.Weapon || !container.RootForCreate) return nullptr;
    return &Content::Instantiate(*container.Weapon, container.RootForCreate.Get());
}

void WeaponCreatorFromTemplateToRootPoint::ForceCreateAllWeapons() {
    CreateWeaponFromContainer(rightWeapon);
    CreateWeaponFromContainer(leftWeapon);
}

void WeaponCreatorFromTemplateToRootPoint::ForceDeleteWeapons() {
    for (const Ref<SceneObject>& mount : {rightWeapon.RootForCreate, leftWeapon.RootForCreate}) {
        if (mount) TransformExtensions::DestroyChildren(*mount);
    }
}

} // namespace game
