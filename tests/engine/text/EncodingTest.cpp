/*
 * Checks URL and Base64 encoding in both directions, along with three digests. The two decoders
 * treat bad input differently: UrlDecode keeps what it can't read as it stands, while FromBase64
 * refuses the whole text.
 */
#include "engine/text/Encoding.h"

#include <gtest/gtest.h>

#include "engine/text/Digest.h"

namespace engine {
namespace {

TEST(EncodingTest, EveryByteSurvivesAnAddress) {
    EXPECT_EQ(UrlEncode("Aa0-_.~"), "Aa0-_.~");
    // A space becomes %20 and a plus %2B, as UrlDecode turns a bare plus into a space.
    EXPECT_EQ(UrlEncode("a b+c&d=é/"), "a%20b%2Bc%26d%3D%C3%A9%2F");
    std::string all;
    for (int byte = 0; byte < 256; ++byte) all += static_cast<char>(byte);
    EXPECT_EQ(UrlDecode(UrlEncode(all)), all);
    EXPECT_EQ(UrlDecode("a+b%20c%2b%zz%2"), "a b c+%zz%2");
    // A sign isn't a hex digit, so %-1 stays, although a common number parser would accept it. The
    // plus is still read as a space.
    EXPECT_EQ(UrlDecode("%-1%+1%"), "%-1% 1%");
}

TEST(EncodingTest, Base64ReadsBackAndRefusesBadText) {
    const std::pair<std::string, const char*> rows[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {std::string("\0\xFF\0\0", 4), "AP8AAA=="},
    };
    for (const auto& [bytes, text] : rows) {
        EXPECT_EQ(Base64(bytes), text);
        EXPECT_EQ(FromBase64(text), bytes);
    }
    // White space is skipped, also between groups of four: Zm9v is foo and Zg== is f.
    EXPECT_EQ(FromBase64("Zm9v\r\n Zg==\n"), "foof");
    // Missing or surplus padding, anything after the padding and characters outside the alphabet
    // are refused, among them the "-" of the URL form.
    for (const char* bad :
         {"Z", "Zg=", "Zg", "Z===", "====", "Zg==Zg==", "Zm9-", "Zm9v----", "Zm.v", "=m9v", "Zm9\xC3"}) {
        EXPECT_FALSE(FromBase64(bad)) << bad;
    }
}

TEST(DigestTest, GivesThePublishedValues) {
    EXPECT_EQ(Md5Hex(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(Sha256Hex("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    EXPECT_EQ(Sha512Hex("abc"),
              "ddaf35a193617abacc417349ae20413112e6fa4e89a97ea20a9eeee64b55d39a"
              "2192992a274fc1a836ba3c23a3feebbd454d4423643ce80e2a9ac94fa54ca49f");
}

} // namespace
} // namespace engine
