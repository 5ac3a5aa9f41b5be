// Requests over real connections, on loopback.
#include "engine/http/Web.h"

#include <chrono>

#include "engine/http/CurlTransport.h"
#include "engine/http/RawServer.h"
#include "engine/storage/Files.h"
#include "support/AppFixture.h"

using namespace engine;

namespace {

std::string Reply(const std::string& body, const std::string& status = "200 OK", const std::string& headers = "") {
    // The length is taken from the body, so the reply is complete. Extra headers have to bring
    // their own line ends, because the blank line follows them directly.
    return fmt::format("HTTP/1.1 {}\r\nContent-Length: {}\r\n{}\r\n{}", status, body.size(), headers, body);
}

class WebTest : public ::testing::Test {
protected:
    WebTest() { app.log.keepsLines = true; }

    /// Real time passes here, since the other side does not live by the App's clock.
    const Transfer& Finish(const Transfer& transfer) {
        // The limit turns a transfer that does not end into a failed expectation instead of a
        // hanging run.
        const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!transfer.Done() && std::chrono::steady_clock::now() < limit) {
            app.Frame();
            std::this_thread::sleep_for(std::chrono::microseconds(100));
        }
        EXPECT_TRUE(transfer.Done());
        return transfer;
    }

    App app{AppOptions{.dataFolder = {}, .contentFolder = {}, .hasNetwork = true}};
    // Declared after the app, so that it is left before the app is destroyed.
    App::Scope scope{app};
};

TEST_F(WebTest, SendsThePostThatWasSigned) {
    RawServer server(
        [](const std::string&) { return Reply("ok", "200 OK", "X-Signature: abc\r\nSTATUS: forged\r\n"); });
    Form form;
    form.Add("name", "Ünit 7");
    form.Add("events[]", "a&b=c");
    form.Add("events[]", "~-_.+*");
    // A space becomes %20 and not a plus sign, while "~-_." stay as they are. Both "events[]"
    // fields are kept, in their order.
    EXPECT_EQ(form.Body(), "name=%C3%9Cnit%207&events%5B%5D=a%26b%3Dc&events%5B%5D=~-_.%2B%2A");

    // Neither the empty piece in front nor "=x", which has no name, becomes a field.
    EXPECT_EQ(Form::Read("&=x&" + form.Body()).Fields(), form.Fields()) << "without nameless ones";

    Transfer transfer = Finish(Web::Post(server.Url("/player/save"), form, {{"X-SIGNATURE", "123"}, {"Empty", ""}}));
    EXPECT_EQ(transfer.Code(), 200);
    EXPECT_EQ(transfer.Text(), "ok");
    EXPECT_EQ(transfer.Error(), "");
    EXPECT_FALSE(transfer.IsNetworkError());
    ASSERT_TRUE(transfer.Headers());
    EXPECT_EQ(*transfer.Headers()->Find("x-signature"), "abc");
    // The server's own "STATUS" field does not hide the real status line.
    EXPECT_EQ(*transfer.Headers()->Find("STATUS"), "HTTP/1.1 200 OK");

    const std::string request = server.Requests().at(0);
    EXPECT_TRUE(request.starts_with("POST /player/save HTTP/1.1\r\n")) << request;
    EXPECT_TRUE(request.ends_with("\r\n\r\n" + form.Body())) << request;
    EXPECT_NE(request.find("X-SIGNATURE: 123\r\n"), request.npos) << request;
    EXPECT_NE(request.find("Content-Type: application/x-www-form-urlencoded\r\n"), request.npos) << request;
    // libcurl takes a header written as a name and a colon without a value as an order to leave it
    // out, so an empty one needs its own form to be sent at all.
    EXPECT_NE(request.find("Empty:\r\n"), request.npos) << request;
    // With an "Expect" header the body could be held back until the server agrees.
    EXPECT_EQ(request.find("Expect"), request.npos) << request;
}

