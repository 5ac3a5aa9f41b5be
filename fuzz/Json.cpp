/*
 * Takes one text through two checks: JSON that was read and written must come out the same after
 * another round, and the Content syntax must give the same outcome with and without line records.
 */
#include "engine/value/Json.h"

#include <cstdlib>

using namespace engine;

namespace {

bool SameShape(const Value& value, const JsonLines& lines) {
    // The two trees are walked in step, and a value of size 0 ends the descent only if its record
    // is empty too.
    if (lines.inside.size() != value.Size()) return false;
    for (size_t i = 0; i < value.Size(); ++i)
        if (!SameShape(value.IsTable() ? value.AsTable().entry_at(i).second : value[i], lines.inside[i])) return false;
    return true;
}

} // namespace

/// The input is a text from a server or a content file.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    std::string_view text(reinterpret_cast<const char*>(bytes), size);
    Json json = ReadJson(text);
    if (json.Ok()) {
        // The input itself is no yardstick, as its spacing may differ from what is written.
        std::string written = WriteJson(json.value);
        if (WriteJson(ReadJson(written).value) != written) std::abort();
    }

    JsonLines lines;
    Json content = ReadJson(text, JsonSyntax::Content, lines);
    Json whole = ReadJson(text, JsonSyntax::Content);
    if (content.Ok() != whole.Ok() || content.errorLine != whole.errorLine || content.value != whole.value)
        std::abort();
    if (content.Ok() && !SameShape(content.value, lines)) std::abort();
    return 0;
}
