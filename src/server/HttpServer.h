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
};

struct HttpAnswer {
    int code = 200;
    std::string type = "application/json";
    std::string body{};
    engine::OrderedMap<std::string, std::string> headers{};
    double delay = 0;      ///< seconds
    bool isSilent = false; ///< says nothing and keeps the connection
};

/// Answers HTTP on a thread of its own until it is destroyed. All calls of the handler come from that thread.
class HttpServer {
public:
    using Handler = std::function<HttpAnswer(const HttpQuery& query)>;

    static constexpr const char* LOOPBACK = "127.0.0.1";

    /// Port 0 takes any free one. Throws when the address can't be had.
    HttpServer(const std::string& address, int port, Handler handler);
    ~HttpServer();

    int Port() const;

private:
    struct Worker;

    std::unique_ptr<Worker> worker;
};

} // namespace server
