/*
 * Checks how loosely typed JSON is read as numbers, texts, flags and prices, and when the caller's
 * default is used instead. JsonPrefs is tested on slash-separated paths and on a current group
 * that later lookups start from; the dictionary helpers are tested on a parsed table. Both convert
 * between types where they can, and the log lines they leave are part of what is checked.
 */
#include "game/core/json/JsonPrefs.h"

#include <gmock/gmock.h>

#include "engine/value/Json.h"
#include "game/core/collections/CollectionExtensions.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

class JsonPrefsTest : public AppFixture {};

TEST_F(JsonPrefsTest, ValuesAreConvertedOrGiveTheDefault) {
    // Each row is read through all the getters. Halves round to the even neighbour, so 12.5 gives
    // 12 but 13.5 gives 14. 3000000000 doesn't fit an int and gives the default, while null gives
    // 0, false or an empty text instead. A quoted "1.5" is read as a double but not as an int.
    struct Row {
        const char* json;
        int whole; ///< 7: the default
        double real;
        bool truth; ///< the default is true
        const char* text;
    };
    const Row rows[] = {
        // clang-format off
        {"12",            12, 12,       true,  "12"},
        {"12.5",          12, 12.5,     true,  "12.5"},
        {"13.5",          14, 13.5,     true,  "13.5"},
        {"0",             0,  0,        false, "0"},
        {"3000000000",    7,  3e9,      true,  "3000000000"},
        {"1e300",         7,  1e300,    true,  "1E+300"},
        {"true",          1,  1,        true,  "True"},
        {"false",         0,  0,        false, "False"},
        {"null",          0,  0,        false, ""},
        {R"(" +12 ")",    12, 12,       true,  " +12 "},
        {R"("1,234.5")",  7,  1234.5,   true,  "1,234.5"},
        {R"("1.5")",      7,  1.5,      true,  "1.5"},
        {R"("1.2,5")",    7,  7,        true,  "1.2,5"},
        {R"("FALSE")",    7,  7,        false, "FALSE"},
        {R"("no")",       7,  7,        true,  "no"},
        {R"("")",         7,  7,        true,  ""},
        {R"("nan")",      7,  7,        true,  "nan"},
        {R"("-inf")",     7,  7,        true,  "-inf"},
        {R"("+-5")",      7,  7,        true,  "+-5"},
        {"[1]",           7,  7,        true,  ""},
        // clang-format on
    };
    for (const Row& row : rows) {
        // Doubled braces are literal ones in the format string, so the row "12" becomes {"a": 12}.
        const JsonPrefs prefs(fmt::format(R"({{"a": {}}})", row.json));
        EXPECT_EQ(prefs.ValueInt("a", 7), row.whole) << row.json;
        EXPECT_EQ(prefs.ValueDouble("a", 7), row.real) << row.json;
        EXPECT_EQ(prefs.ValueFloat("a", 7), static_cast<float>(row.real)) << row.json;
        EXPECT_EQ(prefs.ValueBool("a", true), row.truth) << row.json;
        EXPECT_EQ(prefs.ValueString("a", "default"), row.text) << row.json;
    }
    EXPECT_EQ(JsonPrefs("{}").ValueInt("a", 7), 7);
    // The value that is too large for ValueInt fits here.
    EXPECT_EQ(JsonPrefs(R"({"a": 3000000000})").ValueLong("a"), 3'000'000'000);
}

TEST_F(JsonPrefsTest, PathsAndGroups) {
    JsonPrefs prefs(R"({"n": 1, "o": {"in": {"x": 5}}, "l": [{"uid": "u1"}, null]})");
    // Empty steps in a path are skipped, so leading, doubled and trailing slashes don't matter.
    EXPECT_EQ(prefs.ValueString("/l//0/uid/"), "u1");
    // An element that is null still exists.
    EXPECT_TRUE(prefs.Contains("l/1"));
    EXPECT_FALSE(prefs.Contains("l/2") || prefs.Contains("l/-1") || prefs.Contains("l/x") || prefs.Contains("n/x"));
    // Keys are the children with plain values; objects and lists count as groups.
    EXPECT_THAT(prefs.ChildKeys(), ElementsAre("n"));
    EXPECT_THAT(prefs.ChildGroups(), ElementsAre("o", "l"));
    // A lone slash names the root itself, unlike the empty key below, which is refused and logged.
    EXPECT_TRUE(JsonPrefs("true").ValueBool("/"));

    prefs.BeginGroup("o/in");
    EXPECT_EQ(prefs.ValueInt("x"), 5);
    EXPECT_EQ(JsonPrefs(prefs).ValueInt("x"), 5) << "a copy stands in the same group";
    prefs.EndGroup();
    // EndGroup goes up one step, not back to where BeginGroup was called: "o/in" needs two calls.
    EXPECT_EQ(prefs.Group(), "o");
    EXPECT_EQ(prefs.ValueInt("in/x"), 5);
    prefs.EndGroup();
    prefs.BeginGroup("missing");
    // Inside a group that doesn't exist, lookups don't fall back to the root, where "n" is 1.
    EXPECT_EQ(prefs.ValueInt("n", 7), 7);
    EXPECT_TRUE(prefs.ChildKeys().empty());
    prefs.EndGroup();
    // One call more than there are groups to leave; it has no effect and the root stays readable.
    prefs.EndGroup();
    EXPECT_EQ(prefs.ValueInt("n"), 1);

    EXPECT_EQ(prefs.ValueInt("", 7), 7);
    EXPECT_TRUE(app.log.Has("JsonPrefs: Can't read empty or null key!"));
    EXPECT_EQ(JsonPrefs("{broken").ValueInt("a", 7), 7);
    EXPECT_TRUE(app.log.Has("JsonPrefs: Can't deserialize JSON data, error: "));
    EXPECT_TRUE(app.log.Has("JsonPrefs: Deserialized data is null, "));
}

TEST_F(JsonPrefsTest, APriceNeedsACurrencyThatExists) {
    const JsonPrefs prefs(R"({"a": {"value": "5", "currency": "gold"}, "b": {"value": 5}, "c": 5, "f": {"currency": 7},
                              "d": {"value": 5, "currency": "euro"}, "e": {"value": 5, "currency": 1}})");
    // The amount may be a text, and the currency may be a name or, as in "e", its number.
    EXPECT_EQ(prefs.ValuePrice("a"), Price::Gold(5));
    EXPECT_EQ(prefs.ValuePrice("e"), Price::Gold(5));
    // No price results when the currency is absent or unknown, when the entry isn't an object, or
    // when the key is missing.
    for (const char* none : {"b", "c", "d", "f", "missing"}) EXPECT_FALSE(prefs.ValuePrice(none)) << none;
}

