// A request to the game's server and its checked reply on loopback, over a kept connection: common fields, signatures,
// JSON. The yardstick sends the same bytes and looks at nothing.
#include <benchmark/benchmark.h>

#include "BareCurl.h"
#include "engine/core/App.h"
#include "engine/http/Web.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/HttpManager.h"
#include "server/HttpServer.h"

using namespace engine;

namespace {

const std::string REPLY = R"({"status":1})";

// Port 0 lets the system choose a free one, which WithServer asks for afterwards. The handler
// writes to lastBody by reference, so that string must outlive the server.
server::HttpServer Answerer(std::string& lastBody) {
    return {server::HttpServer::LOOPBACK, 0, [&lastBody](const server::HttpQuery& query) {
                lastBody = query.body;
                // The signature covers the request's own one, so it has to be made for each
                // answer.
                return server::HttpAnswer{.body = REPLY,
                                          .headers = {{SIGNATURE_HEADER, SignReply("key", query.signature, REPLY)}}};
            }};
}

// Blocks until the reply is there, by calling OnDeliver again and again; nothing else here drives
// the transfer.
std::shared_ptr<game::Http::Request> Send(Web& web) {
    const auto request = game::Http::Manager::CreateRequest("/battle/events");
    request->Form.Add("battleId", "5");
    request->Form.Add("events[]", std::string(500, 'x'));
    const Transfer& transfer = request->CreateWWW();
    while (!transfer.Done()) web.OnDeliver();
    return request;
}

/// Runs `measure` with a server and a game that talks to it.
template <class Measure>
void WithServer(Measure measure) {
    // Declared before the server, so that it is destroyed after it.
    std::string body;
    const server::HttpServer server = Answerer(body);
    App app({.dataFolder = {}, .contentFolder = {}, .hasNetwork = true});
    App::Scope scope(app);
    // The key with which Answerer signs its replies; the two must be equal.
    game::Deployment::Current().authenticationKey = "key";
    game::Deployment::Current().servers = {
        {game::WorldRegion::Europe, "http", fmt::format("127.0.0.1:{}", server.Port()), ""}};
    game::Http::Manager::SetRegion(game::WorldRegion::Europe);
    measure(app.Use<Web>(), body);
}

void Ours(benchmark::State& state) {
    WithServer([&](Web& web, const std::string&) {
        for (auto _ : state) {
            if (Send(web)->GetResponse().HaveErrors()) state.SkipWithError("no good answer");
        }
    });
}
BENCHMARK(Ours)->Name("request/ours");

void Yardstick(benchmark::State& state) {
    WithServer([&](Web& web, const std::string& sent) {
        // One real request shows which bytes the game sends, and the bare client then repeats
        // them.
        Send(web);
        // A copy, since the server overwrites the string behind `sent` at each request that
        // follows.
        const std::string body = sent;
        BareCurl curl(game::Http::Manager::CurrentServer() + "/battle/events");
        for (auto _ : state) {
            if (curl.Post(body) != REPLY) state.SkipWithError("no answer");
        }
    });
}
BENCHMARK(Yardstick)->Name("request/yardstick");

} // namespace
