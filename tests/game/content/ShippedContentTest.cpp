/*
 * Loads the shipped content into a game and checks it both as a whole and in use. The fixture
 * registers the game's types and adds the content folder, and the tests build on that: they load
 * everything and look for errors, decode the pictures, compare the camouflages on sale with those
 * that have a look, and play the splash screen and the message window. The window tests create a
 * `Dispatcher` before they instantiate a window.
 */
#include <fstream>
#include <set>

#include "engine/content/Content.h"
#include "engine/content/Scenes.h"
#include "engine/render/Texture.h"
#include "engine/value/Json.h"
#include "game/RegisterGame.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/PatternEntity.h"
#include "game/ui/MessageBox.h"
#include "support/Folders.h"
#include "support/Ui2dFixture.h"

using namespace engine;
using namespace game;

namespace {

class ShippedContentTest : public Ui2dFixture {
protected:
    ShippedContentTest() {
        app.Use<Scenes>(); // knows the list of scenes
        RegisterGame(content.types);
        EXPECT_EQ(content.files.AddFolder(ProjectFolder() + "/content"), std::vector<std::string>());
    }
    // Initialised before the constructor's body runs, which already uses it.
    Content& content = app.Use<Content>();
};

TEST_F(ShippedContentTest, HasNoFaults) {
    content.LoadEverything();
    std::vector<std::string> faults = content.Errors();
    // The walkers' playground has classes of its own.
    std::erase_if(faults, [](const std::string& fault) { return fault.starts_with("content/ground/"); });
    EXPECT_EQ(faults, std::vector<std::string>());
}

// A game without a display reads no more of a picture than its size, until a rule asks for a pixel.
TEST_F(ShippedContentTest, EachPictureCanBeDecodedWhenItIsNeeded) {
    int pictures = 0;
    for (const auto& [name, entry] : content.files.All()) {
        if (entry.type != "png" && entry.type != "jpg") continue;
        const auto picture = Content::Load<Texture>(name);
        EXPECT_EQ(std::ssize(picture->Pixels()), picture->Width() * picture->Height()) << name;
        ++pictures;
    }
    EXPECT_GT(pictures, 0);
    // The log is searched too, since the right number of pixels alone need not mean that the
    // picture was read whole.
    EXPECT_FALSE(app.log.Has("is damaged"));
}

TEST_F(ShippedContentTest, EachCamouflageOfTheCatalogueHasALook) {
    std::ifstream file(ProjectFolder() + "/content/server/options.json");
    const std::string text{std::istreambuf_iterator<char>(file), {}};
    const Json catalogue = ReadJson(text, JsonSyntax::Content);
    // Compared in both directions at the end: a camouflage sold without a look fails, and so does
    // a look that is not sold.
    std::set<int> sold, drawn;
    for (const Value& pattern : catalogue.value["options"]["TanksData"]["patterns"].AsList()) {
        sold.insert(pattern["id"].AsInt());
    }
    const std::string folder = "gathmor/patterns/";
    for (const auto& [name, entry] : content.files.All()) {
        if (!name.starts_with(folder) || entry.type != "json") continue;
        const auto look = Content::Load<PatternEntity>(name);
        ASSERT_TRUE(look) << name;
        // Set before `ServerId()` is asked. `gathmor/patterns/stripes` becomes `stripes`.
        look->name = name.substr(folder.size());
        // A look without an id counts as 0, which fails the comparison unless 0 is on sale.
        drawn.insert(look->ServerId().value_or(0));
        const std::string& mask = look->texturePath.assetPath;
        // The texture is asked for without its ending: `stripes.png` gives `stripes`, and a path
        // without a dot stays whole.
        EXPECT_TRUE(Content::Load<Texture>(folder + mask.substr(0, mask.find('.')))) << name;
    }
    EXPECT_FALSE(sold.empty());
    EXPECT_EQ(drawn, sold);
}

TEST_F(ShippedContentTest, ASecondSplashRemovesOnlyItself) {
    app.Create("Dispatcher").Add<Dispatcher>();
    const auto splash = Content::Load<BrimvaleSplashScreen>("Gathmor/Interface/SplashZGM");
    BrimvaleSplashScreen& first = Content::Instantiate(*splash);
    // A `Ref` and not a plain reference, as this object is expected to be gone after the frame.
    const Ref<BrimvaleSplashScreen> second = &Content::Instantiate(*splash);
    app.Frame();
    EXPECT_FALSE(second);
    EXPECT_EQ(BrimvaleSplashScreen::Instance(), &first);
}

TEST_F(ShippedContentTest, TheMessageWindowTakesAllTouches) {
    class Page : public Component {
    public:
        void OnClick() { ++clicks; }
        int clicks = 0;
    };
    app.Create("Dispatcher").Add<Dispatcher>();
    auto& page = app.Create("page").Add<Page>();
    // Lies under the point where the window has its Yes button, so that one click could reach
    // both.
    AddItem("button", {755, 255, 0}, {200, 60}).OnClick.Add(On<&Page::OnClick>(&page));
    SceneObject& splash = Content::Instantiate(*Content::Load<SceneObject>("Gathmor/Interface/SplashZGM"));
    splash.Get<Camera>()->SetAspect(16.0f / 9);
    Content::Instantiate(*Content::Load<SceneObject>("Gathmor/Interface/MessageBoxZGM"), &splash)
        .SetLocalPosition(Vector3(0));
    BrimvaleSplashScreen::SetActive(true);

    MessageBox::Answer given = MessageBox::Answer::Uncertain;
    MessageBox::Show(MessageBox::Type::Question, "Leave?",
                     With(&page, [&](MessageBox::Answer answer) { given = answer; }));
    // The message hides the splash screen for as long as it is open.
    EXPECT_FALSE(BrimvaleSplashScreen::IsShowed());
    Click({755, 355}); // beside the buttons
    EXPECT_TRUE(MessageBox::IsShown());
    Click({755, 255});
    EXPECT_EQ(given, MessageBox::Answer::Yes);
    EXPECT_FALSE(MessageBox::IsShown());
    // Neither the click beside the buttons nor the one that gave the answer went through to the
    // page.
    EXPECT_EQ(page.clicks, 0);
    BrimvaleSplashScreen::SetActive(false); // it came back with the end of the message
    Click({755, 255});
    EXPECT_EQ(page.clicks, 1);
}

} // namespace
