#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

/// What a server says before the body of its answer. Names are found without regard to case; the status line stands
/// under "STATUS".
class HttpHeaders {
public:
    static constexpr std::size_t MAX_FIELDS = 200; ///< further names are left out

    /// Takes a line as it arrives. A new status line begins anew, so after redirects the last answer stays.
    void AddLine(std::string_view line);

    /// None when there is no such header; values of a header that came twice are joined by ", ".
    const std::string* Find(std::string_view name) const;
    int Code() const { return code; } ///< 0 without a readable status line
    /// "404 Not Found": the status line without its version.
    std::string CodeAndReason() const;

private:
    std::string status;
    int code = 0;
    bool hasEnded = true; ///< the next line may be a status line
    std::vector<std::pair<std::string, std::string>> fields;
};

} // namespace engine
