/*
 * Writes a Value as JSON in one recursive walk that appends to a single string. Write chooses the
 * form by kind; everything with several parts goes through WriteItems, which sets brackets, commas
 * and line breaks while a callback writes one item. Nested values come back to Write through that
 * callback, and depth tells BreakLine how far to indent.
 */
#include "engine/text/Utf8.h"
#include "engine/value/Json.h"

#include <fmt/format.h>

#include <charconv>
#include <cmath>

namespace engine {

namespace {

class Writer {
public:
    explicit Writer(JsonLayout layout) : isIndented(layout == JsonLayout::Indented) {}

    void Write(const Value& value) {
        switch (value.Kind()) {
            case ValueKind::None:
            case ValueKind::Object: out += "null"; break;
            case ValueKind::Bool: out += value.AsBool() ? "true" : "false"; break;
            case ValueKind::Byte:
            case ValueKind::Int16:
            case ValueKind::Int32:
            // All whole numbers are stored as int64, so one read serves the four kinds without
            // loss.
            case ValueKind::Int64: WriteNumber(value.AsInt64()); break;
            // Not widened to double first: 0.1f is written as 0.1, as a double it would be
            // 0.10000000149011612.
            case ValueKind::Float: WriteReal(value.AsFloat()); break;
            case ValueKind::Double: WriteReal(value.AsDouble()); break;
            case ValueKind::Text: WriteText(value.AsText()); break;
            case ValueKind::Vector: {
                glm::vec3 v = value.AsVector();
                // Made into a list of floats so that each part passes through WriteReal, and a
                // part that isn't finite becomes null.
                WriteItems('[', ']', Value::List{v.x, v.y, v.z}, [&](const Value& item) { Write(item); });
                break;
            }
            case ValueKind::Quaternion: {
                glm::quat q = value.AsQuaternion();
                WriteItems('[', ']', Value::List{q.x, q.y, q.z, q.w}, [&](const Value& item) { Write(item); });
                break;
            }
            case ValueKind::Bytes:
                WriteItems('[', ']', value.AsBytes(), [&](uint8_t byte) { WriteNumber(byte); });
                break;
            case ValueKind::List: WriteItems('[', ']', value.AsList(), [&](const Value& item) { Write(item); }); break;
            case ValueKind::Table:
                WriteItems('{', '}', value.AsTable(), [&](const auto& entry) {
                    WriteText(entry.first);
                    out += isIndented ? ": " : ":";
                    Write(entry.second);
                });
                break;
        }
    }

    std::string out;

private:
    // Depth goes up before the items and down before the closing bracket, which so lines up with
    // the line that opened it. With no items isFirst stays true and the result is "[]" or "{}"
    // without a break, even when indented.
    template <class Items, class WriteOne>
    void WriteItems(char open, char close, const Items& items, WriteOne writeOne) {
        out += open;
        ++depth;
        bool isFirst = true;
        for (const auto& item : items) {
            if (!std::exchange(isFirst, false)) out += ',';
            BreakLine();
            writeOne(item);
        }
        --depth;
        if (!isFirst) BreakLine();
        out += close;
    }

    void BreakLine() {
        if (!isIndented) return;
        out += '\n';
        out.append(depth * 2, ' ');
    }

    // Without a precision to_chars gives the shortest digits that read back as the same number.
    // The longest are 20 characters for an int64 and 24 for a double, so 32 suffice. A real
    // without a fraction loses its point: 2.0 is written as 2, which ReadJson returns as int32.
    template <class Number>
    void WriteNumber(Number number) {
        char digits[32];
        out.append(digits, std::to_chars(std::begin(digits), std::end(digits), number).ptr);
    }
    template <class Number>
    void WriteReal(Number number) {
        // Infinities end here too, as JSON has no form for them either.
        if (!std::isfinite(number))
            out += "null";
        else if (number == 0 && std::signbit(number))
            out += "-0.0"; // "-0" would be read as an integer, which has no such sign
        else
            WriteNumber(number);
    }

    void WriteText(std::string_view text) {
        out += '"';
        for (const Character& character : Characters(text)) {
            if (character.code < 0x80)
                WriteLetter(char(character.code));
            else if (character.bytes.size() == 1)
                out += "\uFFFD"; // a broken byte
            else
                out += character.bytes;
        }
        out += '"';
    }
    void WriteLetter(char letter) {
        switch (letter) {
            case '"': out += "\\\""; return;
            case '\\': out += "\\\\"; return;
            case '\n': out += "\\n"; return;
            case '\r': out += "\\r"; return;
            case '\t': out += "\\t"; return;
            default: break;
        }
        if (uint8_t(letter) < 0x20)
            out += fmt::format("\\u{:04x}", int(letter));
        else
            out += letter;
    }

    bool isIndented;
    size_t depth = 0;
};

} // namespace

std::string WriteJson(const Value& value, JsonLayout layout) {
    Writer writer(layout);
    writer.Write(value);
    // A member isn't moved by a plain return, which would copy the whole text.
    return std::move(writer.out);
}

} // namespace engine