TEST_F(WebTest, TellsAnErrorCodeFromAFailedTransport) {
    // An answer with a status, even 404, is no network error. Without a readable answer the code
    // is -1 and there are no headers. A cut reply is both: it keeps code 200, its headers and the
    // 5 bytes that came, and still counts as a network error.
    const struct {
        const char* what;
        std::string reply;
        int code;
        bool isNetworkError, hasHeaders;
        std::string text;
    } cases[] = {
        {"error code with a body", Reply("gone", "404 Not Found"), 404, false, true, "gone"},
        {"no reason", Reply("{}", "503"), 503, false, true, "{}"},
        {"cut", "HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\n12345\4", 200, true, true, "12345"},
        {"closed without a word", "", -1, true, false, ""},
        {"no HTTP", "hello\r\n\r\n\4", -1, true, false, ""},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        RawServer server([&](const std::string&) { return one.reply; });
        Transfer transfer = Finish(Web::Get(server.Url("/")));
        EXPECT_EQ(transfer.Code(), one.code);
        EXPECT_EQ(transfer.IsNetworkError(), one.isNetworkError) << transfer.Error();
        EXPECT_EQ(transfer.Headers() != nullptr, one.hasHeaders);
        EXPECT_EQ(transfer.Text(), one.text);
        // Every case here leaves an error text, also those where the transport itself worked.
        EXPECT_NE(transfer.Error(), "");
    }
    RawServer server([&](const std::string&) { return cases[0].reply; });
    EXPECT_EQ(Finish(Web::Get(server.Url("/"))).Error(), "404 Not Found");
    EXPECT_EQ(Finish(Web::Get("http://127.0.0.1:1/")).Code(), -1);
    // libcurl can read local files through such addresses, so the scheme has to be refused.
    EXPECT_TRUE(Finish(Web::Get("file:///etc/passwd")).IsNetworkError());
    EXPECT_TRUE(Finish(Web::Get("no address")).IsNetworkError());
}

TEST_F(WebTest, FollowsRedirectsOfReadsOnly) {
    RawServer server([&](const std::string& request) {
        // The spaces around the path match it in the request line alone, as in "GET /end
        // HTTP/1.1".
        if (request.find(" /end ") != request.npos) return Reply("end", "200 OK", "Last: 1\r\n");
        if (request.find(" /file ") != request.npos) return Reply("", "302 Found", "Location: file:///etc/passwd\r\n");
        if (request.find(" /loop ") != request.npos) return Reply("", "302 Found", "Location: /loop\r\n");
        return Reply("moved", "302 Found", "Location: /end\r\nFirst: 1\r\n");
    });
    Transfer read = Finish(Web::Get(server.Url("/begin")));
    EXPECT_EQ(read.Text(), "end");
    // Just the headers of the last answer remain; those of the redirect are dropped.
    EXPECT_FALSE(read.Headers()->Find("First"));
    EXPECT_TRUE(read.Headers()->Find("Last"));

    // A post is not sent on to the new place: the caller gets the 302 with its body.
    Transfer post = Finish(Web::PostBytes(server.Url("/begin"), "x"));
    EXPECT_EQ(post.Code(), 302);
    EXPECT_EQ(post.Text(), "moved");

    // The ban on file addresses also holds for the target of a redirect.
    EXPECT_TRUE(Finish(Web::Get(server.Url("/file"))).IsNetworkError());
    const std::size_t before = server.Requests().size();
    EXPECT_TRUE(Finish(Web::Get(server.Url("/loop"))).IsNetworkError());
    // The first request and five followed redirects make six; then the transfer fails.
    EXPECT_EQ(server.Requests().size() - before, 6);
}

TEST_F(WebTest, KeepsConnectionsAndNeverRepeatsAPost) {
    int count = 0;
    // The third answer is empty, which makes the server close the connection without a byte.
    RawServer server([&](const std::string&) { return ++count == 3 ? "" : Reply("ok"); });
    EXPECT_EQ(Finish(Web::PostBytes(server.Url("/buy"), "1")).Code(), 200);
    EXPECT_EQ(Finish(Web::PostBytes(server.Url("/buy"), "2")).Code(), 200);
    // Two posts over one connection show that it was kept open after the first.
    EXPECT_EQ(server.Connections(), 1);
    // The server has read the third order and dies before it answers: whether it was carried out is not known.
    EXPECT_TRUE(Finish(Web::PostBytes(server.Url("/buy"), "3")).IsNetworkError());
    // A repeated order would show up here as a fourth request.
    EXPECT_EQ(server.Requests().size(), 3);
    EXPECT_EQ(Finish(Web::PostBytes(server.Url("/buy"), "4")).Code(), 200);
}

