/*
 * Loads the real farm level and checks what is planted on it, with and without a display. Farm
 * sets up the app, the level and a camera, and DrawnAt sums up the copies in all draw requests at
 * a quality level. The grass is also read directly from its batches, to check where it stands.
 * Planting must leave the global random stream as it found it.
 */
#include "game/world/scatter/Planting.h"

#include <SDL.h>

#include "engine/content/Content.h"
#include "engine/random/Random.h"
#include "engine/render/Rendering.h"
#include "game/RegisterGame.h"
#include "support/Folders.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace game;

namespace {

/// The farm with a camera in its western meadow.
struct Farm {
    explicit Farm(bool hasDisplay) : app(Options(hasDisplay)) {
        // The types have to be known before the level that uses them is loaded.
        RegisterGame(app.Use<Content>().types);
        // Requests are still collected with this off, and DrawnAt needs nothing more.
        app.Use<Rendering>().drawsEachFrame = false;
        level = &Content::Instantiate(Content::Load<SceneObject>("gathmor/scnb_zgm_farm/Level"));
        app.Create("Camera").Add<Camera>().Object().SetPosition({-40, 8, -60});
        app.Frame();
    }
    static AppOptions Options(bool hasDisplay) {
        AppOptions options;
        options.contentFolder = ProjectFolder() + "/content";
        options.hasDisplay = hasDisplay;
        return options;
    }
    std::size_t DrawnAt(int quality) {
        Quality::SetLevel(quality);
        app.Frame();
        std::size_t count = 0;
        for (const DrawRequest& request : app.Use<Rendering>().requests) count += request.matrices.size();
        return count;
    }

    // The order matters: the scope is entered once the app exists and left before the app goes.
    // The level is filled in later, by the constructor's body.
    App app;
    App::Scope scope{app};
    Ref<SceneObject> level;
};

TEST(PlantingTest, ACopyWithoutADisplayPlantsNothing) {
    Farm farm(false);
    EXPECT_EQ(farm.DrawnAt(3), 0u);
    EXPECT_EQ(farm.level->Child("Nature/FarWood")->ChildCount(), 0);
}

TEST(PlantingTest, GrassKeepsOffYardsAndGrowsWithTheQuality) {
    // The graphics driver stays loaded: what it keeps would count as leaks when it is unloaded.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    // SDL picks its video driver here, so the variable must be set before.
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_GL_LoadLibrary(nullptr);
    Farm farm(true);
    SceneObject& grass = *farm.level->Child("Nature/Grass");
    const SOInstancesBatches& batches = *grass.Get<GPUInstancing>()->instances;
    EXPECT_GT(batches.ReplicasCount(), 5000);
    for (const InstancesBatch& batch : batches.batches) {
        // Column 3 holds the position. Every plant must be more than 20 away from the point x =
        // -84, z = 0.
        for (const Matrix4& place : batch.matrices) ASSERT_GT(std::hypot(place[3].x + 84, place[3].z), 20);
    }
    for (int quality = 1; quality < 4; ++quality) EXPECT_GT(farm.DrawnAt(quality), farm.DrawnAt(quality - 1));

    // A copy of the stream that the planting cannot touch. If Plant drew from the global one, the
    // next numbers of the two would differ.
    RandomStream untouched = Random::Stream();
    grass.Get<Planting>()->Plant(*farm.level->GetBelow<Terrain>());
    EXPECT_EQ(Random::Float(), untouched.Float());
}

} // namespace
