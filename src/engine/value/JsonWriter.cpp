#include "engine/value/Json.h"

#include <fmt/format.h>

#include <charconv>
#include <cmath>

namespace engine {

namespace {

/// Bytes of the UTF-8 character at the start of the text; 0 when it is broken.
size_t CharacterLength(std::string_view text) {
    auto byte = [&](size_t place) { return place < text.size() ? uint8_t(text[place]) : 0; };
    auto follows = [&](size_t place, int from = 0x80, int to = 0xBF) {
        return byte(place) >= from && byte(place) <= to;
    };
    int first = byte(0);
    if (first < 0x80) return 1;
    if (first >= 0xC2 && first <= 0xDF) return follows(1) ? 2 : 0;
    if (first >= 0xE0 && first <= 0xEF)
        return follows(1, first == 0xE0 ? 0xA0 : 0x80, first == 0xED ? 0x9F : 0xBF) && follows(2) ? 3 : 0;
    if (first >= 0xF0 && first <= 0xF4)
        return follows(1, first == 0xF0 ? 0x90 : 0x80, first == 0xF4 ? 0x8F : 0xBF) && follows(2) && follows(3) ? 4 : 0;
    return 0;
}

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
            case ValueKind::Int64: WriteNumber(value.AsInt64()); break;
            case ValueKind::Float: WriteReal(value.AsFloat()); break;
            case ValueKind::Double: WriteReal(value.AsDouble()); break;
            case ValueKind::Text: WriteText(value.AsText()); break;
            case ValueKind::Vector: {
                glm::vec3 v = value.AsVector();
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

    template <class Number>
    void WriteNumber(Number number) {
        char digits[32];
        out.append(digits, std::to_chars(std::begin(digits), std::end(digits), number).ptr);
    }
    template <class Number>
    void WriteReal(Number number) {
        if (!std::isfinite(number))
            out += "null";
        else if (number == 0 && std::signbit(number))
            out += "-0.0"; // "-0" would be read as an integer, which has no such sign
        else
            WriteNumber(number);
    }

    void WriteText(std::string_view text) {
        out += '"';
        while (!text.empty()) {
            size_t length = CharacterLength(text);
            if (length == 0)
                out += "\uFFFD";
            else if (length == 1)
                WriteLetter(text[0]);
            else
                out += text.substr(0, length);
            text.remove_prefix(std::max<size_t>(length, 1));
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
    return std::move(writer.out);
}

} // namespace engine
