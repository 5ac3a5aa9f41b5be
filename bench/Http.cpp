// A signed post and its answer on loopback, over a kept connection. Both sides ask again and again whether the answer
// is there, as a frame does.
#include <benchmark/benchmark.h>
#include <curl/curl.h>

#include "engine/core/App.h"
#include "engine/http/Signature.h"
#include "engine/http/Web.h"
#include "server/HttpServer.h"

using namespace engine;

namespace {

const std::string BODY = "data=" + std::string(500, 'x');

server::HttpServer Answerer() {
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
        const Transfer transfer = Web::PostBytes(url, BODY, {{SIGNATURE_HEADER, SignRequest("key", BODY)}});
        while (!transfer.Done()) web.OnDeliver();
        if (transfer.Code() != 200) state.SkipWithError("no answer");
    }
}
BENCHMARK(Ours)->Name("http/ours");

void Yardstick(benchmark::State& state) {
    const server::HttpServer server = Answerer();
    const std::string url = Url(server);
    std::string reply;
    CURLM* multi = curl_multi_init();
    CURL* handle = curl_easy_init();
    curl_easy_setopt(handle, CURLOPT_URL, url.c_str());
    curl_easy_setopt(handle, CURLOPT_POSTFIELDS, BODY.c_str());
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, &reply);
    curl_easy_setopt(
        handle, CURLOPT_WRITEFUNCTION, +[](char* bytes, size_t, size_t length, void* target) {
            static_cast<std::string*>(target)->append(bytes, length);
            return length;
        });
    for (auto _ : state) {
        reply.clear();
        curl_slist* headers = curl_slist_append(nullptr, ("X-SIGNATURE: " + SignRequest("key", BODY)).c_str());
        curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers);
        curl_multi_add_handle(multi, handle);
        for (int running = 1; running > 0;) curl_multi_perform(multi, &running);
        curl_multi_remove_handle(multi, handle);
        curl_slist_free_all(headers);
        if (reply.empty()) state.SkipWithError("no answer");
    }
    curl_easy_cleanup(handle);
    curl_multi_cleanup(multi);
}
BENCHMARK(Yardstick)->Name("http/yardstick");

} // namespace
