#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/value/OrderedMap.h"

namespace server {

struct HttpQuery {
    bool isPost = false;
    std::string path; ///< without the query string
    std::string body; ///< the very bytes, which the signature covers
    std::string signature;
    std::string parameters{}; ///< the query string
    std::string address{};    ///< of the asker; a proxy on this machine names it by "X-Forwarded-For"
    std::string route{};      ///< the connection, by address and port of the other end and of this one
};

struct HttpAnswer {
    int code = 200;
    std::string type = "application/json";
    std::string body{};
    engine::OrderedMap<std::string, std::string> headers{};
    double delay = 0;      ///< seconds
    bool isSilent = false; ///< says nothing and keeps the connection
    /// Slow work that gives the real answer. It runs on another thread, while other requests are served.
    std::function<HttpAnswer()> later{};
};

/// What keeps one peer from taking the server away from the others.
struct HttpLimits {
    int connections = 8192; ///< fewer, when the process may not open so many files
    int connectionsPerAddress = 64;
    double secondsForHeader = 10; ///< from the connection's start, later from a request's first byte
    /// In bytes, by the path.
    std::size_t (*longestBody)(std::string_view path) = [](std::string_view) -> std::size_t { return 256 << 10; };
};

/// Answers HTTP on a thread of its own until it is destroyed. All calls of the handler come from that thread.
class HttpServer {
public:
    using Handler = std::function<HttpAnswer(const HttpQuery& query)>;

    static constexpr const char* LOOPBACK = "127.0.0.1";

    /// Port 0 takes any free one. Throws when the address can't be had.
    HttpServer(const std::string& address, int port, Handler handler, HttpLimits limits = {});
    ~HttpServer();

    int Port() const;

private:
    struct Worker;

    std::unique_ptr<Worker> worker;
};

} // namespace server
