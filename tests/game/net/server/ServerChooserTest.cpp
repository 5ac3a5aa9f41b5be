/*
 * Builds the server chooser from small JSON layouts and checks when it decides by itself, when it
 * asks, and what it stores. The constructor sets up dispatcher, servers, texts and types before
 * any layout is loaded; Start then creates the chooser and sends AfterWebPlatformDefined, the
 * event at which it decides. Each choice is counted through ProfileServerChoosed, so the tests can
 * tell a missing or repeated decision from a single one.
 */
#include "game/RegisterGame.h"
#include "game/net/server/ServerChooser.h"

#include "engine/content/Content.h"
#include "engine/rooms/MemoryNetwork.h"
#include "engine/rooms/Rooms.h"
#include "engine/storage/Prefs.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/boot/bundles/BundleFixture.h"
#include "game/core/events/Dispatcher.h"
#include "game/localization/Localizer.h"
#include "game/net/server/ChooseServerButton.h"
#include "game/net/server/HttpManager.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"

using namespace engine;
using namespace game;

namespace {

// The sizes are picked for the height check below: the header is 40 high, and the back's own 10
// has to be replaced. The factory finds its row under "test/Row", the bundle's name and the
// asset's.
constexpr const char* CHOOSER = R"({
    "ServerChooser": { "wrapper": "Window", "bg": "Back", "headerBg": "Header", "factory": "List" },
    "/Window": {
        "active": false,
        "/Back": { "Ui2dSlicedSprite": { "dimensions": [300, 10] } },
        "/Header": { "Ui2dSlicedSprite": { "dimensions": [300, 40] } },
        "/List": { "Factory": { "template": "test/Row", "itemsParent": "List", "cols": 1 } },
    },
})";
// The back's height of 50 is what each row adds to the window.
constexpr const char* ROW = R"({
    "ChooseServerButton": {
        "sizeBg": "Back", "lblServerName": "Name", "lblPing": "Ping", "lblPingVal": "Value",
        "recommendedDisabler": "Recommended", "infoReceivedActivator": "Known", "pingIndicator": "Light",
    },
    "/Back": { "Ui2dSlicedSprite": { "dimensions": [300, 50] } },
    "/Name": { "Ui2dTextMesh": {} }, "/Ping": { "Ui2dTextMesh": {} }, "/Value": { "Ui2dTextMesh": {} },
    "/Recommended": { "ActivatedUpDownButton": {} }, "/Known": { "ActivatedUpDownButton": {} },
    "/Light": { "ActivationScript": {}, "PingIndicator": { "helper": "Light" } },
})";
constexpr const char* SPLASH = R"({
    "BrimvaleSplashScreen": {
        "wrapper": "Wrapper", "lblLoading": "Text", "lblSplashAdvice": "Text", "waitingIndicatorParent": "Wrapper",
    },
    "/Wrapper": { "/Text": { "Ui2dTextMesh": {} } },
})";

/// Made before the App and gone after it, as its connections need.
struct RegionNetwork {
    MemoryNetwork network{1, {{"eu", ""}, {"asia", ""}}};
};

// The order of the bases matters: they are built from left to right and destroyed in reverse,
// which keeps the network alive around the App.
class ServerChooserTest : protected RegionNetwork, public BundleFixture {
protected:
    ServerChooserTest() {
        app.Create("Dispatcher").Add<Dispatcher>();
        Dispatcher::Subscribe(EventId::ProfileServerChoosed, On<&ServerChooserTest::CountChoice>(this));
        Deployment::Current().servers = {{WorldRegion::Europe, "http", "europe", ""},
                                         {WorldRegion::Asia, "http", "asia", ""}};
        Serve({{"common/localization/English.txt", "lblPing = Ping"}});
        LoadManager();
        app.Create("Localizer").Add<Localizer>();
        // The layouts name game components such as ServerChooser, so the types have to be
        // registered before anything is instantiated.
        RegisterGame(content.types);
        auto bundle = std::make_shared<BundleFile>();
        bundle->assets = {{"Chooser", "json", CHOOSER}, {"Row", "json", ROW}, {"Splash", "json", SPLASH}};
        content.files.AddBundle("test", std::move(bundle));
        Content::Instantiate(Content::Load<SceneObject>("test/Splash"));
    }
    void CountChoice() { ++choices; }
    /// Until the social services and the texts are there.
    ServerChooser& Start() {
        auto& chooser = Content::Instantiate(Content::Load<ServerChooser>("test/Chooser"));
        // A misspelled component, field or object name in the layouts shows up here and not as a
        // puzzling failure later.
        EXPECT_EQ(content.Errors(), std::vector<std::string>());
        app.RunUntil(Localizer::Loaded);
        app.Frame();
        // Texts alone must not trigger a choice; the event sent next has to come first.
        EXPECT_EQ(choices, 0) << "too early";
        Dispatcher::Send(EventId::AfterWebPlatformDefined);
        return chooser;
    }

