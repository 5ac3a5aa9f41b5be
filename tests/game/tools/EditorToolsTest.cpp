/*
 * Tests the tools that edit models and scenes: converting patterns, copying and stripping energy
 * block points, moving a skin to another skeleton, and placing objects. They work inside the
 * "Markers" scene, whose hut several tests use as a target. Some tools are called directly, others
 * wait for a mark that the test sets and then do their work in the next frame. Results are read
 * from the objects themselves or from the log.
 */
#include "DeveloperSceneFixture.h"
#include "engine/content/Content.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/MeshRenderer.h"
#include "engine/value/Json.h"
#include "game/tools/editor/BodykitInEditor.h"
#include "game/tools/editor/BonesSkanner.h"
#include "game/tools/editor/EnergyBlockTools.h"
#include "game/tools/editor/PlacingTools.h"
#include "game/tools/editor/SceneMarkers.h"
#include "game/vehicles/cosmetics/BodykitController.h"

using namespace engine;
using namespace game;

namespace {

class EditorToolsTest : public DeveloperSceneFixture {
protected:
    EditorToolsTest() { gathmor::OpenDeveloperScene("Markers"); }

    /// As in an editor: none of its components runs.
    SceneObject& Model(const std::string& name) {
        SceneObject& desk = app.Create("Desk");
        // Switched off before the model is made below it; otherwise its components would start on
        // creation.
        desk.SetActive(false);
        return Content::Instantiate(Content::Load<SceneObject>("gathmor/vehicles/" + name), &desk);
    }
};

TEST_F(EditorToolsTest, APatternIsConvertedBothWays) {
    const Value record = ReadJson(R"({"id": 17, "vip": true, "lifetime": 86400, "armorGain": 0.25,
        "pricesToGroups": [{"currency": "Gold", "value": 30}]})")
                             .value;
    auto& first = app.Create("Camo_017").Add<PatternInEditor>();
    auto& second = app.Create("Camo").Add<PatternInEditor>();
    // The record goes into the first pattern, out as a dictionary and into the second, so a value
    // lost in either direction shows up in the comparison.
    first.LoadFromDictionary(record.AsTable());
    second.LoadFromDictionary(first.ToDictionary());
    EXPECT_EQ(std::tuple(second.id, second.isVip, second.lifetime, second.armorGain),
              std::tuple(17, true, 86400, 0.25f));
    EXPECT_EQ(second.pricesToGroups, std::vector{Price::Gold(30)});
    // The id is read from the object's name, "Camo_017" giving 17, and not from the field; the
    // second has id 17 but no number in its name, so it throws.
    EXPECT_EQ(first.ParsedId(), 17);
    EXPECT_THROW(second.ParsedId(), std::invalid_argument);
}

TEST_F(EditorToolsTest, PointsOfEnergyBlocksAreCopiedOnceAndStripped) {
    SceneObject& source = Model("01_ZGM_battle");
    SceneObject& target = Model("02_ZGM_battle");
    SceneObject& points = *source.FindBelow("EnergyBlockPoints_WithShadows");
    // An unusual position, by which the copy can be recognized later.
    points.SetLocalPosition({0, 0.3f, 0});
    // The block and the collider are extras: the copy must take them along, and the stripping
    // further down must remove them.
    app.Create("EnergyBlock_1", points.Child("BlockLeft"));
    points.Add<BoxCollider>();
    auto& fill = app.Create("Tool").Add<EnergyBlocksAutoFill>();
    fill.PairsForCopy = {{&source, &target}};
    const SceneObject& rack = *target.FindBelow("Rack");
    // The rack already holds points of this name, so a copy that replaces them leaves the count as
    // it was, also on the second run.
    const int before = rack.ChildCount();
    for (int run = 0; run < 2; ++run) {
        fill.MarkForWork = true;
        app.Frame();
    }
    EXPECT_EQ(rack.ChildCount(), before);
    SceneObject& copy = *rack.Child(points.name);
    EXPECT_EQ(copy.LocalPosition(), points.LocalPosition());
    // The controller must point into the new copy, not at the source or at the points that were
    // replaced.
    EXPECT_EQ(target.Get<BodykitController>()->PointForLeftBlock, copy.Child("BlockLeft"));
    // Makes sure that there is something to strip, or the checks below would pass without any work
    // done.
    ASSERT_TRUE(copy.FindBelow("EnergyBlock_1") && copy.Get<Collider>());

    auto& strip = fill.Object().Add<EnergyBlockRendererOffer>();
    strip.TransfromsForClean = {&target};
    strip.MarkForActive = true;
    app.Frame();
    EXPECT_FALSE(copy.FindBelow("EnergyBlock_1") || copy.Get<Collider>() || copy.GetBelow<MeshRenderer>(true));
    // The empty mounting point stays, since the controller refers to it.
    EXPECT_TRUE(copy.Child("BlockLeft"));
}

TEST_F(EditorToolsTest, ASkinMovesOntoAnotherSkeleton) {
    SceneObject& old = Model("01_ZGM_battle");
    SceneObject& model = Model("02_ZGM_battle");
    auto& skin = app.Create("Skin", &model).Add<SkinnedMeshRenderer>();
    // The first bone has a namesake in the other model, the hut has none.
    skin.bones = {old.FindBelow("ShinL"), app.Find("Hut")};
    auto& tool = skin.Object().Add<BonesSkanner>();
    tool.SMR = &skin;
    tool.newRoot = model.Child("Body");
    tool.CalculateBonesForNewRootByName();
    // A bone without a namesake becomes null and is not dropped, because vertices of a skin refer
    // to bones by index.
    EXPECT_THAT(skin.bones, testing::ElementsAre(model.FindBelow("ShinL"), nullptr));
    EXPECT_EQ(skin.SharedMaterial(), model.FindBelow("Hips")->Get<MeshRenderer>()->SharedMaterial());

    // With all renderers gone there is no material to take over, which has to end in a log line.
    tool.DeleteAllMeshRenderersInRoot();
    tool.SyncMaterial();
    EXPECT_TRUE(app.log.Has("skinnedMeshRenderer NOT found"));
}

TEST_F(EditorToolsTest, ObjectsAreCentredAndDropped) {
    SceneObject& tool = app.Create("Tool");
    tool.SetPosition({30, 10, 5});
    auto& centerer = tool.Add<Centerer>();
    centerer.renderers = {app.Find("Hut")->Get<MeshRenderer>()};
    centerer.AlignObjects();
    // The hut takes x and y from the tool, but not its z of 5.
    EXPECT_EQ(app.Find("Hut")->Position(), Vector3(30, 10, 0));

    auto& dropper = tool.Add<ToCollider>();
    dropper.MoveToColliderDown();
    // No terrain layer is chosen yet, so the ray finds nothing and the tool stays at 10.
    EXPECT_EQ(tool.Position().y, 10);
    dropper.TerrainLayer = Layers::Bit(Layers::Terrain);
    dropper.MoveToColliderDown();
    EXPECT_NEAR(tool.Position().y, 0, 0.01);
}

TEST_F(EditorToolsTest, SwitchingAnObjectIsLoggedWithItsPath) {
    app.Create("Door", app.Find("Hut")).Add<LogSceneObjectStateChange>();
    // Only the parent is switched, yet the door below it logs the change, with the path through
    // its parent.
    app.Find("Hut")->SetActive(false);
    EXPECT_TRUE(app.log.Has("Hut/Door OnEnabled"));
    EXPECT_TRUE(app.log.Has("Hut/Door OnDisabled"));
}

} // namespace
