/*
 * Builds colliders and bodies in the current App, so an App must be in scope before MakeShape or
 * MakeBody runs. MakeBody goes through MakeShape, so its body has a box beside it. MakeCube
 * returns a plain mesh that belongs to no scene object.
 */
#pragma once
#include "engine/core/App.h"
#include "engine/core/Layers.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/HeightFieldCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SphereCollider.h"

/// An object with a collider of this kind; a body is added where wanted.
template <class Shape = engine::BoxCollider>
Shape& MakeShape(const engine::Vector3& position, engine::SceneObject* parent = nullptr) {
    engine::SceneObject& object = engine::App::Current().Create("shape", parent);
    object.SetPosition(position);
    return object.Add<Shape>();
}

inline engine::RigidBody& MakeBody(const engine::Vector3& position, float mass = 1) {
    engine::RigidBody& body = MakeShape(position).Object().Add<engine::RigidBody>();
    body.mass = mass;
    return body;
}

/// The surface of a cube of 2 m, triangles clockwise seen from outside.
inline std::shared_ptr<const engine::CollisionMesh> MakeCube() {
    std::vector<engine::Vector3> corners;
    // Bits 0, 1 and 2 of the index pick the sign of x, y and z: 5 is binary 101, thus (1, -1, 1).
    // The triangle list counts on this numbering.
    for (int i = 0; i < 8; ++i) corners.push_back({i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1});
    const std::vector<std::uint32_t> triangles = {0, 2, 3, 0, 3, 1, 4, 5, 7, 4, 7, 6, 0, 4, 6, 0, 6, 2,
                                                  1, 3, 7, 1, 7, 5, 2, 6, 7, 2, 7, 3, 0, 1, 5, 0, 5, 4};
    return std::make_shared<engine::CollisionMesh>(corners, triangles);
}
