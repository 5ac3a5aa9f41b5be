/*
 * Fills a template by walking through it once: text up to a mark is copied, a plain mark is
 * replaced by its escaped value, and a section is cut out and filled by a recursive call for each
 * repeat. The calls share one output string, which only grows, and one stack of scopes, where each
 * section's value is pushed before its call and popped after it. Names are looked up from the top
 * of that stack downwards.
 */
#include "server/web/Html.h"

#include <stdexcept>
#include <vector>

#include "engine/text/Utf8.h"

namespace server {

using engine::Value;

namespace {

void AppendEscaped(std::string& html, std::string_view text) {
    for (const engine::Character character : engine::Characters(text)) {
        // `<` becomes `&#60;`. The replacement character is written as a number too, so that its
        // source bytes are not copied into the page.
        if (character.code == 0xFFFD ||
            std::u32string_view(U"<>&\"'").find(character.code) != std::u32string_view::npos) {
            html += fmt::format("&#{};", static_cast<int>(character.code));
        } else {
            html += character.bytes;
        }
    }
}

/// What stands before `end`; `page` goes on behind it.
std::string_view TakeUntil(std::string_view& page, std::string_view end) {
    const std::size_t place = page.find(end);
    if (place == page.npos) throw std::runtime_error(fmt::format("A page lacks \"{}\"", end));
    const std::string_view taken = page.substr(0, place);
    page.remove_prefix(place + end.size());
    return taken;
}

Value LookUp(const std::vector<Value>& scopes, std::string_view name) {
    for (auto scope = scopes.rbegin(); scope != scopes.rend(); ++scope) {
        // A value of none counts as missing, so an outer scope can still supply the name.
        if (!(*scope)[name].IsNone()) return (*scope)[name];
    }
    return {};
}

// Decides for both kinds of section. An empty list, false and an empty text give no repeats; a
// table, true or a text gives one.
Value::List RepeatsOf(const Value& value) {
    if (value.IsList()) return value.AsList();
    const bool isSet = value.IsTable() || value.AsBool() || !value.AsText().empty();
    return isSet ? Value::List{value} : Value::List();
}

void AppendFilled(std::string& html, std::string_view page, std::vector<Value>& scopes) {
    while (page.find("{{") != page.npos) {
        html += TakeUntil(page, "{{");
        const std::string_view mark = TakeUntil(page, "}}");
        if (!mark.starts_with('#') && !mark.starts_with('^')) {
            const Value value = LookUp(scopes, mark);
            AppendEscaped(html, value.IsNumber() ? std::to_string(value.AsInt64()) : value.AsText());
            continue;
        }
        // The first closing mark of that name ends the section, so a section can't hold another of
        // the same name.
        const std::string_view section = TakeUntil(page, "{{/" + std::string(mark.substr(1)) + "}}");
        const Value::List repeats = RepeatsOf(LookUp(scopes, mark.substr(1)));
        if (mark.starts_with('^')) {
            if (repeats.empty()) AppendFilled(html, section, scopes);
            continue;
        }
        // `repeats` is a copy, so pushing to `scopes` can't invalidate the value being shown.
        for (const Value& scope : repeats) {
            scopes.push_back(scope);
            AppendFilled(html, section, scopes);
            scopes.pop_back();
        }
    }
    html += page;
}

} // namespace

std::string FillHtml(std::string_view page, const Value& values) {
    std::string html;
    std::vector<Value> scopes{values};
    AppendFilled(html, page, scopes);
    return html;
}

} // namespace server