TEST_F(JsonPrefsTest, FieldsOfADictionary) {
    using namespace CollectionExtensions;
    const Value dictionary = ReadJson(R"({"five": 5, "half": 2.5, "text": "7", "word": "seven", "null": null,
        "gold": "gold", "one": 1, "euro": "euro", "no": "False", "list": [1]})")
                                 .value;
    const Value::Table& dict = dictionary.AsTable();
    struct Row {
        const char* key;
        int expected; ///< 9: not read
    };
    for (const auto& [key, expected] : {Row{"five", 5}, {"half", 2}, {"text", 7}, {"word", 9}, {"null", 9}, {"x", 9}}) {
        // Starts at the marker value, so a failed Extract must also leave the output untouched.
        int output = 9;
        EXPECT_EQ(Extract(dict, key, output, false), expected != 9) << key;
        EXPECT_EQ(output, expected) << key;
    }
    // An unknown currency name gives the zero value of the enum.
    for (const auto& [key, expected] : {Row{"gold", 1}, {"one", 1}, {"euro", 0}}) {
        EXPECT_EQ(ExtractOrDefault<PriceCurrency>(dict, key), static_cast<PriceCurrency>(expected)) << key;
    }
    EXPECT_EQ(ExtractOrDefault<std::string>(dict, "five"), "5");
    // The text "False" is converted, otherwise the default true would come back.
    EXPECT_FALSE(ExtractOrDefault(dict, "no", true));
    Value::List list{1};
    // For a list, null is a successful read that empties the output; for an int above it was a
    // failure.
    EXPECT_TRUE(Extract(dict, "null", list));
    EXPECT_TRUE(list.empty());
    // None of the calls so far may log, including the failed ones that passed false as the last
    // argument.
    EXPECT_TRUE(app.log.lines.empty());

    int output = 0;
    PriceCurrency currency{};
    // All three calls run, since || goes on only while the results are false. The unknown currency
    // fails without a log line, hence two lines and not three.
    EXPECT_FALSE(Extract(dict, "x", output) || Extract(dict, "word", output) || Extract(dict, "euro", currency));
    ASSERT_EQ(app.log.lines.size(), 2u);
    EXPECT_EQ(app.log.lines[0].text, "Dictionary parsing error. No value with key 'x'");
    EXPECT_EQ(app.log.lines[1].text, "Dictionary parsing error. Value with key 'word' is String, Int32 expected.");
}