    Content& content = app.Use<Content>();
    int choices = 0;
};

TEST_F(ServerChooserTest, AStoredRegionIsTakenWithoutAsking) {
    // The region is stored as a number: 1 is Asia and 0 is Europe.
    Prefs::SetInt(ServerChooser::PREFS_KEY, 1);
    EXPECT_FALSE(Start().IsAsking());
    EXPECT_EQ(choices, 1);
    EXPECT_EQ(Http::Manager::CurrentRegion(), WorldRegion::Asia);
    // Sending the event again must not choose, or announce, a second time.
    Dispatcher::Send(EventId::AfterWebPlatformDefined);
    EXPECT_EQ(choices, 1) << "decided once";
}

TEST_F(ServerChooserTest, ADeviceOfAnOlderVersion) {
    // An id under the plain key and no stored region: the chooser takes Europe without asking and
    // moves the id to that region's own key.
    Prefs::SetText("GUID", "old id");
    EXPECT_FALSE(Start().IsAsking());
    EXPECT_EQ(Http::Manager::CurrentRegion(), WorldRegion::Europe);
    EXPECT_EQ(Prefs::Text("GUID_Europe"), "old id");
    EXPECT_FALSE(Prefs::Has("GUID"));
}

TEST_F(ServerChooserTest, AsksWithTheFastestRecommended) {
    Rooms::SetTransport(network.NewLine());
    // Asia gets a region that the network has. Europe is given "moon", which it lacks, so that row
    // never gets a ping and Asia has to be recommended.
    Web::Script().Answer("/realtime/region", [](const WebRequest& request) {
        const bool isAsia = request.url.find("asia") != std::string::npos;
        return ScriptedAnswer{.body = isAsia ? R"({"region": "asia"})" : R"({"region": "moon"})"};
    });
    Prefs::SetInt(ServerChooser::PREFS_KEY, -1); // no longer offered
    ServerChooser& chooser = Start();
    EXPECT_TRUE(chooser.IsAsking());
    const std::vector<ChooseServerButton*> rows = chooser.Rows();
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0]->lblServerName->text, "Europe");
    // Two rows of 50 and the header of 40 make 140.
    EXPECT_EQ(chooser.bg->dimensions.y, 140) << "two rows and the header";

    app.RunUntil([&] {
        // The network moves only when it is stepped, so without this no ping would ever arrive.
        network.Step(Time::FIXED_DELTA);
        return rows[1]->Ping() != ChooseServerButton::UNKNOWN_PING;
    });
    // One more frame, so that the rows show the new ping before they are checked.
    app.Frame();
    EXPECT_TRUE(app.log.Has("disabled realtime region: moon"));
    EXPECT_FALSE(rows[0]->recommendedDisabler->Activated());
    EXPECT_TRUE(rows[1]->recommendedDisabler->Activated());
    EXPECT_TRUE(rows[1]->infoReceivedActivator->Activated());

    // Clicks the row that is not recommended, to show that the player's choice counts and is
    // stored as 0.
    rows[0]->OnClick();
    EXPECT_FALSE(chooser.IsAsking());
    EXPECT_EQ(choices, 1);
    EXPECT_EQ(Prefs::Int(ServerChooser::PREFS_KEY), 0);
    ServerChooser::ClearChoose();
    EXPECT_FALSE(Prefs::Has(ServerChooser::PREFS_KEY));
}

} // namespace
