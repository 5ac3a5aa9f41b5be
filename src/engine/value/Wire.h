#pragma once
#include "engine/value/ByteReader.h"
#include "engine/value/ByteWriter.h"
#include "engine/value/Value.h"
#include "engine/value/WireTypes.h"

namespace engine {

constexpr size_t MAX_MESSAGE_BYTES = 64 * 1024;
constexpr size_t MAX_WIRE_ENTRIES = 1024; ///< of one list or table
constexpr int MAX_WIRE_DEPTH = 16;        ///< lists and tables within each other

/// False when the value may not travel: a boxed object of no registered type, or more than the limits allow. What was
/// written until then is useless.
[[nodiscard]] bool WriteValue(ByteWriter& out, const Value& value, const WireTypes& types);
/// The same kind of value that went in. Ask the reader's Ok() before keeping it.
Value ReadValue(ByteReader& in, const WireTypes& types);

/// A whole message; none where WriteValue is false.
std::optional<Value::Bytes> WriteList(const Value::List& list, const WireTypes& types);
/// None when anything in the bytes is wrong.
std::optional<Value::List> ReadList(std::span<const uint8_t> bytes, const WireTypes& types);

} // namespace engine
