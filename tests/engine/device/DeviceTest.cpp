/*
 * Checks which addresses the device layer opens, what it takes from settings, how a quit is
 * cancelled and how pictures are made without a display. The tests act through static calls on the
 * fixture's app, then read the app's log, its list of opened addresses or its data folder to see
 * what happened.
 */
#include "engine/device/Device.h"

#include "engine/device/Screen.h"
#include "engine/storage/Files.h"
#include "support/AppFixture.h"

namespace engine {
namespace {

class DeviceTest : public AppFixture {};

TEST_F(DeviceTest, OpensOnlyWebAddressesAndStorePages) {
    for (const char* url : {"https://gathmor.example/news?token=secret#key", "HTTP://gathmor.example",
                            "market://details?id=com.gathmor.game"}) {
        EXPECT_TRUE(Device::OpenUrl(url)) << url;
        EXPECT_EQ(app.Use<Device>().openedUrls.back(), url);
    }
    // Other schemes, plain paths, options and text without a full address are refused, and so is
    // white space anywhere, even in front.
    for (const char* url : {"", "https", "file:///etc/passwd", "javascript:alert(1)", "/usr/bin/xterm", "--help",
                            "https://a b", "https://a\nfile:x", " https://a"}) {
        EXPECT_FALSE(Device::OpenUrl(url)) << url;
    }
    EXPECT_EQ(app.Use<Device>().openedUrls.size(), 3u);
    EXPECT_TRUE(app.log.Has("https://gathmor.example/news"));
    // The log gets the address without its query and fragment, since these can carry tokens.
    EXPECT_FALSE(app.log.Has("secret"));
    EXPECT_FALSE(app.log.Has("key"));
}

TEST_F(DeviceTest, TakesItsFactsFromSettings) {
    // A bad entry does not spoil the rest: the number given for "platform" leaves "Android" in
    // place, the unknown "colour" is passed over, and both are logged.
    Device::Configure(Value::Table{{"model", "Desk"},
                                   {"memory", 8000},
                                   {"hasTouch", false},
                                   {"installedPackages", Value::List{"com.example.shop"}},
                                   {"platform", 7},
                                   {"screen", Value::Table{{"width", 2160}, {"height", 1080}}},
                                   {"colour", "red"}});
    const DeviceFacts& facts = Device::Facts();
    EXPECT_EQ(facts.model, "Desk");
    EXPECT_EQ(facts.memory, 8000);
    EXPECT_FALSE(facts.hasTouch);
    EXPECT_EQ(Screen::Current().Size(), Vector2(2160, 1080));
    EXPECT_EQ(facts.platform, "Android");
    EXPECT_TRUE(app.log.Has("platform"));
    EXPECT_TRUE(app.log.Has("colour"));
    EXPECT_TRUE(Device::LaunchPackage("com.example.shop"));
    // The whole package name has to match; the beginning of an installed one is not enough.
    EXPECT_FALSE(Device::LaunchPackage("com.example"));
}

struct Stubborn : Component {
    void OnQuitting(bool& cancel) { cancel = true; }
};

TEST_F(DeviceTest, AHandlerMayCancelTheQuit) {
    Stubborn& stubborn = app.Create("Stubborn").Add<Stubborn>();
    app.quitting.Add(On<&Stubborn::OnQuitting>(&stubborn));
    EXPECT_FALSE(Device::Quit());
    // With the handler gone nothing sets the flag, so the same call now quits.
    app.quitting.Clear();
    EXPECT_TRUE(Device::Quit());
    EXPECT_TRUE(app.HasQuit());
}

TEST_F(DeviceTest, PicturesHaveTheRightSizeWithoutADisplay) {
    Screen::SetResolution(320, 200, false);
    EXPECT_EQ(Screen::Copy()->Width(), 320);
    // The last two numbers are a size and not a corner, otherwise the height would be 30.
    EXPECT_EQ(Screen::ReadPixels(10, 10, 50, 40)->Height(), 40);
    const std::string path = Files::Data().Root() + "/shot.png";
    EXPECT_TRUE(Screen::SavePng(path, 2));
    // The factor 2 enlarges the picture: 320 becomes 640.
    EXPECT_EQ(Texture::Decode(*Files::Data().Read("shot.png"))->Width(), 640);
    // Saving does not create the folder, so it fails.
    EXPECT_FALSE(Screen::SavePng(Files::Data().Root() + "/missing/shot.png"));
}

} // namespace
} // namespace engine
