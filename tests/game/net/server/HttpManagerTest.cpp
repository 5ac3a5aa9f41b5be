/*
 * Sends requests through Http::Manager to scripted answers and checks what goes out, which replies
 * are accepted, what a reply changes in the game and what reaches the log. Nearly all requests go
 * through Ask, which posts one form and runs the app until either callback has come. The script
 * signs its answers with a key of its own that has to match the deployment's, and can spoil an
 * answer with a fault.
 */
#include "game/net/server/HttpManager.h"

#include "engine/http/Signature.h"
#include "engine/http/Web.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/Deployment.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using testing::HasSubstr;

namespace {

using Fault = ScriptedAnswer::Fault;

class HttpManagerTest : public GameFixture {
protected:
    HttpManagerTest() { ChooseServer(); }
    /// A post to "/path" with this answer, until it is over.
    std::shared_ptr<Http::Request> Ask(ScriptedAnswer answer) {
        // Scripted anew for each call, so one test can send a row of different answers to the same
        // path.
        Web::Script().Answer("/path", std::move(answer));
        const auto request = Http::Manager::CreateRequest("/path");
        request->Form.Add("mine", "a b");
        bool isOver = false;
        const auto end = With(&Http::Manager::Instance(), [&] { isOver = true; });
        // The same callback serves success and failure; the caller reads the outcome from the
        // returned request.
        Http::Manager::StartAsyncRequest(request, end, end);
        // The limit of 90 is long enough for a request that is never answered to end by itself;
        // the step of 0.1 keeps that wait short in frames.
        EXPECT_TRUE(app.RunUntil([&] { return isOver; }, 90, 0.1));
        return request;
    }
};

TEST_F(HttpManagerTest, SignsTheVeryBytesThatItSends) {
    *Http::Manager::sessionToken = "secret";
    Ask({.body = R"({"status": 1})"});
    // Sent twice so that requestNum can be seen to count: the second request carries 2.
    Ask({.body = R"({"status": 1})"});
    const WebRequest& sent = Web::Script().requests.back();
    EXPECT_EQ(sent.url, "http://game/path");
    // Computed again from the body as it was sent, so any change to the form after signing would
    // show.
    EXPECT_EQ(sent.headers.find(SIGNATURE_HEADER)->second, SignRequest("key", sent.body));
    const Form form = Form::Read(sent.body);
    std::string names;
    for (const auto& [name, value] : form.Fields()) names += name + " ";
    // The caller's field comes first, then those added by the manager, in this fixed order.
    EXPECT_EQ(names, "mine application version device platform market token requestNum ");
    EXPECT_EQ(*form.Find("requestNum"), "2");
    EXPECT_FALSE(app.log.Has("secret"));
}

TEST_F(HttpManagerTest, BelievesOnlyAGoodReply) {
    // An error of "" demands a failure but leaves its text open, whereas null demands a success.
    // The code is separate from the failure: status 0 without an error number fails with NoError.
    // With HTTP code 503, error 1503 means InternalDeploying beside status 0, but beside status 1
    // it is just InternalServerError.
    const struct {
        ScriptedAnswer answer;
        Http::Error code;
        const char* error; ///< null: a success
    } rows[] = {
        {{.body = R"({"status": -5})"}, Http::Error::NoError, nullptr},
        {{.body = R"({"status": "2"})"}, Http::Error::NoError, nullptr},
        {{.body = R"({"status": 0})"}, Http::Error::NoError, "JSON result 'status' equals to 0"},
        {{.body = R"({"status": 0, "error": 4000})"},
         Http::Error::PlayerBanned,
         "JSON result 'status' equals to 0, error: 4000 (PlayerBanned)"},
        {{.body = R"({"status": 0, "error": "x"})"}, Http::Error::InternalServerError, "error: 1002"},
        {{.body = R"({"status": []})"}, Http::Error::InternalServerError, ""},
        {{.body = R"({"a": 1})"}, Http::Error::InternalServerError, "JSON result doesn't contain key 'status'"},
        {{.body = R"([1])"}, Http::Error::InternalServerError, "JSON parse result is NULL, text: "},
        {{.body = R"({"status": 1)"}, Http::Error::InternalServerError, "JSON parse error: "},
        {{.body = R"({"status": 1})", .fault = Fault::Forged},
         Http::Error::InternalServerError,
         "Wrong check answer signature. May be HACK!"},
        {{.body = R"({"status": 1})", .fault = Fault::NoHeaders}, Http::Error::NoError, ""},
        {{.body = R"({"status": 1})", .fault = Fault::Cut}, Http::Error::InternalServerError, ""},
        {{.body = R"({"status": 1})", .fault = Fault::Refused}, Http::Error::InternalServerError, ""},
        {{.fault = Fault::Never}, Http::Error::InternalServerError, ""}, // it ends all the same
        {{.body = R"({"status": 0, "error": 1503, "message": "back at noon"})", .code = 503},
         Http::Error::InternalDeploying,
         ""},
        {{.body = R"({"status": 1, "error": 1503, "message": "?"})", .code = 503},
         Http::Error::InternalServerError,
         ""},
    };
    for (const auto& row : rows) {
        const auto request = Ask(row.answer);
        const Http::Response& reply = request->GetResponse();
        // The fault is part of the trace because several rows share the same body.
        SCOPED_TRACE(row.answer.body + " " + std::to_string(static_cast<int>(row.answer.fault)));
        EXPECT_EQ(reply.HaveErrors(), row.error != nullptr);
        EXPECT_EQ(reply.ServerError(), row.code);
        EXPECT_THAT(reply.error(), HasSubstr(row.error ? row.error : ""));
    }
    EXPECT_TRUE(app.log.Has("back at noon"));
}

TEST_F(HttpManagerTest, AppliesWhatComesAlong) {
    Ask({.body = R"({"status": 1, "device": "new id", "profileChanges": 5})"});
    EXPECT_EQ(ProfileInfo::AppGuid(), "new id");
    // Profile changes that can't be read are logged, and the device id from the same reply is
    // still applied.
    EXPECT_TRUE(app.log.Has("Can't read profile changes from server answer"));
    // An empty id, an id that is not text and an id in a failed reply must each leave the stored
    // one alone.
    for (const char* body :
         {R"({"status": 1, "device": ""})", R"({"status": 1, "device": 7})", R"({"status": 0, "device": "other"})"}) {
        Ask({.body = body});
        EXPECT_EQ(ProfileInfo::AppGuid(), "new id") << body;
    }
}

TEST_F(HttpManagerTest, NoTimeOfAReplyIsSoFarAwayThatItsDistanceOverflows) {
    const auto request = Ask({.body = R"({"status": 1, "a": {"end": -9223372036854775808, "ban": 1e308, "id": 77}})"});
    const JsonPrefs& reply = request->GetResponse().Prefs();
    // Both extreme times are drawn in until they lie 2·10^18 apart, well below the 64-bit limit of
    // about 9.2·10^18. Unlimited, the subtraction itself would overflow. The id of 77 is left as
    // it is.
    EXPECT_EQ(reply.ValueLong("a/ban") - reply.ValueLong("a/end"), 2'000'000'000'000'000'000);
    EXPECT_EQ(reply.ValueLong("a/id"), 77);
}

TEST_F(HttpManagerTest, KeepsSecretsOutOfTheLog) {
    *Http::Manager::useDebugOutput = true;
    Deployment::Current().authenticationKey = "";
    Ask({.body = R"({"status": 1})"});
    EXPECT_TRUE(app.log.Has("AuthenticationKey == null"));
    // Both keys change together; otherwise the scripted answers would be refused as wrongly
    // signed.
    Deployment::Current().authenticationKey = Web::Script().signingKey = "t0ken";
    Ask({.body = R"({"status": 1, "token": "t0ken", "authToken": "t0ken", "password": "t0ken"})"});
    // The token must also stay hidden in a reply that is not an object and, in the next one, in
    // JSON that can't be parsed.
    Ask({.body = R"([{"token": "t0ken"}])"});
    Ask({.body = R"({"status": 1, "token": "t0ken")"});
    Http::Manager::Login("a@b", "t0ken", {});
    app.RunFor(1);
    // Shows that bodies really were logged; without it the last check could pass on an empty log.
    EXPECT_TRUE(app.log.Has("Response body: "));
    EXPECT_FALSE(app.log.Has("t0ken"));
}

TEST_F(HttpManagerTest, BannedPlayersLeave) {
    Ask({.body = R"({"status": 0, "error": 4000})"});
    // Error 4000 is reported as PlayerBanned but does not end the game. It is the key "banned"
    // that does, even with the value false.
    EXPECT_FALSE(app.HasQuit());
    Ask({.body = R"({"status": 0, "banned": false})"});
    app.Frame();
    EXPECT_TRUE(app.HasQuit());
}

} // namespace
