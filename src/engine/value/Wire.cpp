/*
 * Turns a Value and everything nested in it into a flat run of bytes and back. WireWriter and
 * WireReader mirror each other case by case, so a change to the layout of one needs the same
 * change in the other. The writer reports trouble through its bool result, and the first false
 * ends the whole walk. The reader marks its ByteReader as failed instead, and its loops and
 * callers look at Ok(). Boxed objects go through the WireTypes table, as a code and a block with
 * its length in front. WriteList and ReadList add the rules for a whole message.
 */
#include "engine/value/Wire.h"

#include "engine/value/WireNumbers.h"

namespace engine {

// One byte for the kind, then the content. Lengths and counts are uint16: a message is never longer.

namespace {

class WireWriter {
public:
    WireWriter(ByteWriter& out, const WireTypes& types) : out(out), types(types) {}

    // Calls itself for nested values with depth + 1; the outermost value has depth 0. The bytes go
    // out before some of the checks, so after false the buffer holds a torn value.
    bool Write(const Value& value, int depth) {
        out.Byte(uint8_t(value.Kind()));
        switch (value.Kind()) {
            case ValueKind::None: break;
            case ValueKind::Bool: out.Bool(value.AsBool()); break;
            case ValueKind::Byte: out.Byte(uint8_t(value.AsInt())); break;
            case ValueKind::Int16: out.Int16(int16_t(value.AsInt())); break;
            case ValueKind::Int32: out.Int32(value.AsInt()); break;
            case ValueKind::Int64: out.Int64(value.AsInt64()); break;
            case ValueKind::Float: out.Float(value.AsFloat()); break;
            case ValueKind::Double: out.Double(value.AsDouble()); break;
            case ValueKind::Vector: {
                glm::vec3 v = value.AsVector();
                // The parts are named one by one, here and in the reader, so the order on the wire
                // does not hang on how glm lays out its types.
                for (float part : {v.x, v.y, v.z}) out.Float(part);
                break;
            }
            case ValueKind::Quaternion: {
                glm::quat q = value.AsQuaternion();
                for (float part : {q.x, q.y, q.z, q.w}) out.Float(part);
                break;
            }
            case ValueKind::Text: return WriteText(value.AsText());
            case ValueKind::Bytes: return WriteBytes(value.AsBytes());
            case ValueKind::List:
                if (!WriteCount(value.Size(), depth)) return false;
                for (const Value& item : value.AsList())
                    if (!Write(item, depth + 1)) return false;
                break;
            case ValueKind::Table:
                if (!WriteCount(value.Size(), depth)) return false;
                for (const auto& [key, entry] : value.AsTable())
                    if (!WriteText(key) || !Write(entry, depth + 1)) return false;
                break;
            case ValueKind::Object: {
                // The code is looked up before anything of the object is written, because the
                // reader needs it to choose the function that understands the block.
                auto code = types.CodeOf(value);
                if (!code) return false;
                out.Byte(*code);
                return WriteBytes(types.Find(*code)->write(value));
            }
        }
        // Counts the whole buffer, including what the caller put there earlier. As each nested
        // value passes here or through WriteBytes, a list that grows too big stops at the entry
        // that crosses the limit.
        return out.bytes.size() <= MAX_MESSAGE_BYTES;
    }

private:
    // A list at depth 15 passes and one at depth 16 does not, even when empty; plain values may
    // still stand at depth 16. The cast may cut a huge count, but then the result is false anyway.
    bool WriteCount(size_t count, int depth) {
        out.Int16(int16_t(count));
        return count <= MAX_WIRE_ENTRIES && depth < MAX_WIRE_DEPTH;
    }
    bool WriteBytes(std::span<const uint8_t> bytes) {
        // Without this check the length would wrap: 65536 bytes would be announced as 0. The limit
        // on the message is tighter still: in an empty buffer a lone Bytes value has room for
        // 65533 bytes after its kind and length.
        if (bytes.size() > UINT16_MAX) return false;
        out.Int16(int16_t(bytes.size()));
        out.Raw(bytes);
        return out.bytes.size() <= MAX_MESSAGE_BYTES;
    }
    bool WriteText(const std::string& text) {
        return WriteBytes({reinterpret_cast<const uint8_t*>(text.data()), text.size()});
    }

    ByteWriter& out;
    const WireTypes& types;
};

class WireReader {
public:
    WireReader(ByteReader& in, const WireTypes& types) : in(in), types(types) {}

