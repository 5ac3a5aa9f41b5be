/*
 * Plays the server from a table of answers by path. `Start` records the request and settles the
 * answer at once, but only queues it with the time it falls due; `Update` then hands the due ones
 * to their exchanges, and `Stop` drops an entry silently. Delivery follows the order that an
 * exchange expects: header lines, body, end.
 */
#include "engine/http/ScriptedTransport.h"

#include "engine/core/Time.h"
#include "engine/http/Signature.h"

namespace engine {

// The loop relies on `Abort` taking the exchange out of `pending`. The copied pointer keeps the
// exchange alive while its entry goes.
ScriptedTransport::~ScriptedTransport() {
    while (!pending.empty()) std::shared_ptr(pending.back().exchange)->Abort();
}

void ScriptedTransport::Answer(const std::string& path, ScriptedAnswer answer) {
    Answer(path, [answer = std::move(answer)](const WebRequest&) { return answer; });
}

void ScriptedTransport::Answer(const std::string& path, Answerer answerer) { routes[path] = std::move(answerer); }

void ScriptedTransport::Start(const std::shared_ptr<Exchange>& exchange) {
    requests.push_back(exchange->request);
    const auto route = routes.find(exchange->request.Path());
    ScriptedAnswer answer{.fault = ScriptedAnswer::Fault::Refused};
    // An empty function leaves the refusal in place, so a path without an answer and without
    // `otherwise` can't connect.
    if (const Answerer& answerer = route != routes.end() ? route->second : otherwise)
        answer = answerer(exchange->request);
    if (answer.fault == ScriptedAnswer::Fault::Never) answer.delay = LONGEST_SILENCE;
    const double due = Time::RealNow() + answer.delay;
    pending.push_back({exchange, std::move(answer), due});
}

void ScriptedTransport::Stop(Exchange& exchange) {
    std::erase_if(pending, [&](const Pending& one) { return one.exchange.get() == &exchange; });
}

void ScriptedTransport::Update() {
    const double now = Time::RealNow();
    for (std::size_t i = 0; i < pending.size();) {
        if (pending[i].due > now) {
            ++i;
            continue;
        }
        // Taken out of the list before delivery, so that changes to `pending` meanwhile can't
        // touch the entry in use. The next entry moves to this index, hence no step forward.
        const Pending due = std::move(pending[i]);
        pending.erase(pending.begin() + static_cast<std::ptrdiff_t>(i));
        Deliver(*due.exchange, due.answer);
    }
}

void ScriptedTransport::Deliver(Exchange& exchange, const ScriptedAnswer& answer) const {
    using Fault = ScriptedAnswer::Fault;
    if (answer.fault == Fault::Refused) return exchange.End("Couldn't connect to server");
    if (answer.fault == Fault::Never) return exchange.End("Timeout was reached");

    if (answer.fault != Fault::NoHeaders) {
        exchange.OnHeaderLine(fmt::format("HTTP/1.1 {} {}", answer.code, answer.code == 200 ? "OK" : "Scripted"));
        exchange.OnHeaderLine(fmt::format("Content-Length: {}", answer.body.size()));
        const auto& sent = exchange.request.headers;
        // Only a request that carried a signature gets a signed reply, since the reply's digest
        // includes it.
        if (const auto signature = sent.find(SIGNATURE_HEADER); !signingKey.empty() && signature != sent.end()) {
            const std::string key = answer.fault == Fault::Forged ? "another key" : signingKey;
            exchange.OnHeaderLine(
                fmt::format("{}: {}", SIGNATURE_HEADER, SignReply(key, signature->second, answer.body)));
        }
        for (const auto& [name, value] : answer.headers) exchange.OnHeaderLine(fmt::format("{}: {}", name, value));
    }
    // A cut body of 5 bytes arrives as 2, while Content-Length has already promised 5.
    const std::size_t length = answer.fault == Fault::Cut ? answer.body.size() / 2 : answer.body.size();
    const bool isTaken = exchange.OnBody(std::string_view(answer.body).substr(0, length));
    exchange.End(isTaken && answer.fault == Fault::Cut ? "transfer closed with bytes remaining to read" : "");
}

} // namespace engine