TEST_F(WebTest, PutsAFileInPlaceOnlyWhenItIsWhole) {
    // The server reads this variable through a reference, so it is changed between finished
    // transfers.
    std::string reply = Reply("new");
    RawServer server([&](const std::string&) { return reply; });
    Files::Data().Write("assets/one", "old");

    reply = Reply("missing", "404 Not Found");
    // The body of an error goes to the text of the transfer and not into the file.
    EXPECT_EQ(Finish(Web::GetFile(server.Url("/one"), "assets/one")).Text(), "missing");
    reply = "HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\n12345\4";
    EXPECT_TRUE(Finish(Web::GetFile(server.Url("/one"), "assets/one")).IsNetworkError());
    // After an error code and after a cut reply the former content is still there.
    EXPECT_EQ(Files::Data().Read("assets/one"), "old");

    reply = Reply("new");
    Transfer whole = Finish(Web::GetFile(server.Url("/one"), "assets/one"));
    EXPECT_EQ(whole.ReceivedBytes(), 3);
    EXPECT_EQ(Files::Data().Read("assets/one"), "new");
    // A path that leads out of the data folder fails.
    EXPECT_TRUE(Finish(Web::GetFile(server.Url("/one"), "../one")).IsNetworkError());
    // The listing also shows that the failed downloads left no partial file behind.
    EXPECT_EQ(Files::Data().List(), std::vector<std::string>{"assets/one"});
}

TEST_F(WebTest, TellsABundleFromOtherReplies) {
    const std::string file = BundleFile{{{"English", "txt", "Hello"}}}.Write();
    RawServer server([&](const std::string& request) {
        // Without its first byte the file is no longer a bundle, although the reply is complete
        // and has code 200. The content alone decides.
        return Reply(request.find(" /cut ") == request.npos ? file : file.substr(1));
    });
    const Transfer whole = Finish(Web::GetBundle(server.Url("/whole")));
    ASSERT_TRUE(whole.Bundle());
    EXPECT_EQ(whole.Bundle()->Find("English")->bytes, "Hello");
    EXPECT_FALSE(Finish(Web::GetBundle(server.Url("/cut"))).Bundle());
}

TEST_F(WebTest, RefusesLongReplies) {
    RawServer server([&](const std::string& request) {
        if (request.find(" /headers ") != request.npos)
            return Reply("", "200 OK", fmt::format("{:a<90000}: 1\r\n", ""));
        // One byte more than 16 MiB: 16777216 + 1.
        return Reply(std::string((16 << 20) + 1, 'x'));
    });
    EXPECT_EQ(Finish(Web::Get(server.Url("/"))).Error(), "The reply is too long");
    EXPECT_EQ(Finish(Web::Get(server.Url("/headers"))).Error(), "The headers of the reply are too long");
}

TEST_F(WebTest, GivesUpASilentServer) {
    // A transport of its own allows a limit of one second. No app drives it, so the loop below has
    // to call Update.
    CurlTransport transport;
    transport.longestSilence = 1;
    // The headers are never finished and the connection stays open, so silence is the one thing
    // that can end this transfer.
    RawServer server([&](const std::string&) { return "HTTP/1.1 200 OK\r\n"; });
    auto exchange = std::make_shared<Exchange>(WebRequest{HttpMethod::Get, server.Url("/"), {}, {}});
    transport.Start(exchange);
    const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!exchange->IsDone() && std::chrono::steady_clock::now() < limit) {
        transport.Update();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(Transfer(exchange).IsNetworkError());
}

TEST_F(WebTest, EndsWhatIsAborted) {
    // Half of the promised 10 bytes arrive and the connection stays open. The transfer cannot end
    // by itself, and its progress is 5 / 10 = 0.5.
    RawServer server([&](const std::string&) { return "HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\n12345"; });
    Transfer transfer = Web::Get(server.Url("/"));
    while (transfer.ReceivedBytes() == 0) app.Frame();
    EXPECT_FLOAT_EQ(transfer.Progress(), 0.5f);
    transfer.Abort();
    // Abort takes effect at once, without another frame.
    EXPECT_TRUE(transfer.Done());
    EXPECT_EQ(transfer.Error(), "aborted");

    // Declared outside the block to outlive the app that carries it out. The end of that app
    // aborts the transfer, and the handle can still be asked afterwards.
    Transfer leftOver;
    {
        App other{AppOptions{.dataFolder = {}, .contentFolder = {}, .hasNetwork = true}};
        App::Scope inOther(other);
        leftOver = Web::Get(server.Url("/"));
    }
    EXPECT_EQ(leftOver.Error(), "aborted");
}

} // namespace
