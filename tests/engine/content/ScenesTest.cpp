/*
 * Checks how scenes, bundles and resources come and go while the app runs. A load that finds its
 * target is only asked for at first; a later frame carries it out, and until then its handle says
 * that it isn't done. So the tests make a request, run a frame, and then look at the roots, the
 * notices or the result.
 */
#include "engine/content/Scenes.h"

#include "ContentFixture.h"
#include "Parts.h"
#include "engine/content/Bundle.h"
#include "engine/content/Resources.h"
#include "engine/storage/Files.h"

using namespace engine;

namespace {

class SceneChanges : public ContentFixture {
protected:
    SceneChanges() {
        RegisterParts(content.types);
        // The order gives the indices: Start is 0 and LoadingScene is 1.
        Write("resources/scenes", R"({ "SceneList": { "scenes": ["Start", "LoadingScene"] } })");
        // The caption in the first root names the second, which comes later in the file.
        Write("resources/Start", R"({ "/First": { "Button": { "caption": "Second" } }, "/Second": { "Label": {} } })");
        Write("gathmor/loadingscene/LoadingScene", R"({ "/Loading": {} })");
    }
    std::vector<std::string> RootNames() const {
        std::vector<std::string> names;
        for (const SceneObject* root : app.Roots()) names.push_back(root->name);
        return names;
    }
};

TEST_F(SceneChanges, AScenesRootsReplaceThePresentOnes) {
    std::vector<std::string> notices;
    struct Listener : Component {
        std::vector<std::string>* notices = nullptr;
        void OnLoaded(const std::string& name) { notices->push_back("loaded " + name); }
        void OnUnloaded(const std::string& name) { notices->push_back("unloaded " + name); }
        void OnChanged(const std::string& from, const std::string& to) { notices->push_back(from + ">" + to); }
    };
    SceneObject& kept = app.Create("kept");
    // Without this the listener would go when the first scene replaces the present roots, and miss
    // the later notices.
    KeepAcrossScenes(kept);
    auto& listener = kept.Add<Listener>();
    listener.notices = &notices;
    Scenes::Current().loaded.Add(On<&Listener::OnLoaded>(&listener));
    Scenes::Current().unloaded.Add(On<&Listener::OnUnloaded>(&listener));
    Scenes::Current().activeChanged.Add(On<&Listener::OnChanged>(&listener));

    const SceneLoad start = Scenes::Load(0);
    EXPECT_FALSE(start.IsDone());
    app.Frame();
    EXPECT_TRUE(start.Result());
    EXPECT_EQ(RootNames(), (std::vector<std::string>{"kept", "First", "Second"}));
    EXPECT_EQ(app.Find("First")->Get<Button>()->caption, app.Find("Second")->Get<Label>());

    // Added to the present scene, which stays the active one.
    Scenes::Load("LoadingScene", true);
    app.Frame();
    EXPECT_EQ(RootNames(), (std::vector<std::string>{"kept", "First", "Second", "Loading"}));
    EXPECT_EQ(Scenes::ActiveIndex(), 0);

    Scenes::Load("LoadingScene");
    app.Frame();
    EXPECT_EQ(RootNames(), (std::vector<std::string>{"kept", "Loading"}));
    EXPECT_EQ(Scenes::ActiveName(), "LoadingScene");
    EXPECT_EQ(Scenes::ActiveIndex(), 1);
    // The first change comes from no scene, hence the empty name before the arrow. A replacing
    // load unloads both present scenes, then changes the active one and tells of the loading last.
    // The added scene causes no change of the active one.
    EXPECT_EQ(notices,
              (std::vector<std::string>{">Start", "loaded Start", "loaded LoadingScene", "unloaded Start",
                                        "unloaded LoadingScene", "Start>LoadingScene", "loaded LoadingScene"}));
    EXPECT_EQ(content.Errors(), std::vector<std::string>{});
}

TEST_F(SceneChanges, AnUnknownSceneLeavesThePresentOne) {
    Scenes::Load("Start");
    app.Frame();
    const SceneLoad load = Scenes::Load("Nowhere");
    // There is nothing to wait for, so the answer is there without a frame.
    EXPECT_TRUE(load.IsDone());
    EXPECT_FALSE(load.Result());
    app.Frame();
    EXPECT_EQ(Scenes::ActiveName(), "Start");
    EXPECT_TRUE(app.log.Has("There is no scene \"Nowhere\""));
}

TEST_F(SceneChanges, BuiltInResourcesAreFoundByPath) {
    Write("resources/Common/Hint", R"({ "Label": "hint" })");
    EXPECT_EQ(Resources::Load<Label>("Common/Hint")->text, "hint");
    EXPECT_FALSE(Resources::Load<Label>("Common/Nothing"));
    // A path that leads out of the resources finds nothing either.
    EXPECT_FALSE(Resources::Load<Label>("../../etc/passwd"));
}

TEST_F(SceneChanges, ADownloadedBundleGivesItsAssets) {
    const BundleFile file{{{"Rocket", "json", R"({ "Label": "rocket" })"},
                           {"Speeds", "json", R"({ "SpeedTable": {} })"},
                           {"Bomb", "json", R"({ "Label": "bomb" })"}}};
    Files::Data().Write("cache/shells", file.Write());
    // One byte too many is enough to make the bundle fail to open.
    Files::Data().Write("cache/damaged", file.Write() + "x");
    const auto open = Bundle::OpenFile("cache/shells", "gathmor/shells");
    const auto damaged = Bundle::OpenFile("cache/damaged", "gathmor/damaged");
    EXPECT_FALSE(open.IsDone());
    app.Frame();
    EXPECT_TRUE(damaged.IsDone());
    EXPECT_FALSE(damaged.Result());

    // Taken only after the frame, as the bundle wasn't open before it.
    Bundle& bundle = *open.Result();
    const auto one = bundle.LoadAsset<Label>("Bomb");
    // The asset exists but is no Label, which gives an empty result.
    const auto none = bundle.LoadAsset<Label>("Speeds");
    const auto all = bundle.LoadAll<Label>();
    const auto speeds = bundle.LoadAsset<SpeedTable>("Speeds");
    app.Frame();
    EXPECT_EQ(one.Result()->text, "bomb");
    EXPECT_FALSE(none.Result());
    // The two labels in the order of the file, without the table that lies between them.
    ASSERT_EQ(all.Result().size(), 2u);
    EXPECT_EQ(all.Result()[0]->text, "rocket");

    // Afterwards the path finds nothing, but what was already handed out stays usable.
    bundle.Unload(false);
    EXPECT_FALSE(Content::Load<Label>("gathmor/shells/Bomb"));
    EXPECT_EQ(Content::Instantiate(one.Result()).text, "bomb");
    EXPECT_TRUE(speeds.Result());
}

TEST_F(SceneChanges, UnusedAssetsAreReleased) {
    Write("tables/Speeds", R"({ "SpeedTable": {} })");
    auto held = Content::Load<SpeedTable>("tables/Speeds");
    const auto first = Resources::ReleaseUnused();
    app.Frame();
    EXPECT_EQ(first.Result(), 0);
    // Drops the last hold on the table, so the next release counts 1 instead of 0.
    held = nullptr;
    const auto second = Resources::ReleaseUnused();
    app.Frame();
    EXPECT_EQ(second.Result(), 1);
}

TEST_F(SceneChanges, ASceneThatIsLeftKeepsOnlyTheTemplatesThatWereHandedOut) {
    Write("gathmor/map/Far", R"({ "SpeedTable": {} })");
    Write("gathmor/map/Near", R"({ "SpeedTable": { "next": "Far" } })");
    Write("gathmor/map/_Shell", R"({ "Label": "shell" })");
    Write("gathmor/map/Shell", R"({ "extends": "_Shell" })");
    Write("gathmor/map/Tower", R"({ "Gun": { "speeds": "Near", "shell": "Shell" } })");
    // Not in the list of scenes, yet found by its name.
    Write("gathmor/map/Map", R"({ "/Tower": { "extends": "Tower" } })");
    // The second visit has to load again what the first one let go.
    for (int visit = 0; visit < 2; ++visit) {
        Scenes::Load("Map");
        app.Frame();
        const Gun& gun = *app.Find("Tower")->Get<Gun>();
        // A weak pointer, as an owning one would keep the table alive and spoil the check below.
        const std::weak_ptr<SpeedTable> far = gun.speeds->next.Share();
        // Copied out, since the gun itself goes with the scene.
        const Template<Label> shell = gun.shell;

        Scenes::Load("LoadingScene");
        app.Frame();
        content.ReleaseUnused();
        // Far was reached only through Near, and Near only from the tower, so nothing holds it
        // once the scene is left.
        EXPECT_TRUE(far.expired());
        ASSERT_TRUE(shell);
        // The text comes from _Shell by way of "extends", and must outlast the release too.
        EXPECT_EQ(Content::Instantiate(shell).text, "shell");
    }
    EXPECT_EQ(content.Errors(), std::vector<std::string>{});
}

void LeaveTheStart(const std::string& scene) {
    // The check ends the chain: LoadingScene tells of its loading too, and would otherwise ask for
    // itself again and again.
    if (scene == "Start") Scenes::Load("LoadingScene");
}

TEST_F(SceneChanges, ASceneMayAskForTheNextOneWhileItComes) {
    Scenes::Current().loaded.Add(On<&LeaveTheStart>());
    Scenes::Load("Start");
    // Several frames, as the second load is asked for while the first is still being carried out.
    app.RunFor(0.1);
    EXPECT_EQ(RootNames(), std::vector<std::string>{"Loading"});
}

} // namespace
