/*
 * Compares the keyed hash with known results for texts of several lengths.
 */
#include "engine/value/KeyedHash.h"

#include <gtest/gtest.h>

TEST(KeyedHash, IsSipHash) {
    // Of the key 00 01 ... 0f and the texts 00 01 ..., as OpenSSL computes them.
    constexpr std::pair<int, std::uint64_t> KNOWN[] = {{0, 0xABAC0158050FC4DC},
                                                       {1, 0xC9F49BF37D57CA93},
                                                       {7, 0xD3927D989BB11140},
                                                       {8, 0x369095118D299A8E},
                                                       {23, 0x525A0E7FDAE6C123}};
    // SipHash takes eight bytes at a time, so the lengths lie around that: nothing, a part, just
    // under one block, exactly one, and two with seven bytes over.
    for (const auto& [length, hash] : KNOWN) {
        std::string text;
        for (int letter = 0; letter < length; ++letter) text += static_cast<char>(letter);
        EXPECT_EQ(engine::SipHash(0x0706050403020100, 0x0F0E0D0C0B0A0908, text), hash) << length;
    }
}
