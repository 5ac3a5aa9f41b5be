/*
 * Checks the bundle format, the manifest that lists bundles with their hashes and dependencies,
 * and the packer that turns a content folder into both. Packer tests write small files below the
 * app's data folder, pack them and read the results back from the target folder. A reference
 * function made for the tests stands in for real asset parsing, so a file's text decides what its
 * bundle depends on.
 */
#include "engine/content/BundleReferences.h"
#include "engine/storage/BundleFile.h"
#include "engine/storage/BundleManifest.h"
#include "engine/storage/BundlePacker.h"
#include "engine/storage/Files.h"
#include "engine/value/Json.h"
#include "support/AppFixture.h"

namespace engine {
namespace {

using Names = std::vector<std::string>;

TEST(BundleFileTest, IsReadOnlyWhenWhole) {
    // The length is given because the bytes hold a zero, at which a plain literal would end.
    std::string file = BundleFile{{{"Shot", "json", "{}"}, {"Shot", "ogg", std::string("a\0b", 3)}}}.Write();
    auto bundle = BundleFile::Read(file);
    ASSERT_TRUE(bundle);
    EXPECT_EQ(bundle->Find("Shot")->type, "json");
    EXPECT_EQ(bundle->Find("Shot", "ogg")->bytes, std::string("a\0b", 3));
    EXPECT_FALSE(bundle->Find("shot"));

    // Flips one bit at each position and also cuts the file at each length, down to nothing. No
    // such file may be read, wherever the harm is.
    for (std::size_t i = 0; i < file.size(); ++i) {
        std::string damaged = file;
        damaged[i] ^= 4;
        EXPECT_FALSE(BundleFile::Read(damaged)) << i;
        EXPECT_FALSE(BundleFile::Read(file.substr(0, i))) << i;
    }
}

TEST(BundleManifestTest, ListsInByteOrderAndFollowsDependencies) {
    std::string hash(32, 'a');
    // The entries are out of order on purpose. The bundles gathmor/vehicles and ui.hd depend on
    // each other, so following dependencies has to stop at names already seen.
    BundleManifest written({{"gathmor/vehicleshangar", hash, {"gathmor/vehicles"}},
                            {"gathmor/vehicles", hash, {"ui.hd"}},
                            {"ui.hd", std::string(32, 'b'), {"gathmor/vehicles", "missing"}}});
    // Takes the whole way through bytes, as a manifest is itself stored as a bundle file.
    auto manifest = BundleManifest::From(*BundleFile::Read(written.ToFile().Write()));
    ASSERT_TRUE(manifest);
    // The shorter name comes first because it is the beginning of the longer one.
    EXPECT_EQ(manifest->All(), (Names{"gathmor/vehicles", "gathmor/vehicleshangar", "ui.hd"}));
    EXPECT_EQ(manifest->WithVariants(), Names{"ui.hd"});
    // A dependency without an entry of its own is still listed. In the next line the loop leads
    // back to gathmor/vehicles, which isn't listed as its own dependency.
    EXPECT_EQ(manifest->Dependencies("gathmor/vehicleshangar"), (Names{"gathmor/vehicles", "missing", "ui.hd"}));
    EXPECT_EQ(manifest->Dependencies("gathmor/vehicles"), (Names{"missing", "ui.hd"}));
    EXPECT_EQ(manifest->Hash("ui.hd"), std::string(32, 'b'));
    EXPECT_EQ(manifest->Hash("ui"), "");
    // An entry without its fields makes the whole manifest unreadable.
    EXPECT_FALSE(BundleManifest::From(BundleFile{{{"AssetBundleManifest", "json", "{\"a\": {}}"}}}));
}

class BundlePackerTest : public AppFixture {
protected:
    // An asset's bytes are taken as the name of the one bundle it refers to, and empty bytes refer
    // to none.
    static Names References(const std::string&, const BundleAsset& asset) {
        return asset.bytes.empty() ? Names{} : Names{asset.bytes};
    }
    // Joins names and contents in list order, so that two runs can be compared byte for byte.
    static std::string Everything(const Folder& folder) {
        std::string all;
        for (const std::string& name : folder.List()) all += name + *folder.Read(name);
        return all;
    }

