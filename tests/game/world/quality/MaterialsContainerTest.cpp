/*
 * Checks that a container replaces a material used by several renderers below it with one common
 * copy, and passes by objects tagged to be ignored.
 */
#include "game/world/quality/MaterialsContainer.h"

#include "engine/render/MeshRenderer.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

using MaterialsContainerTest = AppFixture;

TEST_F(MaterialsContainerTest, UsersOfOneMaterialShareOneCopy) {
    SceneObject& hall = app.Create("Hall");
    const Asset<Material> brick = std::make_shared<Material>("Brick");
    std::vector<Renderer*> walls;
    for (const char* tag : {"", "", "IgnoreMaterial"}) {
        walls.push_back(&app.Create("Wall", &hall).Add<MeshRenderer>());
        walls.back()->Object().tag = tag;
        walls.back()->SetSharedMaterial(brick);
    }
    // The container is added last, when the walls and their materials are in place. Two walls give
    // one copy, and the tagged wall keeps the original.
    const auto copies = hall.Add<MaterialsContainer>().Materials();
    ASSERT_EQ(copies.size(), 1u);
    EXPECT_NE(copies[0], brick);
    EXPECT_EQ(walls[0]->Material(), copies[0]);
    EXPECT_EQ(walls[1]->Material(), copies[0]);
    EXPECT_EQ(walls[2]->SharedMaterial(), brick);
}

} // namespace
