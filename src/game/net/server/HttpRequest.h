#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Handler.h"
#include "engine/core/Routine.h"
#include "engine/http/Form.h"
#include "engine/http/Transfer.h"
#include "game/net/server/HttpResponse.h"

namespace game {
struct Price;
} // namespace game

namespace game::Http {

/// One signed request, used once: add fields to its form, then start it with `Manager::StartAsyncRequest`.
class Request : public std::enable_shared_from_this<Request> {
public:
    using WWWResultCallback = engine::Callback<const Response&>;

    explicit Request(std::string url) : url(std::move(url)) {}

    /// Of a purchase: what the page shows. The server takes no more.
    void AddShownPrice(const Price& price);
    /// Appends the common fields, signs and sends. To be called once.
    const engine::Transfer& CreateWWW();
    /// Sends, waits and answers. Callbacks may be empty.
    engine::Task<> Call(WWWResultCallback success, WWWResultCallback fail);

    /// Its reply came too late to be of use: the server is told as if it had been lost.
    void CountAsMissed() const;

    const std::string& Url() const { return url; }
    const std::string& Signature() const { return signature; }
    const engine::Transfer& Result() const { return transfer; }
    /// Built once, when the transfer is over.
    const Response& GetResponse();

    engine::Form Form;
    /// Seconds after which `Call` gives up, whatever the server does. For requests whose page waits for the answer; 0
    /// waits for the transfer's own end.
    double longestWait = 0;

private:
    void AddCommonFields();
    void NoteOutcome(const Response& reply) const;

    std::string url;
    int number = 0;
    std::vector<int> toldAsMissed;
    std::string signature;
    double sentAt = 0; ///< real time
    engine::Transfer transfer;
    std::optional<Response> response;
};

} // namespace game::Http
