/*
 * Tests the services that run inside a web page, with the test playing the page. A service calls a
 * function of the page through a port; Answer finds that call and returns JSON under its callback
 * id, as the page would. Logins and picture uploads are chains of such steps, so the answers must
 * come in the order in which the service asks. Uploads also pass through the game's server, which
 * is scripted as a web answer.
 */
#include "NetworkScripts.h"
#include "game/social/WebTools.h"
#include "game/social/web/Moimir.h"
#include "game/social/web/Odnoklassniki.h"
#include "game/social/web/VKManager.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;
using testing::Pair;

namespace {

/// Plays the page.
class WebServicesTest : public GameFixture {
protected:
    WebServicesTest() {
        ChooseServer();
        Device::Facts().isDevelopmentBuild = true;
    }
    template <class Service>
    Service& Make() {
        auto& service = app.Create("service").Add<Service>();
        // Hung on before the first frame, so a login during that frame would be counted.
        service.LoginSucceed.Add(On<&WebServicesTest::OnLogin>(this));
        app.Frame();
        return service;
    }
    /// To the last call of that function.
    void Answer(const char* function, const char* json) {
        // Gives the service time to make the call; the same wait at the end lets it react.
        app.RunFor(0.3);
        // The callback id comes from the recorded call, and the JSON is handed over as text inside
        // "object", not as a nested value. With several calls of one function the last is
        // answered. A failed ASSERT leaves only this method, not the test.
        const Value::List calls = CallsOf(WebPage::PORT, function);
        ASSERT_FALSE(calls.empty()) << function;
        CallbackPool::instance().callbackHandler(
            WriteJson(Value::Table{{"id", calls.back()["callbackId"]}, {"object", json}}));
        app.RunFor(0.3);
    }
    void OnLogin() { ++logins; }
    void OnText(const std::string& text) { texts.push_back(text); }
    WebSocialService::TextCallback Keep() { return On<&WebServicesTest::OnText>(this); }

