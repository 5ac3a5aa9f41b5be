/*
 * Checks what a camera leaves out: levels of detail that do not fit the distance, destroyed
 * objects, and spheres outside the view. The camera's field of view is 90 degrees, so half the
 * view's height equals the distance, which keeps the expected limits easy to work out.
 */
#include "engine/render/CullingGroup.h"
#include "engine/render/LodGroup.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Rendering.h"
#include "support/AppFixture.h"

namespace engine {
namespace {

class CullingTest : public AppFixture {
protected:
    CullingTest() { camera.fieldOfView = 90; }
    Camera& camera = app.Create("Camera").Add<Camera>();
};

TEST_F(CullingTest, OneLevelOfDetailIsSeenAtATime) {
    SceneObject& tree = app.Create("Tree");
    MeshRenderer& fine = app.Create("Fine", &tree).Add<MeshRenderer>();
    MeshRenderer& coarse = app.Create("Coarse", &tree).Add<MeshRenderer>();
    LodGroup& group = tree.Add<LodGroup>();
    group.size = 10;
    // The tree fills 10 / (2 * distance) of the view's height. That is 0.25 at 20 m, where coarse
    // takes over from fine, and 0.05 at 100 m, beyond which neither is seen.
    group.levels = {{0.25f, 0, {&fine}}, {0.05f, 0, {&coarse}}};
    const auto seenAt = [&](float metres) {
        tree.SetPosition(FORWARD * metres);
        app.Frame();
        return std::pair(fine.IsVisible(), coarse.IsVisible());
    };
    EXPECT_EQ(seenAt(19), std::pair(true, false));
    EXPECT_EQ(seenAt(21), std::pair(false, true));
    EXPECT_EQ(seenAt(101), std::pair(false, false));
    // Without its group nothing chooses between the two, so both are drawn at any distance.
    group.SetEnabled(false);
    EXPECT_EQ(seenAt(101), std::pair(true, true));
}

TEST_F(CullingTest, WhatIsDestroyedIsNotDrawnOnceMoreUnderWhatReplacesIt) {
    SceneObject& row = app.Create("Row");
    app.Create("Label", &row).Add<MeshRenderer>();
    row.SetPosition(FORWARD);
    const auto drawn = [&] {
        // Culls directly, without a frame, so that the second call shows whether Destroy took
        // effect at once, for the child too.
        return app.Use<Rendering>().Cull(camera, Frustum(camera.Projection() * camera.ToView())).size();
    };
    EXPECT_EQ(drawn(), 1);
    Destroy(row);
    EXPECT_EQ(drawn(), 0);
}

TEST_F(CullingTest, BallsAreSeenAndBandedByTheirNearSide) {
    camera.SetAspect(1);
    // The first ball's near side is at 55 - 10 = 45, inside the first band of 50, though its
    // centre is not. The last two lie (30 - 20) / 1.41 = 7.1 m outside the side plane, so a radius
    // of 8 reaches into view and 6 does not.
    CullingGroup group{
        {{{0, 0, 55}, 10}, {{0, 0, 300}, 1}, {{30, 0, 20}, 8}, {{30, 0, 20}, 6}}, &camera, {}, {50, 100}};
    EXPECT_EQ(group.Band(0), 0);
    EXPECT_EQ(group.Band(1), 2);
    EXPECT_TRUE(group.IsVisible(1));
    EXPECT_TRUE(group.IsVisible(2));
    EXPECT_FALSE(group.IsVisible(3));
}

} // namespace
} // namespace engine
