/*
 * Asks a running test server over HTTP for avatar addresses and for uploaded screenshots. Both
 * depend on the SocialSettings given to Restart, so a test restarts the server before it expects
 * an address.
 */
#include "ServerFixture.h"
#include "engine/text/Encoding.h"

using namespace engine;

namespace {

using SocialNetworksTest = ServerFixture;

TEST_F(SocialNetworksTest, AnAvatarsAddressComesFromTheOptions) {
    Restart(ReadJson(R"({"SocialSettings": {"avatarAddresses": {"vk": "https://pictures/UID.png"}}})").value);
    const auto get = [&](const char* path) { return Transfer(Finish(Web::Get(server->Url() + path))); };
    // The last part of the path replaces UID still encoded; a bare question mark would begin a
    // query in the picture's address.
    EXPECT_EQ(get("/billing/vk/avatar/7%3Fx").Text(), "https://pictures/7%3Fx.png");
    EXPECT_EQ(get("/billing/fb/avatar/7").Text(), "");
    EXPECT_EQ(get("/billing/other/avatar/7").Code(), 404);
}

TEST_F(SocialNetworksTest, APlayersLastScreenshotCanBeFetched) {
    Begin();
    const std::string jpeg = "\xff\xd8\xff picture";
    const auto upload = [&](const std::string& bytes) {
        return Ask("/upload/screenshot", With({{"image", Base64(bytes)}}));
    };
    // The reply's address need not name the test server, so only its path is used.
    const auto fetch = [&](const Value& reply) {
        return Transfer(Finish(
            Web::Get(server->Url() + WebRequest{.url = reply["url"].AsText(), .headers = {}, .body = {}}.Path())));
    };
    EXPECT_EQ(upload(jpeg)["error"].AsInt(), 1000) << "no network could fetch it";
    Restart(ReadJson(R"({"SocialSettings": {"publicAddress": "https://example.com"}})").value);
    const Value first = upload(jpeg);
    EXPECT_EQ(fetch(first).Text(), jpeg);
    EXPECT_EQ(upload("<html>")["error"].AsInt(), 1000);
    // Even the same picture sent again replaces the first, whose address then gives 404.
    upload(jpeg);
    EXPECT_EQ(fetch(first).Code(), 404);
    EXPECT_EQ(Ask("/upload/vk/wall", With({{"uploadUrl", server->Url()}, {"image", Base64(jpeg)}}))["status"].AsInt(),
              0);
}

} // namespace
