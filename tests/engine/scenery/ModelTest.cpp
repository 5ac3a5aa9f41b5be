/*
 * Checks models written as JSON parts: the volume and winding of their triangles, their bounds,
 * their coarse and shadow forms, the errors for bad parts and their use in colliders. Each test
 * hands parts to Make, which writes them as a new content file and loads it as a mesh. Vertices
 * are made only by Build, so tests that read the full triangles call it first, while bounds and
 * the coarse form are asked for without it.
 */
#include "engine/scenery/Model.h"

#include <gmock/gmock.h>

#include "engine/RegisterEngine.h"
#include "engine/content/ContentFixture.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"

namespace engine {
namespace {

class ModelTest : public ContentFixture {
protected:
    ModelTest() {
        // The types have to be known before a model is loaded. The palette lies in the same folder
        // as the models, which name it without a path.
        RegisterEngine(content.types);
        Write("art/Paints",
              R"({ "Palette": { "paints": { "red": { "color": "#FF0000" }, "camo": { "isTinted": true } } } })");
    }
    Asset<Mesh> Make(const std::string& parts) {
        // Each test has a fresh fixture, so numbering starts at 1 and a part can name Model1 to
        // mean the first mesh of its test.
        const std::string name = fmt::format("art/Model{}", ++count);
        Write(name, R"({ "Model": { "palette": "Paints", "parts": [)" + parts + "] } }");
        return Content::Load<Mesh>(name);
    }
    /// Below 0 when the faces look inwards.
    static float Volume(const Mesh& mesh) {
        // Adds up the signed volumes of the tetrahedra between the origin and each triangle. In a
        // closed mesh the surplus cancels out, so it doesn't matter where the mesh stands. Only
        // submesh 0 is read, so all the faces must be in it.
        float sum = 0;
        for (std::size_t i = 0; i < mesh.submeshes[0].size(); i += 3) {
            const auto corner = [&](std::size_t k) { return mesh.vertices[mesh.submeshes[0][i + k]]; };
            sum += glm::dot(corner(0), glm::cross(corner(1), corner(2))) / 6;
        }
        return sum;
    }

    int count = 0;
};

TEST_F(ModelTest, ShapesAreClosedAndFaceOutwards) {
    // The volumes follow from the measures. A triangle of area 1 and width 3 gives 3, and three
    // repeats give 9. The four-sided cone has a base of area 2 and a height of 3, so 2 * 3 / 3 =
    // 2. The box tapered to a point holds 9 * 1 / 3 = 3, and leaning leaves that unchanged. The
    // last row doubles the 6 of the first, and its negative scale must not turn the faces inwards.
    const std::vector<std::pair<std::string, float>> volumes{
        {R"("box": [1, 2, 3], "bevel": 0, "at": [5, 6, 7])", 6},
        {R"("box": [2, 2, 2], "bevel": 0.1, "at": [3, 0, 0], "mirror": true)", 2 * 7.885f},
        {R"("side": [[0, 0], [2, 0], [0, 1]], "width": 3, "bevel": 0)", 3},
        {R"("side": [[0, 1], [2, 0], [0, 0]], "width": 3, "bevel": 0, "repeat": 3, "turn": [0, 90, 0])", 9},
        {R"("round": [[1, 3], [0, 0]], "sides": 4)", 2},
        {R"("box": [3, 1, 3], "bevel": 0, "taper": [0, 0], "lean": [4, 0])", 3},
        {R"("model": "Model1", "scale": [-2, 1, 1])", 12},
    };
    // The order matters: the first row becomes Model1, which the last row uses.
    for (const auto& [part, volume] : volumes) {
        const Asset<Mesh> mesh = Make("{" + part + R"(, "paint": "red" })");
        mesh->Build();
        EXPECT_NEAR(Volume(*mesh), volume, 0.01f) << part;
    }
    EXPECT_TRUE(content.Errors().empty());
}

TEST_F(ModelTest, BoundsAreRightBeforeAnyTriangleIsMade) {
    const Asset<Mesh> mesh =
        Make(R"({ "rock": [4, 3, 2], "seed": 3, "at": [5, 0, 1], "mirror": true, "paint": "camo" })");
    // Copied now, because RecalculateBounds below overwrites the mesh's own bounds with those of
    // the real vertices.
    const Bounds early = mesh->bounds;
    EXPECT_TRUE(mesh->vertices.empty());
    mesh->Build();
    mesh->RecalculateBounds();
    EXPECT_LT(glm::distance(early.Min(), mesh->bounds.Min()) + glm::distance(early.Max(), mesh->bounds.Max()), 1e-4f);
}

TEST_F(ModelTest, TheCoarseFormLacksOnlyWhatIsFineOrBuried) {
    // The body spans -2 to 2 on each axis and gives 12 triangles, to which each row adds its own.
    // The wide bevel makes 12 for faces, 24 for edges and 8 for corners, 44 in all. The window
    // reaches 2.1 to both sides, so only its two ends count, 4 triangles. The flush box ends at x
    // = 2 and keeps that one face. The roof starts at y = 1.7, inside the body, and loses its
    // bottom.
    const std::string body = R"({ "box": [4, 4, 4], "bevel": 0, "paint": "red" }, )";
    // clang-format off
    const std::vector<std::pair<std::string, std::size_t>> trianglesBesideTheBody{
        {R"("box": [2, 2, 2], "bevel": 0.1, "at": [9, 0, 0])",          12}, // a fine bevel goes
        {R"("box": [2, 2, 2], "bevel": 0.5, "at": [9, 0, 0])",          44}, // a wide one is its shape
        {R"("box": [0.1, 0.1, 0.1], "at": [9, 0, 0])",                  0},
        {R"("round": [[0.05, 0], [0.05, 9]], "at": [9, 0, 0])",         12}, // a mast stays, with four sides
        {R"("box": [4.2, 1, 1], "bevel": 0)",                           4},  // a window in two walls
        {R"("box": [6, 1, 1], "bevel": 0)",                             12}, // a beam through them
        {R"("box": [1, 1, 1], "bevel": 0, "at": [1.5, 0, 0])",          2},  // flush with a wall
        {R"("box": [3.8, 1, 3.8], "bevel": 0, "at": [0, 2.2, 0])",      10}, // the roof shows around it
    };
    // clang-format on
    for (const auto& [part, triangles] : trianglesBesideTheBody) {
        const Asset<Mesh> mesh = Make(body + "{" + part + R"(, "paint": "red" })");
        EXPECT_EQ(mesh->Coarse()->submeshes.at(0).size() / 3, 12 + triangles) << part;
    }
}

TEST_F(ModelTest, ARibThrowsNoShadowOfItsOwnButAChimneyDoes) {
    // The rib stands out by 0.1 from two walls. The chimney runs from y = 1.9, just inside the
    // body, up to 2.9.
    const Asset<Mesh> mesh = Make(R"({ "box": [4, 4, 4], "bevel": 0, "paint": "red" },
                                     { "box": [4.2, 3, 0.4], "bevel": 0, "paint": "red" },
                                     { "box": [0.4, 1, 0.4], "at": [0, 2.4, 0], "bevel": 0, "paint": "red" })");
    mesh->Build();
    EXPECT_EQ(mesh->submeshes.at(0).size() / 3, 12u + 12u + 10u); // the chimney's foot is buried
    // The rib's 12 triangles are gone, while the chimney keeps its 10.
    EXPECT_EQ(mesh->CoarseOutline()->submeshes.at(0).size() / 3, 12u + 10u);
}

TEST_F(ModelTest, FaultyPartsAreNamedAndTheRestIsKept) {
    // Parts are counted from 0. This mesh is the first of its test and so is Model1 itself, which
    // makes the fourth part a loop.
    const Asset<Mesh> mesh = Make(R"({ "box": [2, 2, 2], "paint": "red" }, { "box": [9, 9, 9], "paint": "rde" },
                                     { "paint": "red" }, { "model": "Model1" }, { "round": [[1, 1]], "paint": "red" })");
    using ::testing::HasSubstr;
    EXPECT_THAT(content.Errors(),
                ::testing::ElementsAre(HasSubstr("parts[1]: no paint \"rde\""), HasSubstr("exactly one"),
                                       HasSubstr("contain itself"), HasSubstr("two rings")));
    // Half the height of the one good box. The box with the unknown paint would have made it 4.5.
    EXPECT_FLOAT_EQ(mesh->bounds.extents.y, 1);
}

TEST_F(ModelTest, CollidersTakeModelsAndPlainShapes) {
    Write("art/Shape", R"({ "Mesh": { "shape": "Box", "bounds": { "extents": [1, 1, 1] } } })");
    for (const Asset<Mesh>& mesh :
         {Make(R"({ "box": [2, 2, 2], "paint": "red" })"), Content::Load<Mesh>("art/Shape")}) {
        SceneObject& thing = app.Create("Thing");
        thing.Add<MeshCollider>().SetMesh(mesh);
        // Both shapes have their top at y = 1, so a ray from y = 5 goes 4 down.
        const auto hit = Physics::RayCast({0.1f, 5, 0.2f}, -UP);
        ASSERT_TRUE(hit);
        EXPECT_NEAR(hit->distance, 4, 1e-3f);
        // Destroyed at once, so that the next ray can meet only the next shape.
        DestroyNow(thing);
    }
}

} // namespace
} // namespace engine
