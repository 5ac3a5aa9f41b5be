// The head of a server's answer: no text can break the reader, and the status line stays in its place.
#include <cstdlib>

#include "engine/http/Exchange.h"
#include "engine/http/Transfer.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    using namespace engine;
    std::string_view text(reinterpret_cast<const char*>(bytes), size);
    auto exchange = std::make_shared<Exchange>(WebRequest());
    while (!text.empty()) {
        const std::size_t length = std::min(text.find('\n'), text.size() - 1) + 1;
        if (!exchange->OnHeaderLine(text.substr(0, length))) break;
        text.remove_prefix(length);
    }
    const Transfer transfer(exchange);
    transfer.Progress();
    if (transfer.Code() >= 400 && transfer.Error().empty()) std::abort();
    if (const HttpHeaders* headers = transfer.Headers()) {
        const std::string* status = headers->Find("status");
        if (status && !status->starts_with("HTTP/")) std::abort();
    }
    return 0;
}
