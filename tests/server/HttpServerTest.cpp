/*
 * Speaks to the HTTP server through bare sockets, so that requests can be cut short, too long or
 * endless, and connections can come from several addresses. Each server listens on port 0, which
 * lets the system choose a free port, and RawPeer asks the server for it. Most tests answer with
 * TellAddress, whose body is the address that the server takes the peer for. Where the order of
 * events matters, promises hold the handler at a known point, so that nothing depends on sleeping.
 */
#include "server/HttpServer.h"

#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <unistd.h>

#include <future>

namespace {

using server::HttpAnswer;
using server::HttpQuery;
using server::HttpServer;
using testing::EndsWith;
using testing::StartsWith;

/// A peer that says only what it is told to.
class RawPeer {
public:
    explicit RawPeer(const HttpServer& server, const char* from = HttpServer::LOOPBACK) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = inet_addr(from);
        // Binding before connecting sets the address that the server sees. Port 0 leaves the
        // peer's own port to the system.
        EXPECT_EQ(bind(line, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
        address.sin_addr.s_addr = inet_addr(HttpServer::LOOPBACK);
        address.sin_port = htons(static_cast<std::uint16_t>(server.Port()));
        EXPECT_EQ(connect(line, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
        // A server that never answers makes Hear return "silence" after 20 seconds, where it would
        // otherwise block the test for good.
        const timeval patience{20, 0};
        setsockopt(line, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
    }
    // The destructor closes the socket, so a copy would close the same descriptor twice.
    RawPeer(const RawPeer&) = delete;
    ~RawPeer() { close(line); }

    // Writing to a connection that the server has closed would raise SIGPIPE and end the whole
    // test program. The flag turns that into an error, which is ignored here.
    void Say(const std::string& text) const { send(line, text.data(), text.size(), MSG_NOSIGNAL); }
    std::string Hear() const {
        char bytes[1024];
        const ssize_t count = recv(line, bytes, sizeof bytes, 0);
        if (count > 0) return {bytes, static_cast<std::size_t>(count)};
        // Only a timeout is silence. An orderly end gives 0 and a reset gives another error, and
        // both count as closed.
        return count < 0 && errno == EAGAIN ? "silence" : "closed";
    }
    std::string Get(const std::string& path, const std::string& headers = "") const {
        Say("GET " + path + " HTTP/1.1\r\n" + headers + "\r\n");
        return Hear();
    }

private:
    int line = socket(AF_INET, SOCK_STREAM, 0);
};

HttpAnswer TellAddress(const HttpQuery& query) { return {.body = query.address}; }

TEST(HttpServerTest, OnlyGetAndPostAreAnswered) {
    const HttpServer server(HttpServer::LOOPBACK, 0, TellAddress);
    for (const char* method : {"HEAD", "PUT", "DELETE"}) {
        const RawPeer peer(server);
        peer.Say(std::string(method) + " / HTTP/1.1\r\n\r\n");
        // The reply ends with its header, so there is no body. That matters for HEAD, whose sender
        // would take a body for the next reply.
        EXPECT_THAT(peer.Hear(), testing::AllOf(StartsWith("HTTP/1.1 405"), EndsWith("\r\n\r\n"))) << method;
        EXPECT_EQ(peer.Hear(), "closed") << method;
    }
}

TEST(HttpServerTest, ConnectionsAreLimitedForEachAddressAndForAll) {
    // On "::" an IPv4 peer arrives as a mapped IPv6 address. It must still be counted and shown as
    // plain IPv4.
    for (const char* address : {HttpServer::LOOPBACK, "::"}) {
        const HttpServer server(address, 0, TellAddress, {.connections = 3, .connectionsPerAddress = 2});
        const RawPeer first(server), second(server), third(server);
        const RawPeer other(server, "127.0.0.2"), last(server, "127.0.0.3");
        EXPECT_EQ(third.Get("/"), "closed");
        EXPECT_EQ(last.Get("/"), "closed");
        EXPECT_THAT(other.Get("/"), EndsWith("\n127.0.0.2"));
        // Only the last entry of the header counts, since whatever stands before it may come from
        // the client itself. An IPv6 address is cut to its first four groups, the network part.
        EXPECT_THAT(first.Get("/", "X-Forwarded-For: forged, 192.0.2.7\r\n"), EndsWith("\n192.0.2.7"));
        EXPECT_THAT(first.Get("/", "X-Forwarded-For: ::ffff:192.0.2.7\r\n"), EndsWith("\n192.0.2.7"));
        EXPECT_THAT(first.Get("/", "X-Forwarded-For: 2001:db8:1:2:3:4:5:6\r\n"), EndsWith("\n2001:db8:1:2::"));
    }
}

TEST(HttpServerTest, ABrowserKeepsNoConnection) {
    const HttpServer server(HttpServer::LOOPBACK, 0, TellAddress);
    const RawPeer peer(server);
    // Both requests use the same connection. The second gets its answer only because the first
    // left the line open, and after the page under /public/ the server closes it.
    for (const char* path : {"/options/load", "/public/profile/"})
        EXPECT_THAT(peer.Get(path), EndsWith("\n127.0.0.1")) << path;
    EXPECT_EQ(peer.Hear(), "closed");
}

TEST(HttpServerTest, AnUnfinishedHeaderLosesItsConnection) {
    const HttpServer server(HttpServer::LOOPBACK, 0, TellAddress, {.secondsForHeader = 0.05});
    // One peer says nothing and the other stops within its first line. Neither may hold its
    // connection past the limit.
    const RawPeer silent(server), slow(server);
    slow.Say("GET / HT");
    EXPECT_EQ(silent.Hear(), "closed");
    EXPECT_EQ(slow.Hear(), "closed");
}

TEST(HttpServerTest, ATooLongBodyIsRefusedBeforeItHasCome) {
    const HttpServer server(HttpServer::LOOPBACK, 0, TellAddress);
    // Only the announcement is sent: 16,000,000 bytes as a length, or a chunk of F00000, which is
    // 15,728,640 bytes. The refusal must not wait for the body.
    for (const char* rest : {"Content-Length: 16000000\r\n\r\n", "Transfer-Encoding: chunked\r\n\r\nF00000\r\n"}) {
        const RawPeer peer(server);
        peer.Say(std::string("POST /x HTTP/1.1\r\n") + rest);
        EXPECT_THAT(peer.Hear(), StartsWith("HTTP/1.1 413")) << rest;
    }
}

TEST(HttpServerTest, AChunkWhoseHeadNeverEndsIsNotKept) {
    const HttpServer server(HttpServer::LOOPBACK, 0, TellAddress);
    const RawPeer peer(server);
    // After the semicolon comes a chunk extension, whose line never ends. The chunk itself is just
    // one byte, so a limit on the body alone would not stop this megabyte.
    peer.Say("POST /x HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n1;" + std::string(1 << 20, 'x'));
    EXPECT_EQ(peer.Hear(), "closed");
}

TEST(HttpServerTest, WhoSendsWithoutEndKeepsNobodyWaiting) {
    const HttpServer server(HttpServer::LOOPBACK, 0, TellAddress);
    // Declared after the server and so destroyed before it. Each jthread is then asked to stop and
    // is joined while the server that it refers to still exists.
    std::vector<std::jthread> floods;
    for (int i = 0; i < 8; ++i) {
        floods.emplace_back([&](const std::stop_token& end) {
            const RawPeer peer(server);
            peer.Say("POST /x HTTP/1.1\r\nContent-Length: 99999999999\r\n\r\n");
            // Waits for the refusal and then goes on sending all the same, which is what the
            // server has to bear.
            peer.Hear();
            for (const std::string rest(1 << 20, 'x'); !end.stop_requested();) peer.Say(rest);
        });
    }
    for (int i = 0; i < 100; ++i) EXPECT_THAT(RawPeer(server).Get("/"), StartsWith("HTTP/1.1 200"));
}

TEST(HttpServerTest, WhoAsksForMuchKeepsOnlyHimselfWaiting) {
    std::promise<void> begun, released;
    std::string order;
    const HttpServer server(HttpServer::LOOPBACK, 0, [&](const HttpQuery& query) -> HttpAnswer {
        // Records the last digit of each address in the order of service. The first request stops
        // here until it is released, so the others have to queue up behind it.
        order += query.address.back();
        if (order.size() == 1) {
            begun.set_value();
            released.get_future().wait();
        }
        return {};
    });
    const RawPeer greedy[] = {RawPeer(server), RawPeer(server), RawPeer(server), RawPeer(server)};
    const RawPeer other(server, "127.0.0.2");
    greedy[0].Say("GET / HTTP/1.1\r\n\r\n");
    begun.get_future().wait();
    // The other peer asks last of all, after three requests from the greedy address are waiting.
    for (const RawPeer* peer : {&greedy[1], &greedy[2], &greedy[3], &other}) peer->Say("GET / HTTP/1.1\r\n\r\n");
    released.set_value();
    // All the replies are awaited before `order` is read, so the handler has finished writing to
    // it.
    for (const RawPeer* peer : {&greedy[1], &greedy[2], &greedy[3], &other}) peer->Hear();
    // The second address is served right after the held request, ahead of the three that came
    // before it. Strict order of arrival would give 11112.
    EXPECT_EQ(order, "12111");
}

TEST(HttpServerTest, SlowWorkHoldsUpNobodyElse) {
    std::promise<void> begun, released;
    const HttpServer server(HttpServer::LOOPBACK, 0, [&](const HttpQuery& query) -> HttpAnswer {
        if (query.path != "/slow") return {.body = "quick"};
        // Work handed back as `later` is done apart from the answering of other requests. If the
        // handler itself waited here, the quick request below would get no reply.
        return {.later = [&]() -> HttpAnswer {
            begun.set_value();
            released.get_future().wait();
            return {.body = "slow"};
        }};
    });
    const RawPeer waiting(server), other(server);
    waiting.Say("GET /slow HTTP/1.1\r\n\r\n");
    // Makes sure that the slow work is really under way before the other peer asks.
    begun.get_future().wait();
    EXPECT_THAT(other.Get("/"), EndsWith("quick"));
    released.set_value();
    EXPECT_THAT(waiting.Hear(), EndsWith("slow"));
}

} // namespace
