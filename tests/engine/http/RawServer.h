#pragma once
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

/// A server on loopback that answers with the very bytes that a test gives it.
class RawServer {
public:
    /// Gets the whole request; an empty answer closes the connection, so does one that ends with CLOSE.
    using Answerer = std::function<std::string(const std::string& request)>;
    static constexpr char CLOSE = '\4';

    explicit RawServer(Answerer answerer);
    RawServer(const RawServer&) = delete;
    RawServer& operator=(const RawServer&) = delete;
    ~RawServer();

    std::string Url(const std::string& path) const;
    std::vector<std::string> Requests();
    int Connections();

private:
    void Accept();
    void Serve(int connection);

    Answerer answerer;
    int listener;
    int port = 0;
    std::mutex mutex;
    std::vector<std::string> requests;
    std::vector<int> connections;
    std::vector<std::thread> threads;
    std::thread acceptor;
};
