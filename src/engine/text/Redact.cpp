#include "engine/text/Redact.h"

#include <boost/json/parse.hpp>

#include "engine/text/Encoding.h"

namespace engine {

namespace {

constexpr std::string_view BLANKED = "***";

/// The ends of secret names, in small letters and without '_' and '-'.
constexpr std::string_view SECRETS[] = {
    "token",   "password", "secret", "signature",  "sig",    "auth",       "signedrequest", "receipt",
    "authkey", "sdkkey",   "apikey", "sessionkey", "appkey", "privatekey", "transactionid",
};

/// Whether a secret stands in the text as `name=value` or `"name": value`, in a nested JSON text too.
bool HasSecret(std::string_view text) {
    std::string plain;
    for (const char c : text) {
        if (c >= 'A' && c <= 'Z') {
            plain += static_cast<char>(c + ('a' - 'A'));
        } else if (std::string_view("_-\"\\ ").find(c) == std::string_view::npos) {
            plain += c;
        }
    }
    return std::ranges::any_of(SECRETS, [&](std::string_view name) {
        for (std::size_t at = plain.find(name); at != std::string::npos; at = plain.find(name, at + 1)) {
            const std::size_t end = at + name.size();
            if (end < plain.size() && (plain[end] == '=' || plain[end] == ':')) return true;
        }
        return false;
    });
}

bool IsSecret(std::string_view name) { return HasSecret(std::string(name) + "="); }

/// The position after the string that begins at `begin`.
std::size_t StringEnd(std::string_view json, std::size_t begin) {
    std::size_t i = begin + 1;
    while (i < json.size() && json[i] != '"') i += json[i] == '\\' ? 2 : 1;
    return std::min(i + 1, json.size());
}

/// The position of the ',' or bracket that follows the value at `i`.
std::size_t ValueEnd(std::string_view json, std::size_t i) {
    int depth = 0;
    while (i < json.size()) {
        const char c = json[i];
        const bool closes = c == '}' || c == ']';
        if (depth == 0 && (closes || c == ',')) break;
        if (closes) --depth;
        if (c == '{' || c == '[') ++depth;
        i = c == '"' ? StringEnd(json, i) : i + 1;
    }
    return i;
}

bool IsJson(std::string_view text) {
    boost::json::parse_options options;
    options.max_depth = 64;
    boost::system::error_code error;
    const boost::json::value value = boost::json::parse(text, error, {}, options);
    return !error && value.is_structured();
}

/// Works on the text itself, so that all that is no secret is logged as it came.
std::string RedactJson(std::string_view json) {
    std::string result;
    std::size_t i = 0;
    while (i < json.size()) {
        if (json[i] != '"') {
            result += json[i++];
            continue;
        }
        const std::size_t end = StringEnd(json, i);
        const std::string_view text = json.substr(i, end - i);
        const std::size_t next = json.find_first_not_of(" \t\r\n", end);
        const bool isName = json[next] == ':';
        if (isName && IsSecret(text)) {
            result.append(text).append(":\"").append(BLANKED).append("\"");
            i = ValueEnd(json, next + 1);
        } else {
            result += !isName && HasSecret(text) ? fmt::format("\"{}\"", BLANKED) : std::string(text);
            i = end;
        }
    }
    return result;
}

/// Forms and addresses hold no blanks, quotes or brackets. A '=' at the end or doubled is that of a Base64 text.
bool IsForm(std::string_view text) {
    const bool isPlain = std::ranges::all_of(text, [](char c) { return c > ' ' && c < 127; }) &&
                         text.find_first_of("\"<>{}\\") == std::string_view::npos;
    const std::size_t value = text.find('=') + 1;
    const bool hasPairs = value > 0 && value < text.size() && text[value] != '=';
    return isPlain && (hasPairs || text.starts_with("http://") || text.starts_with("https://"));
}

std::string RedactForm(std::string_view form) {
    std::string result;
    while (!form.empty()) {
        const std::size_t end = std::min(form.find_first_of("?&#"), form.size());
        const std::string_view pair = form.substr(0, end);
        const std::size_t equals = pair.find('=');
        if (equals != std::string_view::npos &&
            (IsSecret(UrlDecode(pair.substr(0, equals))) || HasSecret(UrlDecode(pair.substr(equals + 1))))) {
            result.append(pair.substr(0, equals + 1)).append(BLANKED);
        } else {
            result += pair;
        }
        result += form.substr(end, 1);
        form.remove_prefix(std::min(end + 1, form.size()));
    }
    return result;
}

} // namespace

std::string Redact(std::string_view text) {
    if (text.empty()) return {};
    if (IsJson(text)) return RedactJson(text);
    if (IsForm(text)) return RedactForm(text);
    return fmt::format("({} bytes)", text.size());
}

} // namespace engine
