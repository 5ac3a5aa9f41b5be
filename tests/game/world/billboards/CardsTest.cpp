/*
 * Checks flat cards that stand in for scenery: billboards and impostors that pick one of eight
 * views by the direction of the camera, and the merging of meshes by material. A test sets up the
 * renderer on an inactive card, and LookFrom then activates it, moves the camera and runs frames
 * until the choice is made.
 */
#include "game/world/billboards/BillboardRender.h"
#include "game/world/billboards/ImpostorRenderer.h"
#include "game/world/billboards/SmartCombineUtilities.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

class CardsTest : public AppFixture {
protected:
    CardsTest() {
        // Kept inactive so that a renderer added by a test starts with its fields already filled.
        card.SetActive(false);
        atlas->mesh = {{shape}};
    }
    void LookFrom(float yaw) {
        card.SetActive(true);
        camera.Object().SetPosition(FromEuler(-20, yaw, 0) * FORWARD * 50.0f);
        // Several frames, because a billboard may skip some between its updates.
        for (int frame = 0; frame < 5; ++frame) app.Frame();
    }
    Vector4 FirstUv() const { return card.Get<MeshRenderer>()->mesh->uvs[0][0]; }

    // The card is 0.125 wide in the texture, an eighth, so one view covers 45 degrees.
    CardShape shape{{{0, 0, 0}, {0, 1, 0}, {1, 0, 0}}, {{0, 0}, {0, 1}, {0.125f, 0}}, {0, 1, 2}};
    std::shared_ptr<BillboardsSO> atlas = std::make_shared<BillboardsSO>();
    Camera& camera = app.Create("Camera").Add<Camera>();
    SceneObject& card = app.Create("Card", &app.Create("Tree"));
};

TEST_F(CardsTest, ABillboardFacesTheCameraWithTheNearestView) {
    card.Add<BillboardRender>().billboardsContainer = atlas;
    // The view is the yaw divided by 45 and rounded: 23 gives 0.51 and so view 1, while 338 gives
    // 7.51 and so 8, which is not wrapped back to 0 and yields an offset of 1.
    for (const auto& [yaw, frame] : {std::pair(1.0f, 0.0f), std::pair(23.0f, 1.0f), std::pair(338.0f, 8.0f)}) {
        LookFrom(yaw);
        EXPECT_NEAR(card.Angles().y, yaw, 0.01f);
        EXPECT_EQ(FirstUv(), Vector4(frame / 8, 0, 0.125f, 0));
    }
}

TEST_F(CardsTest, ABlendingBillboardWeighsTheNextView) {
    const auto shader = std::make_shared<Shader>();
    shader->properties = {"_FrameBlend"};
    atlas->material = std::make_shared<Material>("Card", shader);
    atlas->material->SetFloat("_FrameBlend", 1);
    atlas->skipFrames = 0; // counts as 1
    card.Add<BillboardRender>().billboardsContainer = atlas;
    // 67.5 degrees is 1.5 views: view 1 is shown, at offset 0.125, and the next one gets a weight
    // of one half.
    LookFrom(67.5f);
    EXPECT_EQ(FirstUv().x, 0.125f);
    EXPECT_NEAR(FirstUv().w, 0.5f, 0.001f);
}

TEST_F(CardsTest, AMissingCardIsAWarning) {
    auto& billboard = card.Add<BillboardRender>();
    billboard.billboardsContainer = atlas;
    // The atlas holds one card, with number 0, so number 1 does not exist and no mesh may be set.
    billboard.billboardNumber = 1;
    LookFrom(90);
    EXPECT_TRUE(app.log.Has("Can't load billboard"));
    EXPECT_FALSE(card.Get<MeshRenderer>()->mesh);
}

TEST_F(CardsTest, AnImpostorShowsTheCardOfTheDirectionBelowItsParent) {
    auto& renderer = card.Add<ImpostorRenderer>();
    renderer.impostor = std::make_shared<ImpostorAsset>();
    renderer.impostor->meshes.assign(8, shape);
    card.Parent()->SetAngles({0, 30, 0});
    // Angles are relative to the parent, which is turned by 30. Views count down from 2 in steps
    // of 45 degrees: 112 rounds to two steps and gives frame 0, 113 rounds to three and wraps
    // round to frame 7.
    for (const auto& [yaw, name] :
         {std::pair(0.0f, "frame_2"), std::pair(112.0f, "frame_0"), std::pair(113.0f, "frame_7")}) {
        LookFrom(30 + yaw);
        EXPECT_EQ(card.Get<MeshRenderer>()->mesh->name, name);
        EXPECT_NEAR(card.LocalAngles().y, yaw + 180, 0.01f);
    }
}

TEST_F(CardsTest, CombinedMeshesHaveOneSubmeshForEachMaterial) {
    const Asset<Material> bark = std::make_shared<Material>();
    const Asset<Material> leaf = std::make_shared<Material>();
    const Asset<Mesh> one = shape.ToMesh("One");
    // The second part names two materials for a mesh of one submesh, which is logged, and its
    // first one, bark, is used. Leaf comes first in the result because it is met first; its two
    // triangles give 6 indices and bark's gives 3. The third part is raised by 9, so the top is at
    // 10.
    const std::vector<SmartMeshData> parts{{one, {leaf}}, {one, {bark, leaf}}, {one, {leaf}, UP * 9.0f}};
    EXPECT_TRUE(app.log.Has("incorrect number of materials"));
    Mesh all;
    EXPECT_EQ(SmartCombineUtilities::CombineMeshesSmart(all, parts), (std::vector{leaf, bark}));
    EXPECT_EQ(all.submeshes.at(0).size(), 6u);
    EXPECT_EQ(all.submeshes.at(1).size(), 3u);
    EXPECT_EQ(all.bounds.Max().y, 10);
}

} // namespace
