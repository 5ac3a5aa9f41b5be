#pragma once
#include "engine/value/Value.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class JsonSyntax {
    Strict,
    Content, ///< files written by hand: comments and trailing commas allowed, a key written twice is an error
};

/// The lines on which a value and everything inside it begin, in the order of its entries or items.
struct JsonLines {
    int line = 0;
    std::vector<JsonLines> inside;
};

struct Json {
    Value value;       ///< none after an error
    std::string error; ///< empty when the text was read
    int errorLine = 0; ///< from 1

    bool Ok() const { return error.empty(); }
};

/// Whole numbers become int32 when they fit, otherwise int64, all others double. Nested more than 64 deep is an error.
Json ReadJson(std::string_view text, JsonSyntax syntax = JsonSyntax::Strict);
/// The same with the line of each value, for errors that name it; takes somewhat longer.
Json ReadJson(std::string_view text, JsonSyntax syntax, JsonLines& lines);

enum class JsonLayout { Compact, Indented };

/// Entries in their order, numbers as short as they can be without loss, broken UTF-8 replaced. What JSON has no form
/// for: vectors, quaternions (x, y, z, w) and bytes are lists of numbers, boxed objects and not-a-number are null.
std::string WriteJson(const Value& value, JsonLayout layout = JsonLayout::Compact);

} // namespace engine