    // A failure does not unwind: the value returned then is arbitrary, and ReadValue throws it
    // away.
    Value Read(int depth) {
        switch (ValueKind(in.Byte())) {
            case ValueKind::None: return {};
            case ValueKind::Bool: return in.Bool();
            case ValueKind::Byte: return in.Byte();
            case ValueKind::Int16: return in.Int16();
            case ValueKind::Int32: return in.Int32();
            case ValueKind::Int64: return in.Int64();
            // The wire_numbers functions fail the reader on NaN and infinity, and on values out of
            // range: a float may reach 1e9 either way, a part of a vector or quaternion 1e5.
            case ValueKind::Float: return wire_numbers::ReadFloat(in);
            case ValueKind::Double: return wire_numbers::ReadDouble(in);
            case ValueKind::Vector: return wire_numbers::ReadVector(in);
            case ValueKind::Quaternion: return wire_numbers::ReadQuaternion(in);
            case ValueKind::Text: return ReadText();
            case ValueKind::Bytes: {
                auto bytes = ReadBytes();
                return Value::Bytes(bytes.begin(), bytes.end());
            }
            case ValueKind::List: {
                Value::List list;
                // ReadCount gives its number even when it has failed the reader, so the test of
                // Ok() is what keeps a bad count from being followed. It also ends the loop as
                // soon as an entry breaks.
                for (size_t left = ReadCount(depth); left > 0 && in.Ok(); --left) list.push_back(Read(depth + 1));
                return list;
            }
            case ValueKind::Table: {
                Value::Table table;
                for (size_t left = ReadCount(depth); left > 0 && in.Ok(); --left) {
                    // Read into a local first: as two arguments of one call, key and entry could
                    // be read in either order. When a key comes twice, the later entry wins.
                    std::string key = ReadText();
                    table.insert_or_assign(std::move(key), Read(depth + 1));
                }
                return table;
            }
            case ValueKind::Object: {
                const WireTypes::Type* type = types.Find(in.Byte());
                // The type's own function sees just its block, so it cannot run on into the values
                // behind it.
                auto bytes = ReadBytes();
                Value object = type && in.Ok() ? type->read(bytes) : Value();
                // Covers an unknown code, a block cut short and a type that refused its bytes.
                if (object.IsNone()) in.Fail();
                return object;
            }
        }
        // Reached by a kind byte that matches no case.
        in.Fail();
        return {};
    }

private:
    // The depth limit also bounds the recursion of Read, however deeply the bytes claim to be
    // nested.
    size_t ReadCount(int depth) {
        size_t count = uint16_t(in.Int16());
        if (count > MAX_WIRE_ENTRIES || depth >= MAX_WIRE_DEPTH) in.Fail();
        return count;
    }
    // The cast undoes the one in the writer: a length of 40000 travels as the int16 -25536 and is
    // 40000 again here.
    std::span<const uint8_t> ReadBytes() { return in.Raw(uint16_t(in.Int16())); }
    std::string ReadText() {
        auto bytes = ReadBytes();
        return std::string(bytes.begin(), bytes.end());
    }

    ByteReader& in;
    const WireTypes& types;
};

} // namespace

// Walks the table from code 0, so a type registered under two codes travels under the lower one.
// The counter is a size_t because a uint8_t would wrap after 255 and never reach 256. A value
// without a boxed object skips the loop.
std::optional<uint8_t> WireTypes::CodeOf(const Value& value) const {
    const Value::Boxed* boxed = value.BoxedObject();
    for (size_t code = 0; boxed && code < types.size(); ++code)
        if (types[code].info && *types[code].info == boxed->type) return uint8_t(code);
    return std::nullopt;
}

bool WriteValue(ByteWriter& out, const Value& value, const WireTypes& types) {
    return WireWriter(out, types).Write(value, 0);
}

Value ReadValue(ByteReader& in, const WireTypes& types) {
    Value value = WireReader(in, types).Read(0);
    // None is also a proper value, so only Ok() tells it from a failure.
    return in.Ok() ? value : Value();
}

std::optional<Value::Bytes> WriteList(const Value::List& list, const WireTypes& types) {
    ByteWriter out;
    if (!WriteValue(out, list, types)) return std::nullopt;
    // A member of a local is not moved by a plain return; without the move the buffer would be
    // copied.
    return std::move(out.bytes);
}

std::optional<Value::List> ReadList(std::span<const uint8_t> bytes, const WireTypes& types) {
    if (bytes.size() > MAX_MESSAGE_BYTES) return std::nullopt;
    ByteReader in(bytes);
    Value value = ReadValue(in, types);
    // The bytes must be exactly one list: anything left behind it spoils the message, as does a
    // sound value of another kind.
    if (!in.Ok() || in.Left() > 0 || !value.IsList()) return std::nullopt;
    return value.AsList();
}

} // namespace engine
