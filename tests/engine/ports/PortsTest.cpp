/*
 * Plays scripted answers to calls on outside services and checks when they arrive, which calls are
 * recorded and what reaches the file. An answer does not come inside the call but while the app
 * runs its frames. The push test therefore calls, runs a frame and then looks at what the handlers
 * wrote into heard.
 */
#include "engine/ports/Ports.h"

#include <filesystem>

#include "engine/ports/AppAnalytics.h"
#include "engine/ports/Attribution.h"
#include "engine/ports/Push.h"
#include "engine/ports/WebAnalytics.h"
#include "engine/storage/Files.h"
#include "support/AppFixture.h"

using namespace engine;

namespace {

class PortsTest : public AppFixture {
protected:
    PortsTest() {
        Push::Registered().Add(On<&PortsTest::OnRegistered>(this));
        Push::Failed().Add(On<&PortsTest::OnFailed>(this));
    }
    void OnRegistered(const std::string& token) { heard += "token " + token + "; "; }
    void OnFailed(const std::string& reason) { heard += "failed " + reason + "; "; }

    std::string heard;
};

TEST_F(PortsTest, AnswersAsItsScriptSays) {
    const struct {
        PortScript script;
        std::string atOnce;
        std::string later;
    } cases[] = {
        {{.result = "T"}, "token T; ", ""},
        {{.delay = 1, .result = "T"}, "", "token T; "},
        {{.times = 0}, "", ""},
        {{.times = 2, .result = "T"}, "token T; token T; ", ""},
        {{.error = "no network"}, "failed no network; ", ""},
        {{.result = "T", .fromThread = true}, "token T; ", ""},
    };
    for (const auto& [script, atOnce, later] : cases) {
        Ports::SetScript("Push", "Register", script);
        Push::Register();
        EXPECT_EQ(heard, ""); // calls return first
        app.Frame();
        // The exchange empties heard for the next look. Even an answer sent from a thread has to
        // arrive within this one frame.
        EXPECT_EQ(std::exchange(heard, ""), atOnce);
        app.RunFor(2);
        EXPECT_EQ(std::exchange(heard, ""), later);
    }
    // A call counts even when its script has it answered zero times.
    EXPECT_EQ(Ports::Calls("Push").size(), std::size(cases));
}

struct Asker : Component {
    void Ask() {
        // With ties the lambda to this component, because the lambda uses Object() and must not
        // run once the component is gone.
        Ports::Ask("Push", "Register", {}, 1,
                   Callback<const PortAnswer&>(With(this, [this](const PortAnswer&) { Object().SetActive(false); })));
    }
};

TEST_F(PortsTest, AnAnswerForAnObjectThatIsGoneIsSkipped) {
    Asker& asker = app.Create("asker").Add<Asker>();
    asker.Ask();
    DestroyNow(asker.Object());
    app.Frame();
    EXPECT_TRUE(app.log.lines.empty());
}

TEST_F(PortsTest, TheWebServiceExistsOnceAndForTheWholeRun) {
    EXPECT_FALSE(WebAnalytics::Instance());
    WebAnalytics& first = app.Create("analytics").Add<WebAnalytics>();
    app.Create("copy").Add<WebAnalytics>();
    app.ChangeScene([] {});
    app.Frame();
    EXPECT_EQ(WebAnalytics::Instance(), &first);
    // One root means that the second service's object is gone and that the first outlived the
    // change of scene.
    EXPECT_EQ(app.Roots().size(), 1u);
    first.LogTiming({"Loading", "Hangar", "", 1200});
    EXPECT_EQ(Ports::Calls("WebAnalytics").at(0).arguments["interval"].AsInt64(), 1200);
}

TEST(PortsFileTest, HoldsEveryCallWithoutSecrets) {
    // The process id keeps test runs side by side out of each other's folder.
    const auto folder = std::filesystem::temp_directory_path() / fmt::format("ports-test-{}", getpid());
    {
        // The inner block ends the App before its folder is removed.
        AppOptions options;
        options.dataFolder = folder.string();
        App app(options);
        const App::Scope scope(app);
        Attribution::Start("the developer's key");
        Attribution::TrackRichEvent("af_purchase", {{"af_revenue", "4.99"}});
        AppAnalytics::LogEvent("LogItem", {{"itemTransactionID", "the receipt"}, {"itemPrice", 4.99}});
        const std::string text = Files::Data().Read(Ports::FILE_NAME).value_or("");
        // One JSON object per line, in the order of the calls. The key and the receipt are masked,
        // while the prices stay as given: text for one port, a number for the other.
        EXPECT_EQ(text,
                  "{\"time\":0,\"port\":\"Attribution\",\"operation\":\"Start\",\"arguments\":"
                  "{\"sdkKey\":\"***\"}}\n"
                  "{\"time\":0,\"port\":\"Attribution\",\"operation\":\"TrackRichEvent\",\"arguments\":"
                  "{\"name\":\"af_purchase\",\"values\":{\"af_revenue\":\"4.99\"}}}\n"
                  "{\"time\":0,\"port\":\"AppAnalytics\",\"operation\":\"LogEvent\",\"arguments\":"
                  "{\"name\":\"LogItem\",\"parameters\":{\"itemTransactionID\":\"***\",\"itemPrice\":4.99}}}\n");
        // Only the file is masked; the call in memory keeps its argument.
        EXPECT_EQ(Ports::Calls("Attribution").at(0).arguments["sdkKey"].AsText(), "the developer's key");
    }
    std::filesystem::remove_all(folder);
}

} // namespace
