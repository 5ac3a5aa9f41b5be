/*
 * Checks how materials are exchanged for the variant of a quality level, by the ending of their
 * names or by switchers that list their own. The fixture serves two variants of one material from
 * a bundle and hangs meshes under a common level object. ChangeTo starts a pass over that object
 * and Finish runs frames until it is done. Because loading takes time, the tests can change meshes
 * or cancel while a pass is waiting.
 */
#include "game/world/quality/QualityManager.h"

#include <gmock/gmock.h>

#include "engine/RegisterEngine.h"
#include "engine/content/Content.h"
#include "engine/render/MeshRenderer.h"
#include "game/boot/bundles/BundleFixture.h"
#include "game/world/quality/MaterialSwitcher.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

TEST(MaterialVariantNamesTest, OnlyNamesWithAnotherVariantsEndingAreReplaced) {
    const struct {
        // A null replacement means that the name has to stay as it is.
        const char *name, *suffix, *replacement;
    } cases[] = {
        {"Stone", "_min", nullptr},
        {"Stone_max (Instance)", "_max", nullptr},
        {"Stone_MIN", "_max", nullptr},
        {"Rock_Umax", "_min", "Rock_min"},
        {"Hull_min (Instance)", "_max", "Hull_max"},
        {"Land_mine_min", "_max", "Lande_max"},
    };
    // The ending counts only in lower case, and "(Instance)" is ignored. From Land_mine_min both
    // "_min" are cut out, which leaves "Lande" before the new ending.
    for (const auto& [name, suffix, replacement] : cases) {
        EXPECT_EQ(QualityManager::CheckMaterialNeedsReplacement(name, suffix), replacement != nullptr) << name;
        if (replacement) {
            EXPECT_EQ(QualityManager::GetMaterialClearName(name, suffix), replacement);
        }
    }
}

class QualityManagerTest : public BundleFixture {
protected:
    void SetUp() override {
        RegisterEngine(app.Use<Content>().types);
        // Only Hull has variants here, so any other name that asks for one fails to load. They are
        // served before the manager loads.
        Serve({{"gathmor/materials/Hull_min.json", R"({"Material": {}})"},
               {"gathmor/materials/Hull_max.json", R"({"Material": {}})"}});
        LoadManager();
    }
    MeshRenderer& AddMesh(std::initializer_list<const char*> materials) {
        auto& renderer = app.Create("Mesh", &level).Add<MeshRenderer>();
        for (const char* name : materials) renderer.materials.emplace_back(std::make_shared<Material>(name));
        return renderer;
    }
    static std::vector<std::string> NamesOf(const Renderer& renderer) {
        std::vector<std::string> names;
        for (const auto& material : renderer.SharedMaterials()) names.push_back(material->name);
        return names;
    }
    TaskHandle<> ChangeTo(GraphicsLevel graphicsLevel) {
        return StartTask(QualityManager::HangarVehicleMaterialsChanging(&level, graphicsLevel, cts, false));
    }
    // A cancelled pass also has to end without failure. A failed assertion leaves only this
    // helper, and the test goes on.
    void Finish(const TaskHandle<>& pass) {
        ASSERT_TRUE(app.RunUntil([&] { return pass.IsDone(); }));
        EXPECT_FALSE(pass.HasFailed());
    }

    SceneObject& level = app.Create("Level");
    CancellationSource cts;
};

TEST_F(QualityManagerTest, HighLevelsTakeTheRichVariantAndAMissingOneKeepsTheMaterial) {
    MeshRenderer& mesh = AddMesh({"Stone", "Glass_min", "Hull_min (Instance)"});
    // An inactive mesh has to be changed like any other.
    mesh.Object().SetActive(false);
    Finish(ChangeTo(GraphicsLevel::highQuality));
    EXPECT_THAT(NamesOf(mesh), ElementsAre("Stone", "Glass_min", "Hull_max"));
    EXPECT_TRUE(app.log.Has("Material 'Glass_max' doesn't loaded! Current material: 'Glass_min'."));
    Finish(ChangeTo(GraphicsLevel::mediumQuality));
    EXPECT_THAT(NamesOf(mesh), ElementsAre("Stone", "Glass_min", "Hull_min"));
}

TEST_F(QualityManagerTest, AnEffectsMaterialMayComeAndGoDuringALoad) {
    MeshRenderer& mesh = AddMesh({"Hull_min", "Respawn"});
    const auto pass = ChangeTo(GraphicsLevel::ultraQuality);
    ASSERT_FALSE(pass.IsDone());
    // The pass is waiting for Hull_max now. When it goes on it must replace only its own slot, or
    // it would bring Respawn back over Boost.
    mesh.materials[1] = std::make_shared<Material>("Boost");
    Finish(pass);
    EXPECT_THAT(NamesOf(mesh), ElementsAre("Hull_max", "Boost"));
}

TEST_F(QualityManagerTest, ALevelOfFortyFiveMeshesTakesThreeFrames) {
    for (int i = 0; i < 45; ++i) AddMesh({"Stone"});
    // The hangar pass needs no load here and is done before StartTask returns, however many meshes
    // there are.
    EXPECT_TRUE(ChangeTo(GraphicsLevel::lowQuality).IsDone());
    const auto pass = StartTask(QualityManager::ObjectMaterialsChanging(&level, cts));
    // Counted from after the start, so work done by StartTask itself is not a frame.
    const auto first = Time::Frame();
    Finish(pass);
    EXPECT_EQ(Time::Frame() - first, 3);
}

TEST_F(QualityManagerTest, ACancelledPassKeepsWhatItHasSwapped) {
    const MeshRenderer& first = AddMesh({"Hull_min"});
    const MeshRenderer& second = AddMesh({"Hull_min"});
    const auto pass = ChangeTo(GraphicsLevel::highQuality);
    // The first mesh is waiting for its load at this point. It still gets its material, and the
    // second is not begun.
    cts.Cancel();
    Finish(pass);
    EXPECT_THAT(NamesOf(first), ElementsAre("Hull_max"));
    EXPECT_THAT(NamesOf(second), ElementsAre("Hull_min"));
}

TEST_F(QualityManagerTest, SwitchersTakeThePlaceOfTheNameRules) {
    const MeshRenderer& named = AddMesh({"Hull_max"});
    MeshRenderer& switched = AddMesh({"Own"});
    auto& switcher = switched.Object().Add<MaterialSwitcher>();
    switcher.settings = {{GraphicsLevel::highQuality, std::make_shared<Material>("B")},
                         {GraphicsLevel::mediumQuality, std::make_shared<Material>("A")}};
    Finish(ChangeTo(GraphicsLevel::lowQuality));
    // One switcher below the level is enough to turn the name rules off for the other meshes too.
    EXPECT_THAT(NamesOf(named), ElementsAre("Hull_max"));
    std::vector<std::string> byLevel;
    for (const GraphicsLevel graphicsLevel : ValuesOf<GraphicsLevel>()) {
        switcher.Switch(graphicsLevel);
        byLevel.push_back(switched.SharedMaterial()->name);
    }
    // Each level takes the nearest setting at or below it, in whatever order they are listed. Low
    // has none and keeps the material, and ultra falls back to B.
    EXPECT_THAT(byLevel, ElementsAre("Own", "A", "B", "B"));
}

} // namespace
