/*
 * Reads an exchange through a handle that may be empty; an empty one counts as done.
 */
#include "engine/http/Transfer.h"

#include <cstdlib>

#include "engine/core/Time.h"

namespace engine {

const Exchange& Transfer::Get() const {
    // One shared blank exchange stands in for a missing one, so the getters need no null check.
    static const Exchange none{WebRequest()};
    return exchange ? *exchange : none;
}

void Transfer::Abort() const {
    if (exchange) exchange->Abort();
}

bool Transfer::IsOverOrSilent() const {
    constexpr double LONGEST_SILENCE = 10; // seconds
    if (!Done() && ReceivedBytes() == 0 && Time::RealNow() > Get().startedAt + LONGEST_SILENCE) Abort();
    return Done();
}

float Transfer::Progress() const {
    if (Done()) return 1;
    const std::string* length = Headers() ? Headers()->Find("Content-Length") : nullptr;
    const double expected = length ? std::strtod(length->c_str(), nullptr) : 0;
    // 50 of 200 bytes give 0.25; the cap covers servers that send more than they announced.
    return expected > 0 ? static_cast<float>(std::min(1.0, static_cast<double>(ReceivedBytes()) / expected)) : 0;
}

int Transfer::Code() const { return Headers() ? Headers()->Code() : -1; }

std::string Transfer::Error() const {
    if (IsNetworkError()) return Get().error;
    return Code() >= 400 ? Headers()->CodeAndReason() : "";
}

} // namespace engine
