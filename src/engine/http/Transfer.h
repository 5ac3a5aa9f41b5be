#pragma once
#include "engine/http/Exchange.h"

namespace engine {

/// A request on its way and its answer. Can be waited for; goes on when nobody holds it. The answer changes in step 1
/// of a frame only.
class Transfer {
public:
    Transfer() = default; ///< none
    explicit Transfer(std::shared_ptr<Exchange> exchange) : exchange(std::move(exchange)) {}

    explicit operator bool() const { return exchange != nullptr; }
    Completion* State() const { return exchange.get(); }

    /// Ends it with the error "aborted"; does nothing when it is done.
    void Abort() const;

    bool Done() const { return !exchange || exchange->IsDone(); }
    /// Done, or given up now: a server that has sent nothing for ten seconds is not waited for.
    bool IsOverOrSilent() const;
    std::uint64_t ReceivedBytes() const { return Get().receivedBytes; }
    float Progress() const; ///< 0 to 1; stays 0 until the end when the server does not tell the length

    int Code() const; ///< -1 when no answer came
    /// A failure of the transport; an answer of the server is none, whatever its code.
    bool IsNetworkError() const { return !Get().error.empty(); }
    /// This device could not store the answer, as on a full disk.
    bool IsUnwritable() const { return Get().isUnwritable; }
    /// The transport's failure, or "404 Not Found" for codes from 400; empty on success.
    std::string Error() const;

    /// The body, also after an error code. Empty when it went into a file.
    const std::string& Bytes() const { return Get().body; }
    const std::string& Text() const { return Bytes(); }
    /// None when no header arrived.
    const HttpHeaders* Headers() const { return Get().headers ? &*Get().headers : nullptr; }
    /// The connection, by the address and port of both its ends as this one sees them. The server sees the same, unless
    /// something stands in between. Empty when no answer came.
    const std::string& Route() const { return Get().route; }
    /// Of `Web::GetBundle`; none unless the reply is a whole bundle.
    const BundleFile* Bundle() const { return Get().bundle ? &*Get().bundle : nullptr; }

private:
    const Exchange& Get() const;

    std::shared_ptr<Exchange> exchange;
};

} // namespace engine
