#include "server/HttpServer.h"

#include <sys/resource.h>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/thread_pool.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>

#include <chrono>
#include <ctime>
#include <exception>
#include <map>
#include <thread>

#include "engine/core/Log.h"
#include "engine/core/Turns.h"
#include "engine/http/Signature.h"
#include "server/Throttle.h"

namespace server {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
using asio::ip::tcp;

namespace {

constexpr std::chrono::seconds LONGEST_TRANSFER{120}; ///< of a body or an answer
/// Between two requests. The game drops an unused connection sooner, so it never sends into one that is being closed.
constexpr std::chrono::seconds LONGEST_REST{120};
constexpr std::chrono::milliseconds PAUSE_AFTER_FAILED_ACCEPT{100};
constexpr std::size_t MOST_UNREAD = 64 << 10; ///< the head of a chunk may have no end
constexpr std::size_t PIECE = 16 << 10;       ///< of a long body: by default it is read in hundreds of bytes
constexpr rlim_t FILES_FOR_OTHER_USES = 64;
constexpr std::size_t THREADS_FOR_SLOW_WORK = 2;
constexpr const char* TOO_LONG = "Too long";

std::chrono::microseconds Duration(double seconds) {
    return std::chrono::microseconds(static_cast<std::int64_t>(seconds * 1e6));
}

HttpLimits WithinFileLimit(HttpLimits limits) {
    rlimit files{};
    if (getrlimit(RLIMIT_NOFILE, &files) != 0) return limits;
    const rlim_t spare = files.rlim_cur - std::min(files.rlim_cur / 2, FILES_FOR_OTHER_USES);
    limits.connections = static_cast<int>(std::min(static_cast<rlim_t>(limits.connections), spare));
    return limits;
}

/// An address of IPv4 has another form where both kinds are listened to.
asio::ip::address Plain(const asio::ip::address& address) {
    if (!address.is_v6() || !address.to_v6().is_v4_mapped()) return address;
    return asio::ip::make_address_v4(asio::ip::v4_mapped, address.to_v6());
}

/// Who has one address of IPv6 has all that share its first half, so these count as one.
std::string MachineOf(const std::string& address) {
    beast::error_code isNone;
    const asio::ip::address whole = Plain(asio::ip::make_address(address, isNone));
    if (isNone) return address;
    if (whole.is_v4()) return whole.to_string();
    auto bytes = whole.to_v6().to_bytes();
    std::fill(bytes.begin() + bytes.size() / 2, bytes.end(), 0);
    return asio::ip::address_v6(bytes).to_string();
}

HttpAnswer Guarded(const std::string& path, const std::function<HttpAnswer()>& answer) try {
    return answer();
} catch (const std::exception& error) {
    engine::Log::Error("{} failed: {}", path, error.what());
    return {.code = 500, .type = "text/plain", .body = "Internal error"};
}

std::string Text(const tcp::endpoint& end) {
    return fmt::format("{} {}", Plain(end.address()).to_string(), end.port());
}

/// As `engine::Transfer::Route` gives it to the other side.
std::string RouteOf(const tcp::socket& socket) {
    beast::error_code error;
    const tcp::endpoint asker = socket.remote_endpoint(error), own = socket.local_endpoint(error);
    return Text(asker) + " " + Text(own);
}

/// What all connections of a server share.
struct Site {
    HttpServer::Handler handler;
    HttpLimits limits;
    int connections = 0;
    std::map<asio::ip::address, int> connectionsOf{};
    Throttle refusals{1, 60}; ///< log lines for each address

    bool HasRoomFor(const asio::ip::address& peer) {
        const auto known = connectionsOf.find(peer);
        const bool isAddressFull = known != connectionsOf.end() && known->second >= limits.connectionsPerAddress;
        if (connections < limits.connections && !isAddressFull) return true;
        if (refusals.Allows(peer.to_string(), UnixSecond(std::time(nullptr)))) {
            engine::Log::Warning("A connection of {} is refused: {}", peer.to_string(),
                                 isAddressFull ? "it has all that --per-address allows" : "the server is full");
        }
        return false;
    }
};

/// What connections have to do, and wait for.
struct Queues {
    using ByAddress = engine::Turns<std::string, std::function<void()>>;

