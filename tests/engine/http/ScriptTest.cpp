// Requests of an App without network, which a script answers on the App's own clock.
#include "engine/http/Signature.h"
#include "engine/http/Web.h"
#include "support/AppFixture.h"

using namespace engine;

namespace {

using Fault = ScriptedAnswer::Fault;

class ScriptTest : public AppFixture {
protected:
    Transfer Post(const std::string& path) {
        Form form;
        form.Add("a", "1");
        // The signature sent here is the text "request", which goes into the signature expected of
        // the reply.
        return Web::Post("https://game.test" + path, form, {{SIGNATURE_HEADER, "request"}});
    }
    ScriptedTransport& script = Web::Script();
};

TEST_F(ScriptTest, AnswersOnTheAppsClock) {
    script.Answer("/late", {.body = "late", .delay = 2});
    script.Answer("/never", {.fault = Fault::Never});
    // The query plays no part in finding the answer: "/late?query=1" gets the one for "/late".
    Transfer late = Post("/late?query=1"), never = Post("/never"), unknown = Post("/unknown");
    app.RunFor(1.9);
    // A path without an answer fails like a broken connection and does not wait.
    EXPECT_TRUE(unknown.IsNetworkError());
    EXPECT_EQ(unknown.Code(), -1);
    EXPECT_FALSE(late.Done());
    app.RunFor(0.2);
    EXPECT_EQ(late.Text(), "late");
    // The clock goes from 2.1 to 59.1 and then to 61.1, so a request that gets no answer is given
    // up between those two times.
    app.RunFor(57);
    EXPECT_FALSE(never.Done());
    app.RunFor(2);
    EXPECT_TRUE(never.IsNetworkError());

    // The request without a scripted answer is recorded too.
    ASSERT_EQ(script.requests.size(), 3);
    EXPECT_EQ(script.requests[0].body, "a=1");
}

TEST_F(ScriptTest, FailsAsAServerCan) {
    // The reply's signature depends on the key, on the request's signature and on the whole body.
    const std::string good = SignReply("key", "request", "{\"status\":1}");
    script.signingKey = "key";
    const struct {
        Fault fault;
        int code;
        bool isNetworkError, hasGoodSignature;
        std::string text;
    } cases[] = {
        {Fault::None, 200, false, true, "{\"status\":1}"},
        {Fault::Forged, 200, false, false, "{\"status\":1}"},
        {Fault::Cut, 200, true, true, "{\"stat"},
        {Fault::NoHeaders, -1, false, false, "{\"status\":1}"},
        {Fault::Refused, -1, true, false, ""},
    };
    // The faults differ in what a caller can notice. A cut reply keeps code 200 and the signature
    // of the whole body, so the network error tells it apart. A reply without headers has its text
    // and no network error, but code -1.
    for (const auto& one : cases) {
        SCOPED_TRACE(static_cast<int>(one.fault));
        script.Answer("/path", {.body = "{\"status\":1}", .fault = one.fault});
        Transfer transfer = Post("/path");
        app.Frame();
        ASSERT_TRUE(transfer.Done());
        EXPECT_EQ(transfer.Code(), one.code);
        EXPECT_EQ(transfer.IsNetworkError(), one.isNetworkError);
        EXPECT_EQ(transfer.Text(), one.text);
        // Without headers there is no object to search, so the pointer is checked first.
        const std::string* signature = transfer.Headers() ? transfer.Headers()->Find(SIGNATURE_HEADER) : nullptr;
        EXPECT_EQ(signature && *signature == good, one.hasGoodSignature);
    }
}

struct Asker : Component {
    Transfer transfer;
    std::string heard;
    Routine Ask() {
        transfer = Web::Get("https://game.test/path");
        co_yield Until(transfer);
        heard = transfer.Text();
    }
};

TEST_F(ScriptTest, RoutinesWaitForTransfers) {
    script.Answer("/path", [](const WebRequest& request) { return ScriptedAnswer{.body = request.url}; });
    Asker& asker = app.Create("Asker").Add<Asker>();
    asker.Start(asker.Ask());
    // Even an answer without delay comes with a frame, never inside the call that asks.
    EXPECT_EQ(asker.heard, "");
    app.Frame();
    EXPECT_EQ(asker.heard, "https://game.test/path");
}

TEST_F(ScriptTest, LeavesOutHeadersThatWouldBeginOthers) {
    // Sent as it is, the value of "A" would end its line and begin a header "B". The whole header
    // is left out and logged, while "C" still goes.
    Web::PostBytes("https://game.test/", "", {{"A", "1\r\nB: 2"}, {"C", "3"}});
    EXPECT_FALSE(script.requests.at(0).headers.contains("A"));
    EXPECT_TRUE(script.requests.at(0).headers.contains("C"));
    EXPECT_TRUE(app.log.Has("request header"));
}

} // namespace
