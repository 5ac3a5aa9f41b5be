/*
 * Turns JSON text into a Value by gathering the events of Boost.JSON's parser on a stack. The text
 * is first read in one piece; when that fails, or when the caller wants lines, a second way feeds
 * it line by line and counts them. For content syntax the comments are blanked before both, with
 * line breaks left in place, so that the counted lines are those of the caller's text.
 */
#include "engine/value/Json.h"

#include <boost/json/basic_parser_impl.hpp>

#include <charconv>

namespace engine {

namespace {

using boost::json::string_view;
using boost::system::error_code;

/// Builds the values from the parser's events. Finished values wait on one stack; the end of a list or table takes its
/// own from the top.
class Builder {
public:
    // The parser demands these four limits of its handler. The largest size_t leaves sizes
    // unlimited, so that only depth is bounded.
    static constexpr size_t max_object_size = size_t(-1);
    static constexpr size_t max_array_size = size_t(-1);
    static constexpr size_t max_key_size = size_t(-1);
    static constexpr size_t max_string_size = size_t(-1);

    Builder(JsonSyntax syntax, bool keepLines) : syntax(syntax), keepLines(keepLines) {}

    bool on_document_begin(error_code&) { return true; }
    bool on_document_end(error_code&) { return true; }

    bool on_object_begin(error_code&) { return Open(true); }
    bool on_array_begin(error_code&) { return Open(false); }

    // The top count entries are this object's own, because each nested container has already been
    // folded into one entry. In strict syntax a repeated key keeps its first place and takes its
    // last value: {"a":1,"b":2,"a":3} gives a = 3, b = 2.
    bool on_object_end(size_t count, error_code& error) {
        Value::Table table;
        table.reserve(count);
        for (size_t i = stack.size() - count; i < stack.size(); ++i) {
            auto& [key, value] = stack[i];
            if (syntax == JsonSyntax::Content && table.contains(key)) {
                repeatedKey = key;
                // Counted from the end, since the stack may also hold keys of outer tables whose
                // values are unfinished and have no line yet. In {"x":{"a":1,"a":2}} the stack has
                // three entries here but lines only two; the second "a" is last in both.
                if (keepLines) line = (lines.end() - ptrdiff_t(stack.size() - i))->line;
                error = boost::json::error::syntax;
                return false;
            }
            table.insert_or_assign(std::move(key), std::move(value));
        }
        return Close(count, std::move(table));
    }
    bool on_array_end(size_t count, error_code&) {
        Value::List list;
        list.reserve(count);
        for (size_t i = stack.size() - count; i < stack.size(); ++i) list.push_back(std::move(stack[i].second));
        return Close(count, std::move(list));
    }

    bool on_key_part(string_view part, size_t, error_code&) { return Keep(part); }
    bool on_key(string_view rest, size_t, error_code&) {
        // The value stays none until Place fills it; a container opened meanwhile stacks its own
        // entries above this key and removes them in Close.
        stack.emplace_back(Whole(rest), Value());
        return true;
    }
    bool on_string_part(string_view part, size_t, error_code&) { return Keep(part); }
    bool on_string(string_view rest, size_t, error_code&) { return Add(Whole(rest)); }

    bool on_number_part(string_view part, error_code&) { return Keep(part); }
    bool on_int64(int64_t number, string_view, error_code&) {
        // Digits may have been kept from an earlier piece. The parser has already counted them in,
        // and left here they would be put before the next text.
        parts.clear();
        return std::in_range<int32_t>(number) ? Add(int32_t(number)) : Add(number);
    }
    // Called for whole numbers above the int64 range, such as 9223372036854775808, so double is
    // what remains and low digits may be rounded away.
    bool on_uint64(uint64_t number, string_view, error_code&) {
        parts.clear();
        return Add(double(number));
    }
    bool on_double(double estimate, string_view rest, error_code&) {
        // The parser's own result can be off in the last bit.
        std::string text = Whole(rest);
        // For a number out of range, such as 1e999, from_chars leaves its target alone and the
        // parser's estimate stands.
        double number = estimate;
        std::from_chars(text.data(), text.data() + text.size(), number);
        return Add(number);
    }

    bool on_bool(bool truth, error_code&) { return Add(truth); }
    bool on_null(error_code&) { return Add(Value()); }
    bool on_comment_part(string_view, error_code&) { return true; }
    bool on_comment(string_view, error_code&) { return true; }

    int line = 1;
    std::vector<std::pair<std::string, Value>> stack; ///< the key is empty in lists
    std::vector<JsonLines> lines;                     ///< beside the stack, when lines are kept
    std::string repeatedKey;

private:
    struct Container {
        bool isTable;
        int line;
    };

    bool Open(bool isTable) {
        // The line is noted now because the counter may have moved on by the time the container
        // closes.
        open.push_back({isTable, line});
        return true;
    }

    // Replaces the top count entries by the one container made of them. It must leave open before
    // Place runs, which looks at the parent: for {"a":[1]} the list then goes to the key "a" of
    // the table.
    bool Close(size_t count, Value value) {
        stack.resize(stack.size() - count);
        JsonLines own{open.back().line, {}};
        open.pop_back();
        if (keepLines) {
            // The lines of the children move into their container's, which takes their place, so a
            // container is one entry here just as on the stack.
            own.inside.assign(std::make_move_iterator(lines.end() - ptrdiff_t(count)),
                              std::make_move_iterator(lines.end()));
            lines.resize(lines.size() - count);
            lines.push_back(std::move(own));
        }
        return Place(std::move(value));
    }

