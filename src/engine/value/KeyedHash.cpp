/*
 * Computes a keyed 64-bit hash of bytes, and offers it with a random key that is shared by the
 * whole process.
 */
#include "engine/value/KeyedHash.h"

#include <bit>
#include <cstring>
#include <random>

namespace engine {

std::uint64_t SipHash(std::uint64_t firstKey, std::uint64_t secondKey, std::string_view bytes) {
    std::uint64_t a = firstKey ^ 0x736F6D6570736575, b = secondKey ^ 0x646F72616E646F6D;
    std::uint64_t c = firstKey ^ 0x6C7967656E657261, d = secondKey ^ 0x7465646279746573;
    const auto mix = [&] {
        a += b, b = std::rotl(b, 13) ^ a, a = std::rotl(a, 32);
        c += d, d = std::rotl(d, 16) ^ c;
        a += d, d = std::rotl(d, 21) ^ a;
        c += b, b = std::rotl(b, 17) ^ c, c = std::rotl(c, 32);
    };
    // One round for each word, against three at the end: the 1 and 3 in the name.
    const auto take = [&](std::uint64_t word) {
        d ^= word;
        mix();
        a ^= word;
    };
    const std::uint64_t length = bytes.size();
    std::uint64_t word = 0;
    for (; bytes.size() >= sizeof word; bytes.remove_prefix(sizeof word)) {
        std::memcpy(&word, bytes.data(), sizeof word);
        take(word);
    }
    // The last word holds the up to seven remaining bytes, with the length modulo 256 on top:
    // "abc" gives 0x0300000000636261. So texts that differ only in zero bytes at the end still
    // give different words.
    word = length << 56;
    for (std::size_t i = 0; i < bytes.size(); ++i) word |= std::uint64_t(std::uint8_t(bytes[i])) << (8 * i);
    take(word);
    c ^= 0xFF;
    for (int i = 0; i < 3; ++i) mix();
    return a ^ b ^ c ^ d;
}

std::uint64_t KeyedHash(std::string_view bytes) {
    struct Key {
        std::uint64_t first, second;
    };
    // Drawn once, at the first call, even with several threads. It must not change afterwards, or
    // tables would no longer find their keys.
    static const Key KEY = [] {
        std::random_device source;
        const auto draw = [&] { return std::uint64_t(source()) << 32 | source(); };
        return Key{draw(), draw()};
    }();
    return SipHash(KEY.first, KEY.second, bytes);
}

} // namespace engine
