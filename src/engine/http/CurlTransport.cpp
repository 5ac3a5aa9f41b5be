#include "engine/http/CurlTransport.h"

#include <curl/curl.h>

#include <array>

namespace engine {

/// One request on its way: its handle and all that the library reads meanwhile.
struct CurlTransport::Line {
    Line() : handle(curl_easy_init()) {}
    Line(const Line&) = delete;
    Line& operator=(const Line&) = delete;
    ~Line() {
        curl_easy_cleanup(handle);
        curl_slist_free_all(headers);
    }

    void Prepare(std::shared_ptr<Exchange> next, long longestSilence);
    void AddHeader(const std::string& line) { headers = curl_slist_append(headers, line.c_str()); }
    std::string Failure(CURLcode result) const;
    std::string Route() const;
    void Clear() {
        exchange = nullptr;
        curl_slist_free_all(std::exchange(headers, nullptr));
    }

    CURL* handle;
    curl_slist* headers = nullptr;
    std::shared_ptr<Exchange> exchange;
    bool isSent = false;
    std::array<char, CURL_ERROR_SIZE> errorText{};
};

namespace {

constexpr long CONNECT_SECONDS = 15;
constexpr long CONNECTIONS_TO_A_HOST = 6;
constexpr long MAX_REDIRECTS = 5;
/// Over TLS libcurl 7 takes a resting connection for open that the server has closed, and a post into it fails. Apache
/// closes after five seconds. Only whole ones count here: a connection is used again for almost four.
constexpr long LONGEST_REST_OVER_TLS = 3;

std::size_t OnHeaderLine(char* bytes, std::size_t, std::size_t length, void* exchange) {
    return static_cast<Exchange*>(exchange)->OnHeaderLine({bytes, length}) ? length : 0;
}

std::size_t OnBody(char* bytes, std::size_t, std::size_t length, void* exchange) {
    return static_cast<Exchange*>(exchange)->OnBody({bytes, length}) ? length : CURL_WRITEFUNC_ERROR;
}

} // namespace

void CurlTransport::Line::Prepare(std::shared_ptr<Exchange> next, long longestSilence) {
    exchange = std::move(next);
    isSent = false;
    errorText[0] = '\0';
    const WebRequest& request = exchange->request;
    const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(handle, option, value); };

    curl_easy_reset(handle);
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_URL, request.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_HTTP_VERSION, CURL_HTTP_VERSION_1_1); // later versions send no reason in the status line
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L); // else who ends a request waits for name servers that are silent
    set(CURLOPT_CONNECTTIMEOUT, CONNECT_SECONDS);
    if (request.url.starts_with("https:")) set(CURLOPT_MAXAGE_CONN, LONGEST_REST_OVER_TLS);
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, longestSilence);
    set(CURLOPT_ERRORBUFFER, errorText.data());
    set(CURLOPT_HEADERFUNCTION, &OnHeaderLine);
    set(CURLOPT_HEADERDATA, exchange.get());
    set(CURLOPT_WRITEFUNCTION, &OnBody);
    set(CURLOPT_WRITEDATA, exchange.get());

    if (request.method == HttpMethod::Post) {
        // The library sends a request again when a kept connection breaks: never a post, it may have been carried out.
        const curl_prereq_callback onlyOnce = [](void* self, char*, char*, int, int) {
            return std::exchange(static_cast<Line*>(self)->isSent, true) ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
        };
        set(CURLOPT_PREREQFUNCTION, onlyOnce);
        set(CURLOPT_PREREQDATA, this);
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        set(CURLOPT_POSTFIELDS, request.body.c_str());
        AddHeader("Expect:");
    } else {
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, MAX_REDIRECTS);
    }
    for (const auto& [name, value] : request.headers) {
        AddHeader(value.empty() ? name + ";" : fmt::format("{}: {}", name, value));
    }
    set(CURLOPT_HTTPHEADER, headers);
}

std::string CurlTransport::Line::Failure(CURLcode result) const {
    if (result == CURLE_OK) return {};
    return errorText[0] != '\0' ? errorText.data() : curl_easy_strerror(result);
}

std::string CurlTransport::Line::Route() const {
    const char *own = nullptr, *server = nullptr;
    long ownPort = 0, serverPort = 0;
    curl_easy_getinfo(handle, CURLINFO_LOCAL_IP, &own);
    curl_easy_getinfo(handle, CURLINFO_LOCAL_PORT, &ownPort);
    curl_easy_getinfo(handle, CURLINFO_PRIMARY_IP, &server);
    curl_easy_getinfo(handle, CURLINFO_PRIMARY_PORT, &serverPort);
    return own && server ? fmt::format("{} {} {} {}", own, ownPort, server, serverPort) : "";
}

CurlTransport::CurlTransport() {
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT); // once in a process
    multi = ready == CURLE_OK ? curl_multi_init() : nullptr;
    curl_multi_setopt(multi, CURLMOPT_MAX_HOST_CONNECTIONS, CONNECTIONS_TO_A_HOST);
}

CurlTransport::~CurlTransport() {
    while (!lines.empty()) {
        const std::shared_ptr<Exchange> exchange = lines.back()->exchange;
        exchange->Abort();
    }
    idleLines.clear();
    curl_multi_cleanup(multi);
}

void CurlTransport::Start(const std::shared_ptr<Exchange>& exchange) {
    std::unique_ptr<Line> line;
    if (idleLines.empty()) {
        line = std::make_unique<Line>();
    } else {
        line = std::move(idleLines.back());
        idleLines.pop_back();
    }
    line->Prepare(exchange, longestSilence);
    // Keeps all certificates in memory: reading them takes two frames. After a refusal the player may trust others.
    if (!hasRefusedServer) curl_easy_setopt(line->handle, CURLOPT_CAPATH, nullptr);
    curl_multi_add_handle(multi, line->handle);
    lines.push_back(std::move(line));
}

/// Takes a line out of the running ones.
std::unique_ptr<CurlTransport::Line> CurlTransport::Release(void* handle) {
    curl_multi_remove_handle(multi, handle);
    const auto place = std::ranges::find(lines, handle, [](const auto& line) { return line->handle; });
    std::unique_ptr<Line> line = std::move(*place);
    lines.erase(place);
    return line;
}

void CurlTransport::Stop(Exchange& exchange) {
    const auto place = std::ranges::find(lines, &exchange, [](const auto& line) { return line->exchange.get(); });
    if (place != lines.end()) Release((*place)->handle);
}

void CurlTransport::Update() {
    if (lines.empty()) return;
    int count = 0;
    curl_multi_perform(multi, &count);
    while (const CURLMsg* message = curl_multi_info_read(multi, &count)) {
        const CURLcode result = message->data.result; // gone with the handle's removal
        if (result == CURLE_PEER_FAILED_VERIFICATION) hasRefusedServer = true;
        std::unique_ptr<Line> line = Release(message->easy_handle);
        line->exchange->route = line->Route();
        line->exchange->End(line->Failure(result));
        line->Clear();
        idleLines.push_back(std::move(line));
    }
}

} // namespace engine
