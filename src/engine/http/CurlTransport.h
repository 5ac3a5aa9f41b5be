#pragma once
#include <memory>
#include <vector>

#include "engine/http/Exchange.h"

namespace engine {

/// Real connections, kept open between requests.
class CurlTransport : public Transport {
public:
    CurlTransport();
    CurlTransport(const CurlTransport&) = delete;
    CurlTransport& operator=(const CurlTransport&) = delete;
    ~CurlTransport() override;

    void Start(const std::shared_ptr<Exchange>& exchange) override;
    void Stop(Exchange& exchange) override;
    void Update() override;

    long longestSilence = 60; ///< seconds without a byte in either direction

private:
    struct Line;

    std::unique_ptr<Line> Release(void* handle);

    void* multi;
    bool hasRefusedServer = false; ///< for its certificate: from then on they are read for each connection
    std::vector<std::unique_ptr<Line>> lines;
    std::vector<std::unique_ptr<Line>> idleLines; ///< making one anew takes longer than a request on loopback
};

} // namespace engine
