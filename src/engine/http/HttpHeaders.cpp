/*
 * Builds up the answer's status and fields from single lines. An empty line ends a header block,
 * and only after it (or at the very start) is a status line accepted, which throws the previous
 * answer's fields away.
 */
#include "engine/http/HttpHeaders.h"

#include <charconv>

#include "engine/text/Compare.h"
#include "engine/text/Trim.h"

namespace engine {

namespace {

int CodeOf(std::string_view status) {
    // Without a blank, begin falls on the end of the text, nothing can be parsed and the code is
    // 0.
    const std::size_t begin = std::min(status.find(' '), status.size() - 1) + 1;
    int code = 0;
    const auto [end, error] = std::from_chars(status.data() + begin, status.data() + status.size(), code);
    // The number must end at a blank or with the line: "404 Not Found" gives 404, "40x" gives 0.
    const bool isWhole = end == status.data() + status.size() || *end == ' ';
    return error == std::errc() && isWhole && code > 0 ? code : 0;
}

} // namespace

void HttpHeaders::AddLine(std::string_view line) {
    line = Trimmed(line);
    if (hasEnded && line.starts_with("HTTP/")) {
        status = line;
        code = CodeOf(line);
        fields.clear();
        hasEnded = false;
        return;
    }
    hasEnded = hasEnded || line.empty();
    const std::size_t colon = line.find(':');
    if (colon == line.npos || colon == 0) return;
    const std::string_view name = line.substr(0, colon), value = Trimmed(line.substr(colon + 1));
    for (auto& [known, joined] : fields) {
        if (EqualsIgnoreCase(known, name)) {
            joined.append(", ").append(value);
            return;
        }
    }
    // Reached only by new names; known ones are still joined above when the list is full.
    if (fields.size() < MAX_FIELDS) fields.emplace_back(name, value);
}

const std::string* HttpHeaders::Find(std::string_view name) const {
    if (EqualsIgnoreCase(name, "STATUS")) return status.empty() ? nullptr : &status;
    for (const auto& [known, value] : fields) {
        if (EqualsIgnoreCase(known, name)) return &value;
    }
    return nullptr;
}

std::string HttpHeaders::CodeAndReason() const {
    const std::size_t blank = status.find(' ');
    return blank == status.npos ? std::to_string(code) : status.substr(blank + 1);
}

} // namespace engine
