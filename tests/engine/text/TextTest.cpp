/*
 * Checks text handling that must not confuse bytes with characters: counting and cutting UTF-8,
 * changing case, and comparing by code or by the rules of a culture. The UTF-8 cases run from a
 * table in which each row goes through all the functions at once.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/text/Case.h"
#include "engine/text/Compare.h"
#include "engine/text/Utf8.h"

namespace engine {
namespace {

TEST(Utf8Test, CountsAndCutsCharacters) {
    struct Row {
        std::string_view text;
        // One emoji is one character but two UTF-16 units, so the two counts differ for "a😀b": 3
        // and 4. In invalid text each bad byte counts as one.
        std::size_t length, utf16;
        std::string_view firstTwo, withoutLast;
    };
    const Row rows[] = {
        {"", 0, 0, "", ""},
        {"robot", 5, 5, "ro", "robo"},
        {"Гатмор", 6, 6, "Га", "Гатмо"},
        {"日本語", 3, 3, "日本", "日本"},
        {"a😀b", 3, 4, "a😀", "a😀"},
        {"😀", 1, 2, "😀", ""},
        // Invalid: a lone continuation, a cut character, a surrogate, an overlong form.
        {"\x80z", 2, 2, "\x80z", "\x80"},
        {"a\xF0\x9F\x98", 4, 4, "a\xF0", "a\xF0\x9F"},
        {"\xED\xA0\x80", 3, 3, "\xED\xA0", "\xED\xA0"},
        {"\xC0\xAF", 2, 2, "\xC0\xAF", "\xC0"},
    };
    for (const Row& row : rows) {
        SCOPED_TRACE(row.text);
        EXPECT_EQ(Length(row.text), row.length);
        EXPECT_EQ(LengthUtf16(row.text), row.utf16);
        EXPECT_EQ(Cut(row.text, 2), row.firstTwo);
        // A limit beyond the end must give back the whole text, invalid bytes included.
        EXPECT_EQ(Cut(row.text, 100), row.text);
        EXPECT_EQ(DropLast(row.text), row.withoutLast);
    }
}

TEST(Utf8Test, WalksCharacters) {
    std::u32string codes;
    for (const Character& character : Characters("é\xFF😀")) codes += character.code;
    EXPECT_EQ(codes, U"é\uFFFD😀");
}

TEST(CaseTest, MapsAllLanguages) {
    EXPECT_EQ(Upper("straße"), "STRASSE");
    EXPECT_EQ(Upper("броня"), "БРОНЯ");
    EXPECT_EQ(Lower("ÉCLAIR İ"), "éclair i̇");
    EXPECT_EQ(Upper("iı", *Culture::Find("tr-TR")), "İI");
    EXPECT_EQ(Upper("iı"), "II");
}

TEST(CompareTest, OrdinalAndCultureDiffer) {
    const Culture& russian = *Culture::Find("ru-RU");
    EXPECT_LT(Compare("ёлка", "жук", russian), 0);
    // By code ё (U+0451) comes after ж (U+0436), while the Russian alphabet puts it before.
    EXPECT_GT(CompareOrdinal("ёлка", "жук"), 0);
    EXPECT_LT(Compare("apple", "Zebra", Culture::Invariant()), 0);
    EXPECT_GT(CompareOrdinal("apple", "Zebra"), 0);
    EXPECT_EQ(Compare("same", "same", russian), 0);
}

TEST(CompareTest, IgnoresCase) {
    const std::pair<const char*, const char*> same[] = {{"", ""}, {"WeaponZGM", "weaponzgm"}, {"ТАНК", "танк"}};
    for (const auto& [a, b] : same) EXPECT_TRUE(EqualsIgnoreCase(a, b)) << a;
    // ß is not expanded to SS here, unlike in Upper. Two different invalid bytes must not become
    // equal by both being read as U+FFFD.
    const std::pair<const char*, const char*> different[] = {
        {"a", ""}, {"ab", "a"}, {"ß", "SS"}, {"\xFE", "\xFF"}, {"I", "ı"}};
    for (const auto& [a, b] : different) EXPECT_FALSE(EqualsIgnoreCase(a, b)) << a;
}

} // namespace
} // namespace engine
