/*
 * Builds an exchange for each kind of request and passes it to one transport: the network if the
 * App has it, the script otherwise. All the public calls end in `Start`, which returns a handle at
 * once; the answers arrive later, when `OnDeliver` updates the transports. Whatever an exchange
 * needs to receive its answer has to be set before `Start`.
 */
#include "engine/http/Web.h"

#include "engine/core/App.h"
#include "engine/core/Time.h"
#include "engine/http/CurlTransport.h"
#include "engine/storage/Files.h"

namespace engine {

namespace {

/// A line break in a header would begin another one.
bool IsSafe(std::string_view text) {
    return std::ranges::none_of(text, [](char c) { return c == '\r' || c == '\n' || c == '\0'; });
}

std::shared_ptr<Exchange> NewPost(const std::string& url, std::string body, const Web::Headers& headers,
                                  const char* contentType) {
    WebRequest request{HttpMethod::Post, url, {{"Content-Type", contentType}}, std::move(body)};
    for (const auto& [name, value] : headers) {
        if (IsSafe(name) && IsSafe(value)) {
            // Assigned by name, so a caller's "Content-Type" replaces the default one.
            request.headers[name] = value;
        } else {
            Log::Error("A request header with a line break was left out");
        }
    }
    return std::make_shared<Exchange>(std::move(request));
}

std::shared_ptr<Exchange> NewGet(const std::string& url) {
    return std::make_shared<Exchange>(WebRequest{HttpMethod::Get, url, {}, {}});
}

} // namespace

Web::Web() {
    if (App::Current().options.hasNetwork) network = std::make_unique<CurlTransport>();
}
Web::~Web() = default;

ScriptedTransport& Web::Script() { return App::Current().Use<Web>().script; }

void Web::OnDeliver() {
    script.Update();
    if (network) network->Update();
}

Transfer Web::Start(std::shared_ptr<Exchange> exchange) {
    Web& web = App::Current().Use<Web>();
    exchange->transport = web.network ? web.network.get() : &web.script;
    // Set before the transport takes over, because `Transfer::IsOverOrSilent` measures the silence
    // from here.
    exchange->startedAt = Time::RealNow();
    exchange->transport->Start(exchange);
    return Transfer(std::move(exchange));
}

Transfer Web::Post(const std::string& url, const Form& form, const Headers& headers) {
    return Start(NewPost(url, form.Body(), headers, "application/x-www-form-urlencoded"));
}

Transfer Web::PostBytes(const std::string& url, std::string bytes, const Headers& headers) {
    return Start(NewPost(url, std::move(bytes), headers, "application/octet-stream"));
}

Transfer Web::Get(const std::string& url) { return Start(NewGet(url)); }

Transfer Web::GetFile(const std::string& url, std::string_view name) {
    std::shared_ptr<Exchange> exchange = NewGet(url);
    // The writer is created before the request is sent, so the body has a place to go from its
    // first byte.
    exchange->file.emplace(Files::Data().Create(name));
    return Start(std::move(exchange));
}

Transfer Web::GetBundle(const std::string& url) {
    std::shared_ptr<Exchange> exchange = NewGet(url);
    exchange->isBundle = true;
    // Raises the limit for replies in memory to what a folder may read.
    exchange->longestReply = Folder::MAX_READ;
    return Start(std::move(exchange));
}

} // namespace engine
