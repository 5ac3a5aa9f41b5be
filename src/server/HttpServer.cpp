#include "server/HttpServer.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>

#include <chrono>
#include <exception>
#include <thread>

#include "engine/core/Log.h"
#include "engine/http/Signature.h"

namespace server {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
using asio::ip::tcp;

namespace {

constexpr std::size_t LONGEST_POST = 16 << 20; ///< bytes
constexpr std::chrono::seconds LONGEST_SILENCE{120};

/// One connection: reads a request, answers it, reads the next.
class Connection : public std::enable_shared_from_this<Connection> {
public:
    Connection(tcp::socket socket, const HttpServer::Handler& handler)
        : stream(std::move(socket)), delay(stream.get_executor()), handler(handler) {}

    void Read() {
        parser.emplace();
        parser->body_limit(LONGEST_POST);
        stream.expires_after(LONGEST_SILENCE);
        http::async_read(stream, buffer, *parser, [self = shared_from_this()](beast::error_code error, std::size_t) {
            if (!error) self->Answer();
        });
    }

private:
    void Answer() {
        const auto& request = parser->get();
        const std::string_view target(request.target().data(), request.target().size());
        HttpQuery query{
            .isPost = request.method() == http::verb::post,
            .path = std::string(target.substr(0, target.find_first_of("?#"))),
            .body = request.body(),
            .signature = std::string(request[engine::SIGNATURE_HEADER]),
            .parameters = std::string(target.substr(std::min(target.find('?'), target.size() - 1) + 1)),
        };
        HttpAnswer answer;
        try {
            answer = handler(query);
        } catch (const std::exception& error) {
            engine::Log::Error("{} failed: {}", query.path, error.what());
            answer = {.code = 500, .type = "text/plain", .body = "Internal error"};
        }
        if (answer.isSilent) return WaitForEnd();

        reply = {};
        reply.version(request.version());
        reply.keep_alive(request.keep_alive());
        reply.result(static_cast<unsigned>(answer.code));
        reply.set(http::field::content_type, answer.type);
        for (const auto& [name, value] : answer.headers) reply.set(name, value);
        reply.body() = std::move(answer.body);
        reply.prepare_payload();
        if (answer.delay <= 0) return Write();
        delay.expires_after(std::chrono::microseconds(static_cast<std::int64_t>(answer.delay * 1e6)));
        delay.async_wait([self = shared_from_this()](beast::error_code error) {
            if (!error) self->Write();
        });
    }

    void Write() {
        stream.expires_after(LONGEST_SILENCE);
        http::async_write(stream, reply, [self = shared_from_this()](beast::error_code error, std::size_t) {
            if (!error && self->reply.keep_alive()) self->Read();
        });
    }

    /// Holds the connection until the other side gives up.
    void WaitForEnd() {
        stream.expires_never();
        stream.async_read_some(buffer.prepare(1), [self = shared_from_this()](beast::error_code, std::size_t) {});
    }

    beast::tcp_stream stream;
    asio::steady_timer delay;
    const HttpServer::Handler& handler;
    beast::flat_buffer buffer;
    std::optional<http::request_parser<http::string_body>> parser;
    http::response<http::string_body> reply;
};

} // namespace

struct HttpServer::Worker {
    Worker(const std::string& address, int port, Handler handler)
        : handler(std::move(handler)),
          acceptor(context, asio::ip::tcp::resolver(context).resolve(address, std::to_string(port))->endpoint()) {
        Accept();
        thread = std::thread([this] { context.run(); });
    }

    void Accept() {
        acceptor.async_accept([this](beast::error_code error, tcp::socket socket) {
            if (error == asio::error::operation_aborted) return;
            if (!error) {
                socket.set_option(tcp::no_delay(true), error);
                std::make_shared<Connection>(std::move(socket), handler)->Read();
            }
            Accept();
        });
    }

    Handler handler;
    asio::io_context context{1};
    tcp::acceptor acceptor;
    std::thread thread;
};

HttpServer::HttpServer(const std::string& address, int port, Handler handler) try
    : worker(std::make_unique<Worker>(address, port, std::move(handler))) {
} catch (const boost::system::system_error& error) {
    throw std::runtime_error(fmt::format("can't listen on {}:{}: {}", address, port, error.code().message()));
}

HttpServer::~HttpServer() {
    worker->context.stop();
    worker->thread.join();
}

int HttpServer::Port() const { return worker->acceptor.local_endpoint().port(); }

} // namespace server
