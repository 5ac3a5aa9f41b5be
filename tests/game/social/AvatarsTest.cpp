/*
 * Downloads players' pictures from a scripted web into the atlas that the avatars share. An avatar
 * first asks the game's server for the address of a picture and then fetches the picture itself,
 * so a complete download makes two requests. The Registry assigns the slots of the atlas by
 * platform and user id and outlives the single avatar. The tests count requests, look up slots and
 * check that an avatar shows a picture only while it is its own player's.
 */
#include "engine/ui2d/Ui2dSprite.h"
#include "game/social/avatars/Avatar.h"
#include "game/social/avatars/Registry.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using SocialNetworks::Avatars::Registry;

namespace {

class AvatarsTest : public GameFixture {
protected:
    static constexpr Texture::Pixel RED{255, 0, 0, 255};

    AvatarsTest() {
        ChooseServer();
        Texture picture(100, 100);
        picture.SetPixels(std::vector(100 * 100, RED));
        Web::Script().Answer("/red.png", ScriptedAnswer{picture.EncodePng()});
        // Whatever has no answer of its own gets the address of the red picture as its text, which
        // serves for any user id.
        Web::Script().otherwise = [](const WebRequest&) { return ScriptedAnswer{"http://pictures/red.png"}; };
    }
    Avatar& Show(const std::string& uid) {
        SceneObject& object = app.Create("avatar");
        // The object stays inactive until avatarTexture is set, so that the component does not
        // wake up without it.
        object.SetActive(false);
        auto& avatar = object.Add<Avatar>();
        avatar.avatarTexture = &app.Create("picture").Add<Ui2dSprite>();
        object.SetActive(true);
        avatar.Init(Models::Player(SocialPlatform::Vkontakte, uid));
        avatar.DownloadAvatar();
        return avatar;
    }
    static bool HasPicture(const Avatar& avatar) { return avatar.avatarTexture->Object().IsActive(); }
};

TEST_F(AvatarsTest, TwoAreDownloadedAtATimeIntoOneAtlas) {
    const std::vector avatars{&Show("1"), &Show("1"), &Show("2"), &Show("3")};
    EXPECT_EQ(Web::Script().requests.size(), 2u);
    app.RunFor(0.5);
    // Three different users with two requests each make 6; the second avatar of user 1 adds none.
    EXPECT_EQ(Web::Script().requests.size(), 6u);
    // Slots are handed out from the end: user 1 has the last one and user 3, two places on, has
    // 10_8.
    EXPECT_EQ(avatars[1]->avatarTexture->SpriteName(), "10_10");
    EXPECT_EQ(avatars[3]->avatarTexture->SpriteName(), "10_8");
    const Texture& atlas = *Registry::Instance().Collection()->texture;
    EXPECT_EQ(atlas.At(450, 12), RED);
    EXPECT_NE(atlas.At(450, 11), RED);
    EXPECT_TRUE(HasPicture(Show("2"))) << "at once";
}

TEST_F(AvatarsTest, ASlotIsFreeWhenNobodyShowsIt) {
    Avatar& first = Show("0");
    // With user 0 that makes 101 different users for 100 slots, and the last one finds no room.
    for (int uid = 1; uid <= 100; ++uid) Show(std::to_string(uid));
    EXPECT_TRUE(app.log.Has("Avatars atlas overload"));
    app.RunFor(0.5);
    Destroy(first.Object());
    app.Frame();
    // User 0 came first and so held the last slot, index 99, which is the one that becomes free.
    EXPECT_EQ(Registry::Instance().FindFreePlace(), 99);
}

TEST_F(AvatarsTest, ThePictureOfAnEarlierPlayerIsNeverShown) {
    Avatar& late = Show("1");
    Avatar& loaded = Show("1");
    // Changes its player while the download is under way; the other avatar does so only after its
    // picture has come.
    late.Init(Models::Player());
    app.RunFor(0.5);
    loaded.Init(Models::Player());
    loaded.Show();
    EXPECT_FALSE(HasPicture(late));
    EXPECT_FALSE(HasPicture(loaded));
}

TEST_F(AvatarsTest, ABadAnswerEmptiesTheSlot) {
    Web::Script().Answer("/wide.png", ScriptedAnswer{Texture(8192, 1).EncodePng()});
    // In turn: a file address, a text instead of a picture, a picture 8192 wide, an empty answer,
    // a 404, an overlong address and no answer at all.
    const ScriptedAnswer answers[] = {{"file:///red.png"},
                                      {"http://pictures/text"},
                                      {"http://pictures/wide.png"},
                                      {""},
                                      {"", 404},
                                      {"http://pictures/red.png?" + std::string(3000, 'x')},
                                      {.fault = ScriptedAnswer::Fault::Never}};
    for (const ScriptedAnswer& answer : answers) {
        // The user id is escaped in the path, "/" as %2F and "?" as %3F, so "../x?" stays one
        // segment.
        Web::Script().Answer("/billing/vk/avatar/..%2Fx%3F", answer);
        const Avatar& avatar = Show("../x?");
        app.RunUntil([] { return Registry::Instance().FindAvatar(SocialPlatform::Vkontakte, "../x?") < 0; }, 16);
        EXPECT_EQ(Registry::Instance().FindAvatar(SocialPlatform::Vkontakte, "../x?"), -1) << answer.body;
        EXPECT_FALSE(HasPicture(avatar));
    }
}

} // namespace