    ByAddress answers; ///< on the server's thread
    ByAddress slowWork;
    asio::thread_pool slowThreads{THREADS_FOR_SLOW_WORK};
};

/// One connection: reads a request, answers it, reads the next.
class Connection : public std::enable_shared_from_this<Connection> {
public:
    Connection(tcp::socket socket, asio::ip::address peer, Site& site, Queues& queues)
        : stream(std::move(socket)),
          delay(stream.get_executor()),
          route(RouteOf(stream.socket())),
          peer(std::move(peer)),
          site(site),
          queues(queues) {
        ++site.connections;
        ++site.connectionsOf[this->peer];
    }
    ~Connection() {
        --site.connections;
        if (--site.connectionsOf[peer] == 0) site.connectionsOf.erase(peer);
    }

    void Read() {
        parser.emplace();
        parser->body_limit(UINT64_MAX); // until the path is known
        stream.expires_after(Duration(site.limits.secondsForHeader));
        http::async_read_header(stream, buffer, *parser,
                                [self = shared_from_this()](beast::error_code error, std::size_t) {
                                    if (!error) self->ReadBody();
                                });
    }

private:
    std::string_view Target() const { return {parser->get().target().data(), parser->get().target().size()}; }
    std::string Path() const { return std::string(Target().substr(0, Target().find_first_of("?#"))); }

    /// Only the last entry is the proxy's own word.
    std::string Asker() const {
        std::string forwarded;
        for (auto [field, end] = parser->get().equal_range("X-Forwarded-For"); field != end; ++field)
            forwarded = std::string(field->value());
        if (!peer.is_loopback() || forwarded.empty()) return peer.to_string();
        return MachineOf(forwarded.substr(forwarded.find_last_of(", ") + 1));
    }

    void ReadBody() {
        // Above all no HEAD: the body of its answer would be taken for the next one.
        const http::verb method = parser->get().method();
        if (method != http::verb::get && method != http::verb::post) return Refuse(405, "");
        const std::size_t longest = site.limits.longestBody(Path());
        if (parser->content_length().value_or(0) > longest) return Refuse(413, TOO_LONG);
        parser->body_limit(longest);
        if (!parser->is_done() && parser->content_length().value_or(longest) > PIECE) buffer.reserve(PIECE);
        stream.expires_after(LONGEST_TRANSFER);
        http::async_read(stream, buffer, *parser, [self = shared_from_this()](beast::error_code error, std::size_t) {
            if (error == http::error::body_limit) self->Refuse(413, TOO_LONG);
            if (!error) self->queues.answers.Add(self->Asker(), [self] { self->Answer(); });
        });
    }

    /// Unread, so the connection can't go on.
    void Refuse(int code, const char* why) {
        parser->get().keep_alive(false);
        Send({.code = code, .type = "text/plain", .body = why});
    }

    void Answer() {
        auto& request = parser->get();
        const std::string_view target = Target();
        const HttpQuery query{
            .isPost = request.method() == http::verb::post,
            .path = Path(),
            .body = std::move(request.body()),
            .signature = std::string(request[engine::SIGNATURE_HEADER]),
            .parameters = std::string(target.substr(std::min(target.find('?'), target.size() - 1) + 1)),
            .address = Asker(),
            .route = route,
        };
        Send(Guarded(query.path, [&] { return site.handler(query); }));
    }

    /// The connection is handed there and back, so that it never ends on the other thread.
    void SendLater(std::function<HttpAnswer()> work) {
        queues.slowWork.Add(Asker(), [self = shared_from_this(), home = stream.get_executor(), path = Path(),
                                      work = std::move(work)]() mutable {
            asio::post(home, [self = std::move(self), answer = Guarded(path, work)]() mutable {
                self->Send(std::move(answer));
            });
        });
        asio::post(queues.slowThreads, [&queues = queues] { (*queues.slowWork.Next())(); });
    }

    void Send(HttpAnswer answer) {
        if (answer.later) return SendLater(std::move(answer.later));
        if (answer.isSilent) return WaitForEnd();
        reply.version(parser->get().version());
        // A page's connection ends with it: browsers keep up to six for minutes, and an address has few.
        reply.keep_alive(parser->get().keep_alive() && !Target().starts_with("/public/"));
        reply.result(static_cast<unsigned>(answer.code));
        reply.set(http::field::content_type, answer.type);
        for (const auto& [name, value] : answer.headers) reply.set(name, value);
        reply.body() = std::move(answer.body);
        reply.prepare_payload();
        if (answer.delay <= 0) return Write();
        delay.expires_after(Duration(answer.delay));
        delay.async_wait([self = shared_from_this()](beast::error_code error) {
            if (!error) self->Write();
        });
    }

