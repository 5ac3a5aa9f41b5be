/*
 * Runs the downloader against a scripted server and a cache folder, and compares which bundles
 * were requested and which files remain. A download fetches the manifest and a size table, loads
 * the bundles whose content the cache lacks and removes those no longer listed. When the server
 * can't be reached, a complete cache is enough. Many tests therefore end with a start offline,
 * which succeeds only if manifest and files in the cache agree.
 */
#include "game/boot/bundles/AssetBundleDownloader.h"

#include <filesystem>

#include "BundleFixture.h"

using namespace engine;
using Names = std::vector<std::string>;

namespace {

class BundleDownload : public BundleFixture {
protected:
    BundleDownload() { Serve({{"common/localization/English.txt", "a=1"}, {"gathmor/other/Advices.json", "{}"}}); }
};

TEST_F(BundleDownload, DownloadsOnlyWhatIsNew) {
    EXPECT_TRUE(Download());
    // The first start finds no cache folder, which must not be logged as an error.
    EXPECT_FALSE(app.log.Has("Can't list \"" + cache.Root()));
    EXPECT_EQ(Requests(), (Names{"common/localization", "gathmor/other"}));
    EXPECT_EQ(downloader->LoadingBytes(), downloader->LoadingBytesFull());
    EXPECT_EQ(cache.List(), (Names{"Android", "Android.json", "common/localization", "gathmor/other"}));

    EXPECT_TRUE(Download());
    EXPECT_EQ(Requests(), Names{});
    EXPECT_FALSE(downloader->IsLoading());

    // One bundle is unchanged, one is dropped and one is new: only the new one is requested, and
    // the dropped one disappears from the cache.
    Serve({{"common/localization/English.txt", "a=1"}, {"gathmor/shells/Rocket.json", "{}"}});
    EXPECT_TRUE(Download());
    EXPECT_EQ(Requests(), Names{"gathmor/shells"});
    EXPECT_EQ(cache.List(), (Names{"Android", "Android.json", "common/localization", "gathmor/shells"}));
    GoOffline();
    EXPECT_TRUE(Download());
}

TEST_F(BundleDownload, ABundleThatTheServerDropsIsNotMissed) {
    EXPECT_TRUE(Download());
    Serve({{"common/localization/English.txt", "a=1"}});
    // Several starts, because a leftover of the dropped bundle might be missed only on a later
    // one.
    for (int start = 0; start < 3; ++start) EXPECT_TRUE(Download());
    GoOffline();
    EXPECT_TRUE(Download());
    EXPECT_FALSE(app.log.Has("does not exist"));
}

TEST_F(BundleDownload, EqualAndRenamedBundlesGetTheirOwnFiles) {
    // Both bundles have the same content and so the same hash. Files found by hash alone could
    // leave one of the names without its own.
    Serve({{"gathmor/a/Same.json", "{}"}, {"gathmor/b/Same.json", "{}"}});
    EXPECT_TRUE(Download());
    EXPECT_EQ(cache.Read("gathmor/a"), cache.Read("gathmor/b"));
    // The content is already known under the old names, which are now dropped, but it has to exist
    // under the new one.
    Serve({{"gathmor/c/Same.json", "{}"}});
    EXPECT_TRUE(Download());
    EXPECT_TRUE(cache.Exists("gathmor/c"));
}

TEST_F(BundleDownload, WhatWasAFolderMayBecomeABundle) {
    // The path gathmor/maps is first a folder, then a file and then a folder again. What stands in
    // the way has to be removed before the new bundle can be written.
    for (const char* bundle : {"gathmor/maps/farm", "gathmor/maps", "gathmor/maps/farm"}) {
        Serve({{std::string(bundle) + "/Barn.json", "{}"}});
        EXPECT_TRUE(Download()) << bundle;
        EXPECT_EQ(cache.List(), (Names{"Android", "Android.json", bundle}));
    }
}

TEST_F(BundleDownload, NamesThatLeadOutOfTheFolderAreRefused) {
    const std::string bundle = *served.Read("Android/gathmor/other");
    std::vector<BundleManifest::Bundle> bundles;
    for (const char* name : {"../../stolen", "/stolen", "gathmor/other"}) {
        bundles.push_back({name, BundleManifest::HashOf(bundle), {}});
        // The server really delivers these files, with correct hashes, so only the check of the
        // name can keep them out.
        Answer(std::string("Android/") + name, {.body = bundle});
    }
    Answer("Android/Android", {.body = BundleManifest(bundles).ToFile().Write()});
    EXPECT_TRUE(Download());
    EXPECT_EQ(Requests(), Names{"gathmor/other"});
    EXPECT_FALSE(Files::Data().Exists("stolen"));
    EXPECT_TRUE(app.log.Has("Refused the file name \"../../stolen\""));
    // The refused names must not count as missing bundles, or the game couldn't start offline.
    GoOffline();
    EXPECT_TRUE(Download());
}

TEST_F(BundleDownload, DamagedFilesAreReplaced) {
    EXPECT_TRUE(Download());
    const std::string whole = *cache.Read("gathmor/other");
    std::string changed = whole;
    changed.back() ^= 1;
    // The first byte missing, one bit changed and nothing left at all. The changed file keeps its
    // length, so comparing sizes wouldn't find it.
    for (const std::string& damaged : {whole.substr(1), changed, std::string()}) {
        cache.Write("gathmor/other", damaged);
        EXPECT_TRUE(Download());
        EXPECT_EQ(Requests(), Names{"gathmor/other"});
        EXPECT_EQ(cache.Read("gathmor/other"), whole);
    }
    // The game was killed while it took over a new version: manifest new, one bundle old.
    Serve({{"common/localization/English.txt", "a=2"}, {"gathmor/other/Advices.json", "{}"}});
    cache.Write("Android", *served.Read("Android/Android"));
    EXPECT_TRUE(Download());
    // The manifest in the cache already looks current, so the old bundle is found only by checking
    // the file itself. The other bundle has the same content in both versions and isn't loaded
    // again.
    EXPECT_EQ(Requests(), Names{"common/localization"});
}

TEST_F(BundleDownload, AFailedDownloadIsTriedAgainEverySecond) {
    int tries = 0;
    Web::Script().Answer("/assets/gathmor/1.0.0/Android/gathmor/other", [&](const WebRequest&) {
        // A missing file, a body that is no bundle and a transfer cut short all count as failures,
        // and the fourth try succeeds. Three waits of one second lie between the four tries.
        ++tries;
        if (tries == 1) return ScriptedAnswer{.code = 404};
        if (tries == 2) return ScriptedAnswer{.body = "no bundle"};
        if (tries == 3)
            return ScriptedAnswer{.body = *served.Read("Android/gathmor/other"), .fault = ScriptedAnswer::Fault::Cut};
        return ScriptedAnswer{.body = *served.Read("Android/gathmor/other")};
    });
    const double start = Time::RealNow();
    EXPECT_TRUE(Download());
    EXPECT_EQ(tries, 4);
    EXPECT_NEAR(Time::RealNow() - start, 3, 0.5);
}

TEST_F(BundleDownload, NewContentThatComesMeanwhileIsLoadedInItsPlace) {
    const std::string before = *served.Read("Android/Android");
    Serve({{"common/localization/English.txt", "a=2"}, {"gathmor/shells/Rocket.json", "{}"}});
    int asked = 0;
    Web::Script().Answer(std::string(PATH) + "Android/Android", [&](const WebRequest&) {
        // The first request still gets the old manifest, which lists a bundle that the server no
        // longer has. The downloader has to ask for the manifest again, not just repeat the
        // bundle.
        return ScriptedAnswer{.body = ++asked == 1 ? before : *served.Read("Android/Android")};
    });
    EXPECT_TRUE(Download());
    EXPECT_EQ(cache.List(), (Names{"Android", "Android.json", "common/localization", "gathmor/shells"}));
    GoOffline();
    EXPECT_TRUE(Download());
}

TEST_F(BundleDownload, WithoutServerAGoodCacheIsEnough) {
    GoOffline();
    EXPECT_FALSE(Download());
    EXPECT_TRUE(app.log.Has("show MessageBox"));
    // The manifest is tried three times before the player is told.
    EXPECT_EQ(Web::Script().requests.size(), 3u);

    Answer("Android/Android", {.body = *served.Read("Android/Android")}); // the size table is missing
    for (const char* name : {"common/localization", "gathmor/other"}) {
        Answer(std::string("Android/") + name, {.body = *served.Read(std::string("Android/") + name)});
    }
    EXPECT_TRUE(Download());
    // Without the table the total stays 0, but the bundles are loaded all the same.
    EXPECT_EQ(downloader->LoadingBytesFull(), 0);
    GoOffline();
    EXPECT_TRUE(Download());
    // The manifest in the cache is still good, but one missing bundle makes the cache incomplete
    // and the offline start fails.
    cache.Delete("gathmor/other");
    EXPECT_FALSE(Download());
}

TEST_F(BundleDownload, ASilentServerGetsTenSecondsForEachTry) {
    const ScriptedAnswer silence{.fault = ScriptedAnswer::Fault::Never};
    Answer("Android/Android.json", silence);
    // Three tries of ten seconds fit into the 31 allowed. The sizes are only needed for the
    // progress, so the download goes on without them.
    EXPECT_TRUE(Download(31)) << "without the size table";

    // Without an answer for the manifest the cache from the first download is used, but only after
    // all three tries have run out.
    Answer("Android/Android", silence);
    const double began = Time::RealNow();
    EXPECT_TRUE(Download(33)) << "from the cache";
    EXPECT_GT(Time::RealNow() - began, 30);
    EXPECT_EQ(Web::Script().requests.size(), 3u);
}

TEST_F(BundleDownload, ADeviceThatStoresNothingIsToldOfAndLeftAlone) {
    std::filesystem::create_directories(cache.Root() + "/gathmor/other.part"); // lies where the file would be written
    EXPECT_FALSE(Download(60));
    EXPECT_TRUE(app.log.Has("show MessageBox"));
    // Two requests for the manifest and the size table, one for the bundle that can be stored and
    // three for the one that can't. After that no more are sent, although the minute isn't over.
    EXPECT_EQ(Web::Script().requests.size(), 2u + 1u + 3u) << "three tries";
}

} // namespace
