#pragma once
#include <initializer_list>

#include "engine/core/SceneObject.h"

namespace game {

class VehicleController;

namespace AimingCheckTools {

/// Whether a shell would not fit between the shot point and the owner's turret: a gun that sticks through a wall must
/// not fire from its other side. Colliders below the ignored root objects don't count.
bool IsShotPointInsideSomeOtherCollider(const engine::SceneObject& shotPoint, VehicleController& owner,
                                        std::uint32_t layerMask,
                                        std::initializer_list<const engine::SceneObject*> ignoredRoots);

} // namespace AimingCheckTools

} // namespace game
