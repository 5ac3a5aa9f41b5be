/*
 * Checks the meshes that are built in code: the basic shapes, the joining of several parts into
 * one, and the bounds, normals and tangents worked out from the triangles. Recalculated values are
 * compared with those the shapes came with, so each side checks the other.
 */
#include "engine/render/Mesh.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(MeshTest, ShapesFillTheirBoxAndFaceOutwards) {
    const Bounds size{{1, 2, 3}, {0.5f, 2, 0.75f}};
    for (const Shape shape : ValuesOf<Shape>()) {
        SCOPED_TRACE(NameOf(shape));
        Mesh mesh = MakeMesh(shape, size);
        // Kept before RecalculateNormals overwrites them. The winding of the triangles decides the
        // new normals, so a side wound the wrong way would point against its old one.
        const std::vector<Vector3> normals = mesh.normals;
        mesh.RecalculateBounds();
        mesh.RecalculateNormals();
        // A plane has no height. It lies on the bottom of the box, at y = 2 - 2 = 0, like the
        // lowest point of the other shapes.
        const Vector3 expected = shape == Shape::Plane ? Vector3(0.5f, 0, 0.75f) : size.extents;
        // A round side can miss the box by the width of a facet.
        EXPECT_LT(glm::distance(mesh.bounds.extents, expected), 0.26f);
        EXPECT_NEAR(mesh.bounds.Min().y, 0, 0.001f);
        for (std::size_t i = 0; i < normals.size(); ++i) {
            if (mesh.normals[i] == Vector3(0)) continue; // poles have triangles without an area
            ASSERT_GT(glm::dot(normals[i], mesh.normals[i]), 0.7f) << i;
        }
    }
}

TEST(MeshTest, AFlatPlaneStillFacesUp) { EXPECT_EQ(MakeMesh(Shape::Plane, {{}, {50, 0, 50}}).normals[0], UP); }

TEST(MeshTest, CombinedPartsKeepTheirListsInStep) {
    Mesh box = MakeMesh(Shape::Box, {{}, Vector3(1)});
    // Has neither normals nor texture coordinates, so Combine must fill these lists up for its
    // three vertices, or those of the box would slip out of place.
    Mesh plain;
    plain.vertices = {{0, 0, 0}, {0, 0, 1}, {1, 0, 0}};
    plain.submeshes = {{0, 1, 2}};

    const Matrix4 moved = Matrix({10, 0, 0}, FromEuler(0, 0, 90), {2, 1, 1});
    // The third part asks for a submesh the box lacks and the last has no mesh; both add nothing.
    const std::array<Mesh::Part, 4> parts{{{&plain, 0}, {&box, 0, moved}, {&box, 3}, {nullptr, 0}}};
    Mesh all;
    all.Combine(parts);
    EXPECT_EQ(all.vertices.size(), 3 + box.vertices.size());
    EXPECT_EQ(all.normals.size(), all.vertices.size());
    EXPECT_EQ(all.uvs[0].size(), all.vertices.size());
    EXPECT_TRUE(all.colors.empty());
    ASSERT_EQ(all.submeshes.size(), 1u);
    EXPECT_EQ(all.submeshes[0].size(), 3 + box.submeshes[0].size());
    EXPECT_LT(glm::distance(all.bounds.Max(), Vector3(11, 2, 1)), 0.001f);
    // The box's right side now looks up.
    EXPECT_LT(glm::distance(all.normals[3], UP), 0.001f);

    // Unmerged, each part keeps a submesh, even an empty one, so the numbers match the list of
    // parts. The box's indices are shifted by the 3 vertices before it.
    all.Combine(parts, false);
    EXPECT_EQ(all.submeshes.size(), 4u);
    EXPECT_EQ(all.submeshes[1][0], 3u);
}

TEST(MeshTest, TangentsFollowTheTexture) {
    Mesh mesh = MakeMesh(Shape::Plane, {{}, Vector3(1)});
    mesh.RecalculateTangents();
    for (const Vector4& tangent : mesh.tangents) EXPECT_LT(glm::distance(Vector3(tangent), RIGHT), 0.001f);
}

} // namespace
} // namespace engine
