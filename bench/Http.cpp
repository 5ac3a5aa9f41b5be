// A signed post and its answer on loopback, over a kept connection. Both sides ask again and again whether the answer
// is there, as a frame does.
#include <benchmark/benchmark.h>

#include "BareCurl.h"
#include "engine/core/App.h"
#include "engine/http/Signature.h"
#include "engine/http/Web.h"
#include "server/HttpServer.h"

using namespace engine;

namespace {

// 505 bytes, posted and signed alike by both benchmarks.
const std::string BODY = "data=" + std::string(500, 'x');

server::HttpServer Answerer() {
    // Port 0 lets the system pick a free port, so runs don't collide; Url asks the server which
    // one it got.
    return {server::HttpServer::LOOPBACK, 0,
            [](const server::HttpQuery&) { return server::HttpAnswer{.body = R"({"status":1})"}; }};
}
std::string Url(const server::HttpServer& server) { return fmt::format("http://127.0.0.1:{}/", server.Port()); }

void Ours(benchmark::State& state) {
    const server::HttpServer server = Answerer();
    const std::string url = Url(server);
    App app({.dataFolder = {}, .contentFolder = {}, .hasNetwork = true});
    App::Scope scope(app);
    Web& web = app.Use<Web>();
    for (auto _ : state) {
        // The loop below drives only the delivery and no whole frame, so the rest of the App stays
        // out of the figure. The code is read once the transfer is done.
        const Transfer transfer = Web::PostBytes(url, BODY, {{SIGNATURE_HEADER, SignRequest("key", BODY)}});
        while (!transfer.Done()) web.OnDeliver();
        if (transfer.Code() != 200) state.SkipWithError("no answer");
    }
}
BENCHMARK(Ours)->Name("http/ours");

void Yardstick(benchmark::State& state) {
    const server::HttpServer server = Answerer();
    const std::string url = Url(server);
    // One object for all passes, since the kept connection belongs to its handles.
    BareCurl curl(url);
    for (auto _ : state) {
        // Post hands back nothing but the text, so an empty one is taken as failure.
        if (curl.Post(BODY).empty()) state.SkipWithError("no answer");
    }
}
BENCHMARK(Yardstick)->Name("http/yardstick");

} // namespace
