/*
 * Loads assets and scenes out of packed bundles and checks which bundle a name leads to, what
 * comes along with it and when it is let go. A test first serves some files, which are packed into
 * bundles by folder, then has LoadManager download them and load the manifest that lookups need.
 * Loads advance with the app's frames, so their results are awaited through Get or RunUntil.
 */
#include "game/boot/bundles/AssetBundleManager.h"

#include "BundleFixture.h"
#include "engine/content/Scenes.h"
#include "engine/content/TextAsset.h"
#include "game/RegisterGame.h"
#include "game/boot/AdviceManager.h"

using namespace engine;
using namespace game;

namespace {

class Bundles : public BundleFixture {
protected:
    Bundles() { RegisterGame(app.Use<Content>().types); }

    /// The result of a load, which takes a few frames.
    template <class T>
    T Get(Task<T> task) {
        // EXPECT is used because the function returns a value, which ASSERT does not allow: a load
        // that runs out of time is reported, and Result is still read.
        const auto load = StartTask(std::move(task));
        EXPECT_TRUE(app.RunUntil([&] { return load.IsDone(); }));
        return load.Result();
    }
};

TEST_F(Bundles, AssetsAndScenesComeWithWhatTheyNeed) {
    // The references form a chain over three bundles: the scene's Hint takes More from its own
    // bundle, More takes Advices from other, and that takes _Advices from vehicles. Loading the
    // scene must bring in all of them.
    Serve({{"gathmor/other/Advices.json", R"({ "extends": "gathmor/vehicles/_Advices" })"},
           {"gathmor/other/More.json", R"({ "AdviceManager": [4] })"},
           {"gathmor/other/Plain.json", R"({ "/Child": {} })"},
           {"gathmor/other/Note.txt", "text"},
           {"gathmor/vehicles/_Advices.json", R"({ "AdviceManager": [1, 2] })"},
           {"gathmor/vehicleshangar/Badger.json", "{}"},
           {"gathmor/scnh_zgm_standart_lvl5/scnh_zgm_standart_lvl5.json",
            R"({ "/Floor": {}, "/Hint": { "extends": "More" } })"},
           {"gathmor/scnh_zgm_standart_lvl5/More.json", R"({ "extends": "gathmor/other/Advices" })"}});
    LoadManager();

    const auto advices = Get(AssetBundleManager::LoadGameAssetAsync<AdviceManager>("other", "Advices"));
    ASSERT_TRUE(advices);
    EXPECT_EQ(advices->advices, (std::vector<int>{1, 2}));
    // Advices inherits its AdviceManager and More has its own, which makes two. Plain has none and
    // counts only among the three scene objects below; the text file is in neither list.
    EXPECT_EQ(Get(AssetBundleManager::LoadAllGameAssetsAsync<AdviceManager>("other")).size(), 2u);
    EXPECT_EQ(Get(AssetBundleManager::LoadAllGameAssetsAsync<SceneObject>("other")).size(), 3u);
    EXPECT_EQ(Get(AssetBundleManager::LoadAllGameAssetsAsync<TextAsset>("other")).at(0)->text, "text");
    EXPECT_FALSE(Get(AssetBundleManager::LoadGameAssetAsync<SceneObject>("other", "Nothing")));
    // The start of a name is enough: vehiclesh leads to vehicleshangar, but not to the shorter
    // vehicles.
    EXPECT_TRUE(Get(AssetBundleManager::LoadGameAssetAsync<SceneObject>("vehiclesh", "Badger")));
    EXPECT_FALSE(Get(AssetBundleManager::LoadGameAssetAsync<SceneObject>("nowhere", "Badger")));
    EXPECT_TRUE(app.log.Has("No assets bundle found with name starts with 'gathmor/nowhere'"));

    const std::string scene = "scnh_zgm_standart_lvl5";
    EXPECT_TRUE(Get(AssetBundleManager::LoadLevelAsync("gathmor/" + scene, scene, false)));
    EXPECT_EQ(Scenes::ActiveName(), scene);
    EXPECT_TRUE(app.Find("Hint")->Get<AdviceManager>());
    EXPECT_FALSE(Get(AssetBundleManager::LoadLevelAsync("gathmor/" + scene, "scnb_none", false)));
    EXPECT_EQ(Scenes::ActiveName(), scene);
    EXPECT_EQ(app.Use<Content>().Errors(), std::vector<std::string>{});
}

TEST_F(Bundles, ANameStandsForItsOwnBundleBeforeLongerOnes) {
    Serve({{"gathmor/vehicles-old/Badger.json", "{}"}, {"gathmor/vehicles/Badger.json", "{}"}});
    LoadManager();
    EXPECT_EQ(AssetBundleManager::FindAssetBundle("gathmor/vehicles"), "gathmor/vehicles");
    EXPECT_EQ(AssetBundleManager::FindAssetBundle("gathmor/vehicles-"), "gathmor/vehicles-old");
}

TEST_F(Bundles, AFolderMayHoldBothFilesAndOtherBundles) {
    // The reference is looked up from gathmor/battle and leads to gathmor/battle/sights, a bundle
    // of its own.
    Serve({{"gathmor/battle/Screen.json", R"({ "extends": "sights/Sight" })"},
           {"gathmor/battle/sights/Sight.json", "{}"}});
    LoadManager();
    EXPECT_TRUE(Get(AssetBundleManager::LoadGameAssetAsync<SceneObject>("battle", "Screen")));
    EXPECT_TRUE(Download());
    EXPECT_TRUE(Requests().empty());
}

TEST_F(Bundles, AFailedLoadCanBeTriedAgain) {
    Serve({{"gathmor/other/Advices.json", R"({ "extends": "gathmor/shells/Rocket" })"},
           {"gathmor/shells/Rocket.json", "{}"}});
    LoadManager();
    // The manager reads the device's copies, so taking this file out of the cache makes the
    // dependency fail. The content kept here puts it back for the second try.
    const std::string bundle = *cache.Read("gathmor/shells");
    cache.Delete("gathmor/shells");
    EXPECT_FALSE(Get(AssetBundleManager::LoadGameAssetAsync<SceneObject>("other", "Advices")));
    EXPECT_TRUE(app.log.Has("failed to load assetBundle gathmor/shells."));
    cache.Write("gathmor/shells", bundle);
    EXPECT_TRUE(Get(AssetBundleManager::LoadGameAssetAsync<SceneObject>("other", "Advices")));
}

TEST_F(Bundles, ABundleStaysUntilNobodyNeedsIt) {
    Serve({{"gathmor/other/Advices.json", R"({ "extends": "gathmor/shells/Rocket" })"},
           {"gathmor/shells/Rocket.json", "{}"}});
    LoadManager();
    const auto first = StartTask(AssetBundleManager::LoadGameAssetAsync<SceneObject>("other", "Advices"));
    const auto second = StartTask(AssetBundleManager::LoadGameAssetAsync<SceneObject>("other", "Advices"));
    // Both loads are under way before a frame runs, so they have to share the bundles instead of
    // opening them twice.
    app.RunUntil([&] { return first.IsDone() && second.IsDone(); });
    EXPECT_EQ(first.Result(), second.Result());
    EXPECT_EQ(app.log.Count("Refused"), 0);

    // Two loads took the bundle twice. The first unload leaves it and its dependency in place; the
    // second releases both.
    AssetBundleManager::UnloadAssetBundle("gathmor/other");
    EXPECT_TRUE(AssetBundleManager::IsAssetBundleDownloaded("gathmor/shells"));
    AssetBundleManager::UnloadAssetBundle("gathmor/other");
    EXPECT_FALSE(AssetBundleManager::IsAssetBundleDownloaded("gathmor/other"));
    EXPECT_FALSE(AssetBundleManager::IsAssetBundleDownloaded("gathmor/shells"));
    EXPECT_TRUE(app.log.Has("gathmor/shells has been unloaded successfully"));
}

TEST_F(Bundles, TheActiveVariantIsTaken) {
    // The part after the dot is the variant. With sd active, signs leads to signs.sd, although
    // signs.hd comes first by name.
    Serve({{"gathmor/signs.hd/Sign.txt", "sharp"}, {"gathmor/signs.sd/Sign.txt", "coarse"}});
    LoadManager();
    *AssetBundleManager::ActiveVariants = {"sd"};
    EXPECT_EQ(Get(AssetBundleManager::LoadGameAssetAsync<TextAsset>("signs", "Sign"))->text, "coarse");
}

// Nothing is served here, so the manifest's load ends empty, and a later load must end too instead
// of waiting for it.
TEST_F(Bundles, WithoutManifestNothingLoads) {
    EXPECT_FALSE(Get(AssetBundleManager::Initialize()));
    EXPECT_FALSE(Get(AssetBundleManager::LoadGameAssetAsync<SceneObject>("other", "Advices")));
    EXPECT_TRUE(app.log.Has("Please initialize AssetBundleManifest by calling AssetBundleManager.Initialize()"));
}

TEST_F(Bundles, ALoadBeforeTheManifestEndsWithNothing) {
    EXPECT_FALSE(Get(AssetBundleManager::LoadGameAssetAsync<SceneObject>("other", "Advices")));
    EXPECT_TRUE(app.log.Has("Please initialize AssetBundleManifest"));
}

TEST_F(Bundles, AFolderMayBeGivenAsTheAddress) {
    Serve({{"gathmor/other/Plain.json", "{}"}, {"gathmor/shells/Rocket.json", "{}"}});
    LoadManager();
    AssetBundleManager::SetSourceAssetBundleURL(AssetBundleDownloader::AssetsPath());
    ASSERT_TRUE(AssetBundleManager::BaseDownloadingURL().starts_with("file://"));
    const RoutineHandle all = app.FindOne<AssetBundleManager>()->Start(AssetBundleManager::CachingBundles());
    ASSERT_TRUE(app.RunUntil([&] { return all.IsDone(); }));
    EXPECT_TRUE(AssetBundleManager::IsAssetBundleDownloaded("gathmor/other"));
    EXPECT_TRUE(AssetBundleManager::IsAssetBundleDownloaded("gathmor/shells"));
}

TEST_F(Bundles, AnAddressOfAnUnknownKindIsRefused) {
    Serve({{"gathmor/other/Plain.json", "{}"}});
    LoadManager();
    // Added after LoadManager, so that the manifest has already come the usual way and only the
    // bundle's address is replaced.
    AssetBundleManager::overrideBaseDownloadingURL->push_back([](const std::string&) { return std::string("odr://"); });
    EXPECT_FALSE(Get(AssetBundleManager::LoadGameAssetAsync<SceneObject>("other", "Plain")));
    EXPECT_TRUE(app.log.Has("Can't load bundle gathmor/other through ODR"));
}

} // namespace
