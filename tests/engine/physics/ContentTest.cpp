/*
 * Checks that physics components can be written as content and that mesh colliders take their
 * triangles from a render mesh. The first test loads a car from JSON and probes it with fields and
 * a ray; the second changes a mesh that two colliders share.
 */
#include "Shapes.h"
#include "engine/RegisterEngine.h"
#include "engine/content/ContentFixture.h"
#include "engine/physics/WheelCollider.h"
#include "engine/render/Mesh.h"

using namespace engine;

namespace {

using PhysicsContent = ContentFixture;

TEST_F(PhysicsContent, BodiesAndCollidersAreWrittenInContent) {
    RegisterEngine(content.types);
    Write("vehicles/Car", R"json({
        "RigidBody": { "mass": 1000, "drag": 0.1, "detection": "ContinuousDynamic", "centerOfMass": [0, -0.3] },
        "BoxCollider": [1.8, 0.6, 4],
        "/Gate": { "SphereCollider": { "radius": 3, "center": [0, 1, 0], "isTrigger": true } },
        "/Wheel": { "at": [0.8, 0, 1], "WheelCollider": { "radius": 0.4, "sidewaysGrip": { "stiffness": 1.5 } } },
    })json");
    SceneObject& car = Content::Instantiate(Content::Load<SceneObject>("vehicles/Car"));
    ASSERT_EQ(content.Errors(), std::vector<std::string>{});

    EXPECT_EQ(car.Get<BoxCollider>()->Size(), Vector3(1.8f, 0.6f, 4));
    const auto& body = *car.Get<RigidBody>();
    EXPECT_EQ(body.mass, 1000);
    EXPECT_EQ(body.detection, RigidBody::Detection::ContinuousDynamic);
    // The text gives two numbers; the third is read as 0.
    EXPECT_EQ(body.CenterOfMass(), Vector3(0, -0.3f, 0));
    EXPECT_EQ(car.GetBelow<WheelCollider>()->sidewaysGrip.stiffness, 1.5f);
    // Straight down through the origin: first the top of the gate's sphere at 1 + 3 = 4, then that
    // of the box at 0.6 / 2 = 0.3. The wheel at x = 0.8 lies beside the ray.
    const auto hits = Physics::RayCastAll({0, 10, 0}, -UP);
    ASSERT_EQ(hits.size(), 2u);
    EXPECT_TRUE(hits[0].collider->IsTrigger());
    EXPECT_NEAR(hits[0].point.y, 4, 1e-4f);
    EXPECT_NEAR(hits[1].point.y, 0.3f, 1e-4f);
}

TEST_F(PhysicsContent, AMeshColliderFollowsItsMesh) {
    const auto mesh = std::make_shared<Mesh>();
    mesh->vertices = {{-1, 0, -1}, {-1, 0, 1}, {1, 0, 1}, {1, 0, -1}};
    mesh->submeshes = {{0, 1, 2}, {0, 2, 3}};
    auto& first = MakeShape<MeshCollider>({0, 0, 0});
    auto& second = MakeShape<MeshCollider>({5, 0, 0});
    first.SetMesh(mesh);
    second.SetMesh(mesh);
    // At z = 0 the two rays on each collider fall on different triangles, so both submeshes must
    // be there.
    for (const float x : {-0.5f, 0.5f, 4.5f, 5.5f}) EXPECT_TRUE(Physics::RayCast({x, 9, 0}, -UP));
    // One set of triangles is built for the mesh and shared, not one for each collider.
    EXPECT_EQ(first.Triangles(), second.Triangles());

    for (Vector3& vertex : mesh->vertices) vertex.y = 3;
    mesh->Apply();
    first.SetMesh(mesh);
    // The first was set again and sees the vertices at 3, so 9 - 3 = 6. The second keeps the old
    // triangles at 0, although its mesh is the same.
    EXPECT_EQ(Physics::RayCast({0.5f, 9, 0}, -UP)->distance, 6);
    EXPECT_EQ(Physics::RayCast({5.5f, 9, 0}, -UP)->distance, 9);
}

} // namespace
