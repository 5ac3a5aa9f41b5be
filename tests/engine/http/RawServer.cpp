/*
 * Accepts connections on a free loopback port and answers each complete request with the bytes
 * that a callback returns. The constructor starts one thread that accepts, and that thread starts
 * another for each connection, which collects input, records the request and sends the answer. The
 * mutex guards the lists that these threads share with the test. The callback runs on the
 * connection's thread, outside the lock, so it may call Requests itself.
 */
#include "engine/http/RawServer.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdlib>

RawServer::RawServer(Answerer answerer)
    : answerer(std::move(answerer)), listener(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t length = sizeof(address);
    if (bind(listener, reinterpret_cast<sockaddr*>(&address), length) != 0 || listen(listener, 16) != 0) std::abort();
    // The address was bound with port 0, which lets the system choose; the chosen port is read
    // back here.
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &length);
    port = ntohs(address.sin_port);
    acceptor = std::thread([this] { Accept(); });
}

RawServer::~RawServer() {
    // This wakes the blocked accept, which then fails and ends the loop. After the join nobody
    // adds connections or threads, so both lists can be read without the lock.
    shutdown(listener, SHUT_RDWR);
    acceptor.join();
    close(listener);
    for (int connection : connections) shutdown(connection, SHUT_RDWR);
    for (std::thread& thread : threads) thread.join();
    // Closed after the joins, so that no thread still uses a number that the system may give out
    // again.
    for (int connection : connections) close(connection);
}

std::string RawServer::Url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }

std::vector<std::string> RawServer::Requests() {
    std::lock_guard lock(mutex);
    return requests;
}

int RawServer::Connections() {
    std::lock_guard lock(mutex);
    // Ended connections stay in the list, so this counts all that were ever accepted.
    return static_cast<int>(connections.size());
}

void RawServer::Accept() {
    for (int connection; (connection = accept(listener, nullptr, nullptr)) >= 0;) {
        std::lock_guard lock(mutex);
        connections.push_back(connection);
        threads.emplace_back([this, connection] { Serve(connection); });
    }
}

void RawServer::Serve(int connection) {
    std::string input;
    char buffer[65536];
    for (ssize_t count; (count = recv(connection, buffer, sizeof(buffer), 0)) > 0;) {
        input.append(buffer, static_cast<std::size_t>(count));
        const std::size_t head = input.find("\r\n\r\n");
        if (head == input.npos) continue;
        const std::size_t length = input.find("Content-Length: ");
        // The number begins 16 characters on, after the name, colon and space. If there is no such
        // header, find gives npos, which is not below head, and the body counts as empty.
        const std::size_t body = length < head ? std::strtoul(&input[length + 16], nullptr, 10) : 0;
        // A request can arrive in several pieces; 4 is the length of the blank line's "\r\n\r\n".
        if (input.size() < head + 4 + body) continue;
        {
            std::lock_guard lock(mutex);
            requests.push_back(input);
        }
        std::string answer = answerer(input);
        input.clear();
        const bool closes = answer.empty() || answer.back() == CLOSE;
        if (closes && !answer.empty()) answer.pop_back();
        // Without the flag, a client that has already gone would raise SIGPIPE and end the whole
        // test process.
        send(connection, answer.data(), answer.size(), MSG_NOSIGNAL);
        if (closes) break;
    }
    // Just a shutdown, since the destructor closes the descriptor.
    shutdown(connection, SHUT_RDWR);
}
