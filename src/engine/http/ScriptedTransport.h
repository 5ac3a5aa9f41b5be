#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/http/Exchange.h"

namespace engine {

struct ScriptedAnswer {
    enum class Fault {
        None,
        Never,     ///< says nothing until the transport gives up
        Cut,       ///< half of the body, then the connection ends
        NoHeaders, ///< the body alone
        Refused,   ///< no connection
        Forged,    ///< a wrong signature
    };

    std::string body{};
    int code = 200;
    Fault fault = Fault::None;
    double delay = 0; ///< seconds, on the App's real clock
    OrderedMap<std::string, std::string> headers{};
};

/// Answers requests by a script, for tests and for an App without network, where no address has an answer at first.
class ScriptedTransport : public Transport {
public:
    using Answerer = std::function<ScriptedAnswer(const WebRequest& request)>;

    static constexpr double LONGEST_SILENCE = 60; ///< seconds

    ~ScriptedTransport() override;

    /// All requests to a path, whatever the server, get this answer from now on.
    void Answer(const std::string& path, ScriptedAnswer answer);
    void Answer(const std::string& path, Answerer answerer);

    Answerer otherwise;               ///< for every path that has no answer of its own
    std::string signingKey;           ///< replies are signed when it is set
    std::vector<WebRequest> requests; ///< all that were sent, with their exact bytes

    void Start(const std::shared_ptr<Exchange>& exchange) override;
    void Stop(Exchange& exchange) override;
    void Update() override;

private:
    struct Pending {
        std::shared_ptr<Exchange> exchange;
        ScriptedAnswer answer;
        double due;
    };

    void Deliver(Exchange& exchange, const ScriptedAnswer& answer) const;

    OrderedMap<std::string, Answerer> routes;
    std::vector<Pending> pending;
};

} // namespace engine