    int logins = 0;
    std::vector<std::string> texts;
    const std::shared_ptr<Texture> picture = std::make_shared<Texture>(4, 4);
};

TEST_F(WebServicesTest, VkTakesItsUserFromThePagesAddress) {
    *WebPage::address = "https://game/?viewer_id=1&odd&api_id=2&auth_key=3&viewer_id=7?api_id=9";
    auto& vk = Make<VKManager>();
    Answer("users.get",
           R"({"response": [{"first_name": "Александра", "last_name": "Константинова", "photo": "http://p"}]})");
    EXPECT_EQ(logins, 0);
    // The profile alone does not complete the login; the friends do.
    Answer("friends.getAppUsers", R"({"response": [8]})");
    EXPECT_EQ(logins, 1);
    // Of the two viewer_id values the later one, 7, wins, and "odd" without a value does no harm.
    // The api_id=9 behind the second question mark is ignored, so api_id stays 2.
    EXPECT_THAT(vk.GetAuthParams(), ElementsAre(Pair("vkontakte", "7"), Pair("api_id", "2"), Pair("signature", "3")));
    // The user's own id is added behind the friends.
    EXPECT_THAT(vk.GetFriendsAppUsersIds(), ElementsAre("8", "7"));
    EXPECT_EQ(vk.AvatarUrl(), "https://p");
    // The name is cut by characters, not bytes: 17 are kept and three dots make 20, though each
    // Cyrillic letter takes two bytes in UTF-8.
    EXPECT_EQ(VKManager::MyData->FormatName(), "Александра Конста...");
}

TEST_F(WebServicesTest, VkSavesAPictureThatTheServerHasUploaded) {
    auto& vk = Make<VKManager>();
    // The second argument is called on success, the third on failure. Here only failure is kept,
    // and an answer without an upload_url leads to it.
    vk.Start(vk.UploadImage(picture, {}, Keep()));
    Answer("photos.getWallUploadServer", "{}");
    Web::Script().Answer("/upload/vk/wall", ScriptedAnswer{R"({"status": 1, "server": 4, "photo": "p", "hash": "h"})"});
    // The good path: the page names an upload address, the game's server uploads the picture
    // there, and the page saves it. The text handed on is the raw answer of the last step.
    vk.Start(vk.UploadImage(picture, Keep(), {}));
    Answer("photos.getWallUploadServer", R"({"response": {"upload_url": "http://up"}})");
    Answer("photos.saveWallPhoto", R"({"response":[5]})");
    EXPECT_THAT(texts, ElementsAre("Error uploading photo", R"({"response":[5]})"));
}

TEST_F(WebServicesTest, OdnoklassnikiLogsInWithoutLoggingItsSecrets) {
    auto& ok = Make<SocialNetworks::Odnoklassniki>();
    ok.GetAppParametersCallback(R"({"logged_user_id": 7, "session_key": "hush", "auth_sig": "s"})");
    ok.GetProfileInfoCallback(R"({"data": {"pic_1": "http://p"}})");
    // Time alone must not complete the login while the friends are missing.
    app.RunFor(1.1);
    EXPECT_EQ(logins, 0);
    ok.GetFriendsCallback(R"([{"uid": "8"}])");
    app.RunFor(0.1);
    EXPECT_EQ(logins, 1);
    EXPECT_THAT(ok.GetAuthParams(),
                ElementsAre(Pair("odnoklassniki", "7"), Pair("session_key", "hush"), Pair("signature", "s")));
    // The session key goes to the game's server as a parameter but must not appear in any log
    // line.
    for (const auto& line : app.log.lines) EXPECT_EQ(line.text.find("hush"), std::string::npos);

    Web::Script().Answer("/upload/ok/wall", ScriptedAnswer{R"({"status": 1, "photos": {"1": {"token": "t"}}})"});
    ok.Start(ok.UploadImage(picture, Keep(), Keep()));
    // The inner object stands in quotes without escapes, so the whole is not valid JSON, and the
    // upload address must be found all the same.
    Answer("CallByCallbackAndParams", R"({"data":"{"upload_url":"http://up"}"})");
    EXPECT_THAT(texts, ElementsAre("t"));
}

TEST_F(WebServicesTest, MyMailPostsThroughServerAndAlbum) {
    auto& mail = Make<Moimir>();
    mail.GetAppParametersCallback(R"({"vid": "7", "sig": "s", "app_id": 2})");
    // The params are name=value pairs sorted by name and joined without a separator. The signature
    // itself is left out, so vid, sig and app_id become "app_id=2vid=7".
    EXPECT_THAT(mail.GetAuthParams(),
                ElementsAre(Pair("mailru", "7"), Pair("signature", "s"), Pair("params", "app_id=2vid=7")));

    Web::Script().Answer("/upload/screenshot", ScriptedAnswer{R"({"status": 1, "url": "http://game/1.jpg"})"});
    mail.Post("Won", picture);
    // A closed dialog ends this post; the single stream post counted below belongs to the second
    // one.
    Answer("mailru.common.photos.upload", R"({"status": "closed"})");
    EXPECT_TRUE(app.log.Has("Confirmation dialog closed by user"));

    mail.Post("Won", picture);
    // Two answers go to the same upload call: "opened" is only a step on the way, so the callback
    // must stay usable until "uploadSuccess" brings the picture's id.
    Answer("mailru.common.photos.upload", R"({"status": "opened"})");
    Answer("mailru.common.photos.upload", R"({"status": "uploadSuccess", "pid": 3})");
    Answer("mailru.common.photos.get", R"([{"src": "http://album/3.jpg"}])");
    const Value::List posts = CallsOf(WebPage::PORT, "mailru.common.stream.post");
    ASSERT_EQ(posts.size(), 1u);
    // The post shows the picture from the user's album, not the address that the game's server
    // gave.
    EXPECT_EQ(posts[0]["parameters"]["img_url"].AsText(), "http://album/3.jpg");
}

} // namespace
