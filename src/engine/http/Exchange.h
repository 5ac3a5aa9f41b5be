#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Wait.h"
#include "engine/http/HttpHeaders.h"
#include "engine/http/WebRequest.h"
#include "engine/storage/BundleFile.h"
#include "engine/storage/FileWriter.h"

namespace engine {

class Exchange;

/// Carries requests to servers and fills the answers in, while `Update` runs.
class Transport {
public:
    virtual ~Transport() = default;
    virtual void Start(const std::shared_ptr<Exchange>& exchange) = 0;
    virtual void Stop(Exchange& exchange) = 0; ///< forgets it without ending it
    virtual void Update() = 0;
};

/// One request with its answer: filled by the transport, read by the game through `Transfer`.
class Exchange : public Completion {
public:
    static constexpr std::size_t MAX_HEADERS = 64 << 10; ///< bytes

    explicit Exchange(WebRequest request) : request(std::move(request)) {}

    // The transport's calls, in this order. False: the answer can't be taken, `End` tells why.
    bool OnHeaderLine(std::string_view line);
    bool OnBody(std::string_view part);
    /// With the text of a transport failure, empty when a whole answer came.
    void End(std::string transportError = {});

    void Abort();

    const WebRequest request;
    std::size_t longestReply = 16 << 20; ///< bytes in memory
    std::optional<FileWriter> file;      ///< takes the body of a successful answer
    bool isBundle = false;
    Transport* transport = nullptr; ///< while it runs

    std::optional<HttpHeaders> headers;
    std::string route; ///< see `Transfer::Route`
    std::string body;
    std::uint64_t receivedBytes = 0;
    std::string error;
    std::optional<BundleFile> bundle;
    double startedAt = 0;      ///< real time
    bool isUnwritable = false; ///< the file has refused the body

private:
    bool Refuse(const char* why);
    bool RefuseFile();
    bool IsSuccess() const { return headers && headers->Code() / 100 == 2; }

    std::size_t headerBytes = 0;
    std::string refusal;
};

} // namespace engine
