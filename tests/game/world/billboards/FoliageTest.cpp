/*
 * Checks what foliage does to the mesh of its plant and what the wind settings publish for
 * shaders. Plants that start from one mesh get one prepared copy between them, and a plant that is
 * switched off takes its source mesh back. The wind writes to global state in Rendering, so
 * switching it off has to clear its keywords.
 */
#include "game/world/billboards/Foliage.h"

#include "engine/render/Rendering.h"
#include "game/world/billboards/WindSettings.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

using FoliageTest = AppFixture;

TEST_F(FoliageTest, PlantsShareOneCopyUntilTheLastIsSwitchedOff) {
    const auto source = std::make_shared<Mesh>();
    // The height of 4 comes back in the blue of the colour expected below.
    source->vertices = {{0, 4, 0}};
    const auto plant = [&]() -> MeshRenderer& {
        auto& renderer = app.Create("Plant").Add<MeshRenderer>();
        renderer.mesh = source;
        renderer.Object().Add<Foliage>();
        return renderer;
    };
    MeshRenderer& first = plant();
    MeshRenderer& second = plant();
    EXPECT_EQ(first.mesh, second.mesh);
    // Held weakly, since a strong pointer here would keep the copy alive and expired() could not
    // become true.
    const std::weak_ptr<Mesh> copy = first.mesh.Share();

    first.Object().SetActive(false);
    EXPECT_EQ(first.mesh.Share(), source);
    EXPECT_EQ(second.mesh->colors.at(0), Color(1, 0, 4, 1));
    second.Object().SetActive(false);
    EXPECT_TRUE(copy.expired());
}

TEST_F(FoliageTest, TheWindBlowsOnlyWhileItsSettingsRun) {
    auto& wind = app.Create("Wind").Add<WindSettings>();
    wind.mainBending = false;
    wind.SetWindParams();
    EXPECT_FLOAT_EQ(Rendering::GlobalValues()["_WindBigAmplitude"].x, 0.02f);
    EXPECT_FALSE(Rendering::GlobalKeywords().contains("_WIND_MAINBENDING"));
    EXPECT_TRUE(Rendering::GlobalKeywords().contains("_WIND_DETAILBENDING"));
    wind.Object().SetActive(false);
    EXPECT_TRUE(Rendering::GlobalKeywords().empty());
}

} // namespace
