/*
 * Adds the concrete colliders in one call and the rigid body in another to the `Types` it is
 * given. The base `Collider` is not in the list.
 */
#include "engine/content/Describe.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/HeightFieldCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SphereCollider.h"
#include "engine/physics/WheelCollider.h"
#include "engine/render/Mesh.h"

namespace engine {

void RegisterPhysics(Types& types) {
    types.Add<BoxCollider, SphereCollider, CapsuleCollider, MeshCollider, HeightFieldCollider, WheelCollider>();
    types.Add<RigidBody>();
}

} // namespace engine