    void Write() {
        stream.expires_after(LONGEST_TRANSFER);
        http::async_write(stream, reply, [self = shared_from_this()](beast::error_code error, std::size_t) {
            if (error) return;
            if (self->reply.keep_alive()) return self->AwaitNext();
            self->stream.socket().shutdown(tcp::socket::shutdown_send, error);
            self->stream.expires_after(Duration(self->site.limits.secondsForHeader));
            self->DropTheRest();
        });
    }

    void AwaitNext() {
        reply = {};
        if (buffer.size() > 0) return Read();
        stream.expires_after(LONGEST_REST);
        stream.async_read_some(buffer.prepare(1024),
                               [self = shared_from_this()](beast::error_code error, std::size_t size) {
                                   self->buffer.commit(size);
                                   if (!error) self->Read();
                               });
    }

    /// Closing on unread bytes would reset the connection before the other side has read the answer.
    void DropTheRest() {
        buffer.clear();
        stream.async_read_some(buffer.prepare(PIECE),
                               [self = shared_from_this()](beast::error_code error, std::size_t) {
                                   if (!error) self->DropTheRest();
                               });
    }

    /// Holds the connection until the other side gives up.
    void WaitForEnd() {
        stream.expires_never();
        buffer.clear();
        stream.async_read_some(buffer.prepare(1), [self = shared_from_this()](beast::error_code, std::size_t) {});
    }

    beast::tcp_stream stream;
    asio::steady_timer delay;
    std::string route;
    asio::ip::address peer;
    Site& site;
    Queues& queues;
    beast::flat_buffer buffer{MOST_UNREAD};
    std::optional<http::request_parser<http::string_body>> parser;
    http::response<http::string_body> reply;
};

} // namespace

struct HttpServer::Worker {
    Worker(const std::string& address, int port, Handler handler, HttpLimits limits)
        : site{std::move(handler), WithinFileLimit(limits)},
          acceptor(context,
                   asio::ip::tcp::resolver(context).resolve(address, std::to_string(port)).begin()->endpoint()) {
        Accept();
        thread = std::thread([this] { Run(); });
    }

    /// Before each answer what has arrived is read, so that it takes part in the turns. Not all of it: who sends faster
    /// than it is read would never let anybody be answered.
    void Run() {
        constexpr int MOST_READS = 1024;
        while (!context.stopped()) {
            for (int reads = 0; reads < MOST_READS && context.poll_one() > 0; ++reads) {
            }
            if (const auto answer = queues.answers.Next()) {
                (*answer)();
            } else {
                context.run_one();
            }
        }
    }

    void Accept() {
        acceptor.async_accept([this](beast::error_code error, tcp::socket socket) {
            if (error == asio::error::operation_aborted) return;
            if (error) { // out of files, and the next attempt would fail at once
                pause.expires_after(PAUSE_AFTER_FAILED_ACCEPT);
                return pause.async_wait([this](beast::error_code) { Accept(); });
            }
            const asio::ip::address peer = Plain(socket.remote_endpoint(error).address());
            if (!error && site.HasRoomFor(peer)) {
                socket.set_option(tcp::no_delay(true), error);
                std::make_shared<Connection>(std::move(socket), peer, site, queues)->Read();
            }
            Accept();
        });
    }

    Site site; ///< outlives the connections, which end with the queues and the context
    asio::io_context context{1};
    Queues queues;
    asio::steady_timer pause{context};
    tcp::acceptor acceptor;
    std::thread thread;
};

HttpServer::HttpServer(const std::string& address, int port, Handler handler, HttpLimits limits) try
    : worker(std::make_unique<Worker>(address, port, std::move(handler), limits)) {
} catch (const boost::system::system_error& error) {
    throw std::runtime_error(fmt::format("can't listen on {}:{}: {}", address, port, error.code().message()));
}

HttpServer::~HttpServer() {
    worker->context.stop();
    worker->thread.join();
    worker->queues.slowThreads.stop();
    worker->queues.slowThreads.join();
}

int HttpServer::Port() const { return worker->acceptor.local_endpoint().port(); }

} // namespace server
