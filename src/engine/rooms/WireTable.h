#pragma once
#include "engine/value/Wire.h"

namespace engine {

/// A table whose values are still as they travel: the server hands them on without knowing the game's types.
/// An int16 count, then each key as a text and each value as an int32 length with its bytes.
using WireTable = OrderedMap<std::string, Value::Bytes>;

void WriteWireTable(ByteWriter& out, const WireTable& table);
WireTable ReadWireTable(ByteReader& in);
/// Keys and values together.
std::size_t SizeOf(const WireTable& table);
/// Adds and replaces; a value of none takes the key out.
void Merge(WireTable& table, const WireTable& changes);

/// False when some value may not travel.
[[nodiscard]] bool WriteTable(ByteWriter& out, const Value::Table& table, const WireTypes& types);
/// Entries that make no sense here are left out and counted, so that one bad value spoils no other.
Value::Table ReadTable(ByteReader& in, const WireTypes& types, int& unreadable);
void Merge(Value::Table& table, const Value::Table& changes);

} // namespace engine
