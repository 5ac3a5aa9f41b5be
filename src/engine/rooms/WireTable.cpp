/*
 * Writes, reads and merges property tables whose values are either raw bytes or decoded, in one
 * layout for both. ReadTable decodes what ReadWireTable has split into entries, so the checks of
 * count and length lie there.
 */
#include "engine/rooms/WireTable.h"

namespace engine {

namespace {
// Sets values first, then takes out the keys whose change is none: {a:1, b:2} with {a:none, c:3}
// becomes {b:2, c:3}. None for an absent key does nothing.
template <class Table, class IsNone>
void MergeInto(Table& table, const Table& changes, IsNone isNone) {
    bool hasNone = false;
    for (const auto& [key, value] : changes) {
        if (isNone(value)) {
            hasNone = true;
        } else {
            table.insert_or_assign(key, value);
        }
    }
    if (!hasNone) return;
    erase_if(table, [&](const auto& entry) { // together: each erasing walks the whole table
        const auto change = changes.find(entry.first);
        return change != changes.end() && isNone(change->second);
    });
}

void WriteCount(ByteWriter& out, std::size_t count) { out.Int16(static_cast<std::int16_t>(count)); }
} // namespace

void WriteWireTable(ByteWriter& out, const WireTable& table) {
    WriteCount(out, table.size());
    for (const auto& [key, value] : table) {
        out.Text(key);
        out.Int32(static_cast<std::int32_t>(value.size()));
        out.Raw(value);
    }
}

WireTable ReadWireTable(ByteReader& in) {
    WireTable table;
    // Unsigned, so that -1 is held against the limit as 65,535 instead of passing for an empty
    // table.
    const auto count = static_cast<std::uint16_t>(in.Int16());
    if (count > MAX_WIRE_ENTRIES) in.Fail();
    for (int i = 0; i < count && in.Ok(); ++i) {
        std::string key = in.Text();
        const std::span<const std::uint8_t> value = in.Raw(static_cast<std::uint32_t>(in.Int32()));
        if (value.empty()) in.Fail(); // none is a byte too
        if (in.Ok()) table.insert_or_assign(std::move(key), Value::Bytes(value.begin(), value.end()));
    }
    // After a failure this still holds the entries read before it; only in.Ok() tells.
    return table;
}

std::size_t SizeOf(const WireTable& table) {
    std::size_t size = 0;
    // A key of 2 bytes with a value of 5 counts 15, 8 of them for two lengths.
    for (const auto& [key, value] : table) size += key.size() + value.size() + 2 * sizeof(std::int32_t);
    return size;
}

void Merge(WireTable& table, const WireTable& changes) {
    // The first byte is the kind. There must be one, which is why ReadWireTable refuses empty
    // values.
    MergeInto(table, changes, [](const Value::Bytes& value) { return value[0] == std::uint8_t(ValueKind::None); });
}

// On false, out may hold part of the table, so the caller must not send it.
bool WriteTable(ByteWriter& out, const Value::Table& table, const WireTypes& types) {
    if (table.size() > MAX_WIRE_ENTRIES) return false;
    WriteCount(out, table.size());
    for (const auto& [key, value] : table) {
        // Written apart because its length goes out ahead of it.
        ByteWriter bytes;
        if (!WriteValue(bytes, value, types)) return false;
        out.Text(key);
        out.Int32(static_cast<std::int32_t>(bytes.bytes.size()));
        out.Raw(bytes.bytes);
    }
    // Counts all that out holds, including what was written before the table.
    return out.bytes.size() <= MAX_MESSAGE_BYTES;
}

Value::Table ReadTable(ByteReader& in, const WireTypes& types, int& unreadable) {
    Value::Table table;
    for (const auto& [key, bytes] : ReadWireTable(in)) {
        ByteReader value(bytes);
        Value read = ReadValue(value, types);
        // Bytes left over make a value unreadable too. It has its own reader, so its failure
        // leaves `in` intact.
        if (value.Ok() && value.Left() == 0) {
            table.insert_or_assign(key, std::move(read));
        } else {
            ++unreadable;
        }
    }
    return table;
}

void Merge(Value::Table& table, const Value::Table& changes) {
    MergeInto(table, changes, [](const Value& value) { return value.IsNone(); });
}

} // namespace engine