    bool Add(Value value) {
        if (keepLines) lines.push_back({line, {}});
        return Place(std::move(value));
    }

    // In a table on_key has already pushed the entry, so its value is filled in. In a list, or for
    // the outermost value, a new entry is needed.
    bool Place(Value value) {
        if (!open.empty() && open.back().isTable)
            stack.back().second = std::move(value);
        else
            stack.emplace_back(std::string(), std::move(value));
        return true;
    }

    bool Keep(string_view part) {
        parts.append(part.data(), part.size());
        return true;
    }
    /// The last piece of a text, joined to the pieces kept before.
    std::string Whole(string_view rest) {
        if (parts.empty()) return std::string(rest.data(), rest.size());
        Keep(rest);
        return std::exchange(parts, {});
    }

    JsonSyntax syntax;
    bool keepLines;
    std::vector<Container> open;
    std::string parts;
};

// One parser with its error. The pieces of a text go to Read in order, and only the last one with
// isLast set, which makes an unfinished document an error.
class Reader {
public:
    Reader(JsonSyntax syntax, bool keepLines) : parser(Options(syntax), syntax, keepLines) {}

    /// False after an error.
    bool Read(std::string_view text, bool isLast) {
        size_t count = parser.write_some(!isLast, text.data(), text.size(), error);
        // The parser stops where the document is complete: for "1 2" it consumes less than the
        // whole text without an error of its own.
        if (!error && count < text.size()) error = boost::json::error::extra_data;
        return !error;
    }

    boost::json::basic_parser<Builder> parser;
    error_code error;

private:
    static boost::json::parse_options Options(JsonSyntax syntax) {
        boost::json::parse_options options;
        options.max_depth = 64;
        options.allow_trailing_commas = syntax == JsonSyntax::Content;
        return options;
    }
};

/// The parser tells no positions, so it gets the text line by line where they are asked for.
Json ReadByLine(std::string_view text, JsonSyntax syntax, JsonLines* lines) {
    Reader reader(syntax, true);
    Builder& builder = reader.parser.handler();
    bool isLast = false;
    // The counter moves only after a piece was read, so events and errors see the number of the
    // line being fed.
    for (; !isLast; ++builder.line) {
        // The piece includes its line break. "a\nb" gives lengths 2 and 1. For an empty text both
        // sides of the minimum are the largest size_t, and adding 1 wraps to 0: one empty last
        // piece, which the parser reports as incomplete.
        size_t length = std::min(text.find('\n'), text.size() - 1) + 1;
        isLast = length == text.size();
        if (!reader.Read(text.substr(0, length), isLast)) {
            std::string message =
                builder.repeatedKey.empty() ? reader.error.message() : "the key \"" + builder.repeatedKey + "\" twice";
            return {Value(), message, builder.line};
        }
        text.remove_prefix(length);
    }
    // After success both stacks hold just the outermost value.
    if (lines) *lines = std::move(builder.lines.back());
    return {std::move(builder.stack.back().second), "", 0};
}

/// The text with blanks in place of its comments. The parser could skip them too, but reads beyond the end of its input
/// when that ends in a comment.
std::string WithoutComments(std::string_view text) {
    std::string result(text);
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '"') {
            // Strings are skipped whole, so "a//b" keeps its slashes. The character after a
            // backslash is passed over, so an escaped quote doesn't end the string.
            for (++i; i < text.size() && text[i] != '"'; ++i)
                if (text[i] == '\\') ++i;
            continue;
        }
        size_t end = std::string_view::npos;
        if (text.substr(i, 2) == "//")
            end = std::min(text.find('\n', i), text.size());
        else if (text.substr(i, 2) == "/*" && (end = text.find("*/", i + 2)) != std::string_view::npos)
            end += 2;
        if (end == std::string_view::npos) continue;
        std::replace_if(
            result.begin() + ptrdiff_t(i), result.begin() + ptrdiff_t(end), [](char letter) { return letter != '\n'; },
            ' ');
        i = end - 1;
    }
    return result;
}

Json Read(std::string_view text, JsonSyntax syntax, JsonLines* lines) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3); // some editors mark their files so
    // Must live as long as text, which becomes a view into it.
    std::string withoutComments;
    if (syntax == JsonSyntax::Content) text = withoutComments = WithoutComments(text);
    if (!lines) {
        Reader reader(syntax, false);
        // An error found here is dropped; the pass below meets it again and knows its line.
        if (reader.Read(text, true)) return {std::move(reader.parser.handler().stack.back().second), "", 0};
    }
    return ReadByLine(text, syntax, lines); // also to find the line of an error
}

} // namespace

Json ReadJson(std::string_view text, JsonSyntax syntax) { return Read(text, syntax, nullptr); }

Json ReadJson(std::string_view text, JsonSyntax syntax, JsonLines& lines) { return Read(text, syntax, &lines); }

} // namespace engine
