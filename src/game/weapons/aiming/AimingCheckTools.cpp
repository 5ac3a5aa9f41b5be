/*
 * Tests a capsule as thick as a shell, from the shot point to the owner's turret, against the
 * colliders of the mask, leaving out those below the ignored roots.
 */
#include "game/weapons/aiming/AimingCheckTools.h"

#include "engine/physics/Physics.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/shells/Shell.h"

namespace game {

using namespace engine;

bool AimingCheckTools::IsShotPointInsideSomeOtherCollider(const SceneObject& shotPoint, VehicleController& owner,
                                                          std::uint32_t layerMask,
                                                          std::initializer_list<const SceneObject*> ignoredRoots) {
    const SceneObject* turret = owner.Turret();
    // Without a turret both ends are the shot point, and the capsule shrinks to a sphere around
    // it.
    return Physics::CheckCapsule(shotPoint.Position(), (turret ? *turret : shotPoint).Position(),
                                 Shell::GetShellRadius(), layerMask, Triggers::Hit, ignoredRoots);
}

} // namespace game
