#pragma once
#include <cstdint>
#include <string_view>

namespace engine {

/// SipHash-1-3. Who doesn't know the key can't choose texts that share a place in a table.
std::uint64_t SipHash(std::uint64_t firstKey, std::uint64_t secondKey, std::string_view bytes);

/// With a key that is drawn at the program's start: look up by it, but let no order or result depend on it.
std::uint64_t KeyedHash(std::string_view bytes);

} // namespace engine
