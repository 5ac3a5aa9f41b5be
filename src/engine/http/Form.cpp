/*
 * Turns fields into a post body and back. Names and values are encoded after the fields are split
 * and decoded after the body is, so separators inside them don't break a pair.
 */
#include "engine/http/Form.h"

#include "engine/text/Encoding.h"

namespace engine {

Form Form::Read(std::string_view body) {
    Form form;
    while (!body.empty()) {
        const std::string_view pair = body.substr(0, body.find('&'));
        // The last pair has no "&" behind it, so the step is capped: "a=1&b" leaves "b", then
        // nothing; "b" gets an empty value.
        body.remove_prefix(std::min(pair.size() + 1, body.size()));
        const std::size_t equals = std::min(pair.find('='), pair.size());
        if (equals == 0) continue; // nameless
        form.Add(UrlDecode(pair.substr(0, equals)), UrlDecode(pair.substr(std::min(equals + 1, pair.size()))));
    }
    return form;
}

const std::string* Form::Find(std::string_view name) const {
    const auto field = std::ranges::find(fields, name, [](const auto& one) { return std::string_view(one.first); });
    return field == fields.end() ? nullptr : &field->second;
}

std::string Form::Body() const {
    std::string body;
    for (const auto& [name, value] : fields) {
        if (!body.empty()) body += '&';
        body.append(UrlEncode(name)).append("=").append(UrlEncode(value));
    }
    return body;
}

} // namespace engine