    Folder content{Files::Data().Root() + "/content"};
    Folder target{Files::Data().Root() + "/assets"};
};

TEST_F(BundlePackerTest, PacksEachFolderAsABundle) {
    // Badger refers to another bundle and Heron to its own, which must not show up as a
    // dependency. Files below resources and server, and files directly in the root, give no
    // bundle.
    for (auto [name, text] : {std::pair("gathmor/vehicles/Badger.json", "gathmor/shells"),
                              {"gathmor/vehicles/Heron.v2.json", "gathmor/vehicles"},
                              {"gathmor/shells/Shot.json", ""},
                              {"resources/ui/Button.json", ""},
                              {"server/options.json", ""},
                              {"input.json", ""}})
        content.Write(name, text);
    // Packing again must remove what no longer belongs there, so this file is absent from the list
    // below.
    target.Write("Android/outdated", "from an earlier run");
    ASSERT_TRUE(PackBundles(content, target, References));
    EXPECT_EQ(target.List(),
              (Names{"Android/Android", "Android/Android.json", "Android/gathmor/shells", "Android/gathmor/vehicles"}));

    auto manifest = BundleManifest::From(*BundleFile::Read(*target.Read("Android/Android")));
    ASSERT_TRUE(manifest);
    EXPECT_EQ(manifest->Dependencies("gathmor/vehicles"), Names{"gathmor/shells"});
    std::string vehicles = *target.Read("Android/gathmor/vehicles");
    EXPECT_EQ(manifest->Hash("gathmor/vehicles"), BundleManifest::HashOf(vehicles));
    // Only the last dot parts the name from the type: Heron.v2.json is Heron.v2 of type json.
    EXPECT_EQ(BundleFile::Read(vehicles)->Find("Heron.v2", "json")->bytes, "gathmor/vehicles");
    Json sizes = ReadJson(*target.Read("Android/Android.json"));
    EXPECT_EQ(sizes.value["gathmor/vehicles"]["size"].AsInt(), int(vehicles.size()));

    // Packing unchanged content again must give the same bytes, or the hashes would change for
    // nothing.
    std::string first = Everything(target);
    ASSERT_TRUE(PackBundles(content, target, References));
    EXPECT_EQ(Everything(target), first);
}

// Files for all siblings replace the game's own, and those of the named sibling replace both. For
// car, Tank exists in all three places and comes from car, while Map comes from all because only
// ship has another one.
TEST_F(BundlePackerTest, OnlyASiblingGetsItsFilesAndTheyReplaceTheOwnOnes) {
    for (auto [name, text] : {std::pair("game/Tank.json", "own"),
                              {"game/Map.json", "own"},
                              {"siblings/Hull.json", ""},
                              {"siblings/kinds/all/game/Tank.json", "all"},
                              {"siblings/kinds/all/game/Map.json", "all"},
                              {"siblings/kinds/car/game/Tank.json", "car"},
                              {"siblings/kinds/ship/game/Map.json", "ship"}})
        content.Write(name, text);
    // Reads the target anew on each call, so it shows the latest run.
    const auto packed = [&](const char* asset) {
        return BundleFile::Read(target.Read("Android/game").value())->Find(asset, "json")->bytes;
    };
    ASSERT_TRUE(PackBundles(content, target, References, "car"));
    EXPECT_EQ(target.List(), (Names{"Android/Android", "Android/Android.json", "Android/game", "Android/siblings"}));
    EXPECT_EQ(packed("Tank") + packed("Map"), "carall");

    ASSERT_TRUE(PackBundles(content, target, References));
    // Without a sibling the bundle from the siblings folder isn't packed, and the one left by the
    // run before is removed.
    EXPECT_EQ(target.List(), (Names{"Android/Android", "Android/Android.json", "Android/game"}));
    EXPECT_EQ(packed("Tank") + packed("Map"), "ownown");
}

TEST_F(BundlePackerTest, AFolderWithFilesMayHoldOtherBundles) {
    content.Write("hangar/Page.json", "");
    content.Write("hangar/cells/Cell.json", "");
    ASSERT_TRUE(PackBundles(content, target, References));
    // A file and a folder can't share the name hangar, so the folder's own bundle gets an ending
    // and hangar/cells keeps its path.
    EXPECT_TRUE(BundleFile::Read(target.Read("Android/hangar.bundle").value())->Find("Page", "json"));
    EXPECT_TRUE(BundleFile::Read(target.Read("Android/hangar/cells").value())->Find("Cell", "json"));
}

TEST_F(BundlePackerTest, AFileWithAMistakeIsNamedAndNothingIsPacked) {
    content.Write("game/Bots.json", "{\n  \"chance\": .5,\n}");
    // The log names the file and the line, here 2, where the number lacks its leading digit. The
    // target must stay untouched even though packing was asked for.
    EXPECT_FALSE(PackContent(content.Root(), target.Root()));
    EXPECT_EQ(app.log.lines.back().text, "content/game/Bots.json:2: syntax error");
    EXPECT_FALSE(target.Exists("Android"));
}

} // namespace
} // namespace engine
