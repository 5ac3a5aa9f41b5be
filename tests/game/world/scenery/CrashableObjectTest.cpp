/*
 * Breaks scenery by vehicles, by shots and by direct calls, and checks what stands, what is hidden
 * and how many effects play. Some tests place finished models from the content, others build a
 * thing with its trigger and crash components by hand. In both cases a trigger passes the crash on
 * to crashable objects, which fall or are replaced by a broken model.
 */
#include "engine/render/LodGroup.h"
#include "engine/render/MeshRenderer.h"
#include "game/world/SceneryFixture.h"
#include "game/world/scenery/Breakable.h"
#include "game/world/scenery/CrashableObjectReplace.h"
#include "game/world/scenery/SetCrashBuild.h"

using namespace engine;
using namespace game;

namespace {

using CrashableObjectTest = SceneryFixture;

TEST_F(CrashableObjectTest, ATreeFallsAwayFromAVehicleAndLeavesItsStump) {
    SceneObject& tree = Place("scenery/breakable/Tree");
    SceneObject& whole = *tree.Child("Whole");
    const SceneObject& vehicle = AddVehicle({-4, 0, 0}, {5, 0, 0});
    app.RunFor(4);
    // The vehicle drives towards positive x, so the top of the tree must lean that way.
    EXPECT_GT(whole.Up().x, 0.5f);
    EXPECT_LT(whole.Up().y, 0.5f);
    // Unhindered it would get from -4 to -4 + 4 * 5 = 16, so the tree may cost it less than a
    // metre.
    EXPECT_GT(vehicle.Position().x, 15) << "it was held up";
    EXPECT_EQ(Effects(), 1);
    app.RunFor(2);
    EXPECT_FALSE(whole.IsActive());
    EXPECT_TRUE(tree.Child("Stump")->IsActive());

    // Restore has to work on a tree that is already hidden, and the stump is then looked up under
    // the whole model.
    whole.Get<CrashableObjectBase>()->Restore();
    app.RunFor(1);
    EXPECT_GT(whole.Up().y, 0.999f);
    EXPECT_FALSE(whole.Child("Stump")->IsActive());
}

TEST_F(CrashableObjectTest, AShotTreeFallsToo) {
    SceneObject& tree = Place("scenery/breakable/Lamp");
    auto* trunk = tree.Child("Trunk")->Get<Collider>();
    // No vehicle is involved: the trigger that belongs to the trunk's collider is called directly.
    CrashTriggerBase::Of(*trunk)->CallCrash(trunk);
    app.RunFor(4);
    EXPECT_LT(tree.Child("Whole")->Up().y, 0.5f);
}

TEST_F(CrashableObjectTest, AFenceBreaksOnceIntoOneOfItsBrokenModels) {
    SceneObject& fence = Place("scenery/breakable/Fence");
    AddVehicle({-3, 0, -3}, {0, 0, 8});
    // The vehicles reach z = 0 after about 0.4 and 0.6 s, so the second meets a fence that is
    // already broken and must add no effect.
    AddVehicle({3, 0, -5}, {0, 0, 8});
    app.RunFor(1);
    EXPECT_FALSE(fence.Child("Whole")->IsActive());
    // Exactly one of the two broken models may show.
    EXPECT_NE(fence.Child("Trampled")->IsActive(), fence.Child("Split")->IsActive());
    EXPECT_EQ(Effects(), 1);
}

TEST_F(CrashableObjectTest, AnUnseenCrashPlaysItsEffectsOnlyNearTheCamera) {
    // The far case comes first because effects are counted over the whole scene; after the near
    // one the count would no longer be 0.
    for (const auto& [distance, effects] : {std::pair{50.0f, 0}, {20.0f, 1}}) {
        SceneObject& thing = app.Create("Thing");
        thing.SetPosition({0, 0, -distance});
        thing.Add<LodGroup>().levels = {{.renderers = {&thing.Add<MeshRenderer>()}}};
        auto& crashable = thing.Add<CrashableObjectReplace>();
        crashable.crashObject = &app.Create("Broken", &thing);
        crashable.particleTemplates = {Content::Load<SceneObject>("gathmor/effects/Dust")};
        app.Frame();
        crashable.Crash(nullptr);
        EXPECT_EQ(Effects(), effects) << distance;
        EXPECT_TRUE(crashable.crashObject->IsActive());
        // The broken model began as a child of the thing, so it must be detached to stay visible
        // once the thing is hidden.
        EXPECT_EQ(crashable.crashObject->Parent(), nullptr);
    }
}

TEST_F(CrashableObjectTest, WhatIsMissingIsNamedAndTheRestStillBreaks) {
    SceneObject& thing = app.Create("Shed", &app.Create("Yard"));
    auto& trigger = thing.Add<CrashTriggerShot>();
    // The missing entry comes first, so the shed breaks only if the loop goes on after reporting
    // it.
    trigger.crashableObjects = {nullptr, &thing.Add<CrashableObjectReplaceRandom>()};
    trigger.ReceiveShot();
    EXPECT_FALSE(thing.IsActive());
    EXPECT_TRUE(app.log.Has("Missed reference! CrashableObjectBase not found."));
    EXPECT_TRUE(app.log.Has("'Yard/Shed'"));
}

TEST_F(CrashableObjectTest, ChildrenAreMadeCrashableOnlyOnce) {
    SceneObject& row = app.Create("Row");
    const SceneObject& child = app.Create("Sign", &row);
    row.Add<SetCrashBuild>().SetCrash = true;
    app.RunFor(0.1);
    // Several frames have passed, and a setup that ran again in each of them would have added more
    // children.
    EXPECT_EQ(child.ChildCount(), 2);
    AddVehicle({-3, 0, 0}, {5, 0, 0});
    // At 5 m/s the vehicle covers the 3 m to the sign in 0.6 s.
    app.RunFor(1);
    EXPECT_TRUE(child.Get<CrashableObjectBase>()->IsCrashed());
}

} // namespace
