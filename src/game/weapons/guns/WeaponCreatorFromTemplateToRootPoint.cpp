/*
 * Makes guns by copying a template onto the mount that its container names, then gives every mesh
 * of the copy the robot's paint if there is one. The forced pair of methods fills and empties both
 * hand mounts; filling twice without emptying between leaves two guns on a mount.
 */
#include "game/weapons/guns/WeaponCreatorFromTemplateToRootPoint.h"

#include "engine/content/Content.h"
#include "engine/render/MeshRenderer.h"
#include "game/core/scene/TransformExtensions.h"
#include "game/weapons/guns/WeaponZGM.h"

namespace game {

using namespace engine;

WeaponZGM* WeaponCreatorFromTemplateToRootPoint::CreateWeaponFromContainer(const ContainerWeaponAndRootPont& container,
                                                                           WeaponHand hand) {
    if (!container.Weapon || !container.RootForCreate) return nullptr;
    WeaponZGM& gun = Content::Instantiate(*container.Weapon, container.RootForCreate.Get());
    // A hand set in the template wins: one marked Left stays Left even on the right mount.
    if (gun.hand == WeaponHand::None) gun.hand = hand;
    return &gun;
}

WeaponZGM* WeaponCreatorFromTemplateToRootPoint::CreatePainted(const ContainerWeaponAndRootPont& container,
                                                               WeaponHand hand) const {
    WeaponZGM* gun = CreateWeaponFromContainer(container, hand);
    if (gun && paint) {
        for (MeshRenderer* mesh : gun->Object().GetAllBelow<MeshRenderer>()) mesh->SetSharedMaterial(paint);
    }
    return gun;
}

void WeaponCreatorFromTemplateToRootPoint::ForceCreateAllWeapons() {
    GetRightWeaponTemplate();
    GetLeftWeaponTemplate();
}

void WeaponCreatorFromTemplateToRootPoint::ForceDeleteWeapons() {
    // The head mount is left alone, just as ForceCreateAllWeapons makes no head gun.
    for (const Ref<SceneObject>& mount : {rightWeapon.RootForCreate, leftWeapon.RootForCreate}) {
        if (mount) TransformExtensions::DestroyChildren(*mount);
    }
}

} // namespace game
