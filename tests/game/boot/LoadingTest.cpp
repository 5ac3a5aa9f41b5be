/*
 * Starts the whole game against a scripted server and follows it through loading: once with a map
 * it can't load, then with a server that is away for a time and has a new bundle to offer. The
 * second part first installs an older set of bundles and then restarts the player while chosen
 * paths are refused. Whether the new bundle arrives depends on when, and for which paths, the
 * server comes back.
 */
#include "game/boot/Loading.h"

#include "engine/http/Web.h"
#include "engine/storage/BundleManifest.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/localization/Localizer.h"
#include "support/WholeGameFixture.h"

namespace {

using namespace engine;
using namespace game;

// The server's settings offer the map as enabled, so the player can choose it and the failure
// comes only when it is loaded.
class LoadingTest : public WholeGameFixture {
protected:
    LoadingTest()
        : WholeGameFixture(
              R"({"Maps": [{"mapId": 116, "isEnabled": true, "mapLevel": 0, "tutorMap": false, "fuelRequired": 1}]})") {
    }
};

TEST_F(LoadingTest, AMapThatTheGameLacksLeadsBackToTheMainMenuWithAWord) {
    Player& player = AddInHangar();
    player.ChooseBattle("scnb_zgm_canyon_second_part");
    stage.Await("a word", [&] { return !player.Message().empty(); });
    EXPECT_EQ(player.Message(), player.In([] { return Localizer::GetText("MapNotLoaded"); }));
    player.AwaitHangar();
    stage.RunFor(1);
    EXPECT_EQ(player.Page(), "MainMenu");
    // Each message has to be logged exactly once. Counting them also excuses them, as they are
    // expected here.
    EXPECT_EQ(ExcuseErrors("canyon_second_part"), 1u);
    EXPECT_EQ(ExcuseErrors("Failed downloading bundle"), 1u);
}

/// The host adds a bundle while his server is down.
class HostIsLateTest : public WholeGameFixture {
protected:
    struct Host {
        std::string oldManifest{};         ///< empty after the update
        std::optional<std::string> away{}; ///< how the paths begin that can't be reached
    };
    static constexpr const char* ADDED = "dev";

    HostIsLateTest() {
        // The old manifest is the real one without the added bundle. All other hashes stay the
        // same, so that bundle is the only difference the game can find.
        const auto manifest =
            BundleManifest::From(BundleFile::Read(Folder(BundlesFolder()).Read("Android/Android").value()).value());
        std::vector<BundleManifest::Bundle> old;
        for (const std::string& name : manifest->All()) {
            if (name != ADDED) old.push_back({name, manifest->Hash(name), manifest->Dependencies(name)});
        }
        host->oldManifest = BundleManifest(old).ToFile().Write();
        // The host is shared and not copied, so what a test changes later applies to the very next
        // request.
        const auto prepare = [host = host] {
            ScriptedTransport& web = Web::Script();
            // The former answerer is kept in the capture before it is replaced, and whatever isn't
            // refused or outdated is passed on to it.
            web.otherwise = [host, server = web.otherwise](const WebRequest& request) {
                const std::string path = request.Path();
                if (host->away && path.starts_with(*host->away))
                    return ScriptedAnswer{.fault = ScriptedAnswer::Fault::Refused};
                const bool isOld = !host->oldManifest.empty() && path.ends_with("/Android/Android");
                return isOld ? ScriptedAnswer{.body = host->oldManifest} : server(request);
            };
        };
        player = &AddInHangar({.prepare = prepare});
        // The player has reached the hangar with the old bundles by now. From here on the server
        // shows its full manifest.
        host->oldManifest.clear();
    }
    void TearDown() override {
        // The refused requests log errors in these tests. They have to be excused before the base
        // class finishes.
        for (const char* line : {"Couldn't connect to server", "Can't load", "No assets bundle found"})
            ExcuseErrors(line);
        WholeGameFixture::TearDown();
    }

    void StartWithout(const std::string& paths) {
        // An empty text begins every path, so it refuses all requests; "/assets/" refuses only the
        // content. To let all through, the value itself must be reset.
        host->away = paths;
        player->Restart();
        // The localizer appears once the bundles on the device are in use, so from here on the old
        // ones are known to have been taken.
        stage.Await("the old bundles", [&] { return player->Game().FindOne<Localizer>() != nullptr; });
    }
    bool HasNewBundle() {
        player->AwaitHangar();
        return player->In([] { return AssetBundleManager::FindAssetBundle(ADDED) == ADDED; });
    }

    std::shared_ptr<Host> host = std::make_shared<Host>();
    Player* player = nullptr;
};

TEST_F(HostIsLateTest, HisNewBundlesComeWhenThePlayerTriesAgain) {
    StartWithout("");
    // The first yes comes while the server is still away and must lead to the same question again.
    // Before the second the server is back.
    for (int time = 1; time <= 2; ++time) {
        stage.Await("the question", [&] { return !player->Message().empty(); });
        if (time == 2) host->away.reset();
        player->Tap("btnYes");
    }
    EXPECT_TRUE(HasNewBundle());
}

TEST_F(HostIsLateTest, HisNewBundlesComeAlsoWhenNobodyHadToAsk) {
    // The first round finds the new bundle and starts the game anew, with a fresh log that lacks
    // the earlier failure. In the second round nothing is new, the game goes on and its log still
    // holds it.
    for (const bool isUpToDate : {false, true}) {
        StartWithout("");
        host->away.reset();
        EXPECT_TRUE(HasNewBundle());
        EXPECT_EQ(player->Game().log.Has("Can't load"), isUpToDate) << "the game begins anew only for new ones";
    }
}

TEST_F(HostIsLateTest, WithoutTheContentServerTheOldBundlesDo) {
    // Only the content is refused, so the game reaches the hangar without a question and keeps
    // what it has.
    StartWithout("/assets/");
    EXPECT_FALSE(HasNewBundle());
}

} // namespace
