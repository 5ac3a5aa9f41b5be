/*
 * Checks terrain through physics rays instead of its data: heights made by strokes, props set on
 * the ground and solid trunks. Make writes a small level around the terrain fields a test gives,
 * then loads and instantiates it. The coarse form of a ground tile is tested apart from that, on a
 * grid built by hand.
 */
#include "engine/scenery/Terrain.h"

#include "engine/RegisterEngine.h"
#include "engine/content/ContentFixture.h"
#include "engine/physics/Physics.h"
#include "engine/scenery/GroundTile.h"

namespace engine {
namespace {

class TerrainTest : public ContentFixture {
protected:
    TerrainTest() {
        RegisterEngine(content.types);
        Write("map/Post", R"({ "Mesh": { "bounds": { "extents": [1, 10, 1] } } })");
    }
    SceneObject& Make(const std::string& fields) {
        // With no swell the ground is flat at 0 unless the fields add hills or strokes. The hut's
        // own y of 1 is a height above the ground.
        Write("map/Level", R"({ "/Terrain": { "Terrain": { "size": 120, "swell": 0, "standing": ["Props"], )" + fields +
                               R"( } }, "/Props/Hut": { "at": [-30, 1, 30] } })");
        return Content::Instantiate(Content::Load<SceneObject>("map/Level"));
    }
    // Starts at y = 100, so the ground must be lower. If the ray meets nothing, value() throws and
    // the test fails.
    static float SolidHeight(float x, float z) { return Physics::RayCast({x, 100, z}, -UP).value().point.y; }
};

TEST_F(TerrainTest, StrokesShapeWhatIsWalkedOnAndPropsStandOnIt) {
    SceneObject& level = Make(R"("hills": 20, "strokes": [
        { "along": [[-60, 0], [60, 0]], "radius": 6, "edge": 6, "height": 2 },
        { "along": [[-50, 15], [-10, 15], [-10, 50], [-50, 50]], "isFilled": true, "height": 5 },
    ])");
    // 4.1 from the middle of the path is within its radius of 6, so the height is exactly the
    // stroke's.
    EXPECT_NEAR(SolidHeight(40.3f, 4.1f), 2, 1e-3f);
    EXPECT_NEAR(SolidHeight(-30.2f, 31.1f), 5, 1e-3f);
    // Outside the filled area and about 31 from the path, beyond radius and edge together (12), so
    // the hills remain.
    EXPECT_GT(SolidHeight(30.2f, 31.1f), 10);
    // The filled stroke's 5 plus the hut's own 1.
    EXPECT_FLOAT_EQ(level.FindBelow("Hut")->Position().y, 6);
}

TEST_F(TerrainTest, TrunksAreSolidWithoutADisplayAndKeepOffClearStrokes) {
    Make(R"("strokes": [{ "along": [[-60, 0], [60, 0]], "radius": 12, "isClear": true }],
            "strewn": [{ "mesh": "Post", "count": 400, "trunk": 1 }])");
    // All three lines lie within 12 of the stroke's middle, so no trunk may cross them.
    for (const float z : {-10.0f, 0.0f, 10.0f}) EXPECT_FALSE(Physics::LineCast({-59, 3, z}, {59, 3, z})) << z;
    EXPECT_TRUE(Physics::LineCast({-59, 3, 30}, {59, 3, 40}));
    // The post's bounds end at y = 10 and the ground is at 0, so a line at 11 passes over the
    // trunks.
    EXPECT_FALSE(Physics::LineCast({-59, 11, 30}, {59, 11, 40}));
}

TEST(GroundTileTest, TheCoarseFormCoversAllOfItAndKeepsRimAndPeaks) {
    constexpr std::uint32_t ROW = 17;
    // Column 7 of row 5. Both are odd, so simply taking every second vertex would lose the peak.
    constexpr std::uint32_t PEAK = 5 * ROW + 7;
    GroundTile tile(ROW);
    std::vector<std::uint32_t>& fine = tile.submeshes.emplace_back();
    for (std::uint32_t z = 0; z < ROW; ++z) {
        for (std::uint32_t x = 0; x < ROW; ++x) {
            const std::uint32_t own = z * ROW + x;
            tile.vertices.emplace_back(x, own == PEAK ? 1 : 0, z);
            // The last column and the last row start no cell, which leaves 16 * 16 cells of two
            // triangles.
            if (x + 1 == ROW || z + 1 == ROW) continue;
            fine.insert(fine.end(), {own, own + ROW, own + ROW + 1, own, own + ROW + 1, own + 1});
        }
    }
    const std::vector<std::uint32_t>& coarse = tile.Coarse()->submeshes[0];
    float area = 0;
    for (std::size_t i = 0; i < coarse.size(); i += 3) {
        const auto corner = [&](std::size_t k) { return tile.vertices[coarse[i + k]]; };
        // The y of the cross product is twice the area seen from above, so the peak's height
        // doesn't count. A gap or a triangle facing down would make the sum too small.
        area += glm::cross(corner(1) - corner(0), corner(2) - corner(0)).y / 2;
    }
    EXPECT_FLOAT_EQ(area, 16 * 16);
    EXPECT_LT(coarse.size(), fine.size() / 2);
    // After the peak comes one vertex at an odd position on each of the four sides. Neighbouring
    // tiles would show cracks if the rim lost any.
    for (const std::uint32_t kept : {PEAK, 3U, 3 * ROW, 4 * ROW - 1, ROW * ROW - 2}) {
        EXPECT_GT(std::ranges::count(coarse, kept), 0) << kept;
    }
}

TEST_F(TerrainTest, AGridWithoutCellsIsAFault) {
    Make(R"("cell": 0)");
    EXPECT_EQ(content.Errors().size(), 1u);
}

} // namespace
} // namespace engine
