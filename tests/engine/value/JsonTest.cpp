/*
 * Checks reading and writing of JSON: which kind a number gets, how texts are unescaped, which
 * line an error names and how values are laid out. Strict syntax is plain JSON; Content also takes
 * comments and trailing commas and can record the line of each value. A failed read leaves no
 * value, only the error and its line.
 */
#include "engine/value/Json.h"

#include <gmock/gmock.h>

#include <limits>

using namespace engine;

TEST(Json, KindsOfNumbersFollowTheText) {
    Json json = ReadJson(R"([1, -2147483648, 2147483648, 9223372036854775808, 1.0, 1e2, 0.1, true, null])");
    ASSERT_TRUE(json.Ok()) << json.error;
    // Values of different kinds are unequal, so this compares kinds too: whole numbers take
    // int32_t, then int64_t, and 2^63, which fits neither, becomes a double. A point or an
    // exponent makes a double at once.
    EXPECT_EQ(json.value, (Value::List{1, std::numeric_limits<int32_t>::min(), int64_t(2147483648),
                                       9223372036854775808.0, 1.0, 100.0, 0.1, true, Value()}));
}

TEST(Json, TextsAreUnescaped) {
    Json json = ReadJson(R"({"a\"b\u0041": "line\nnext \uD83D\uDE00 \\", "": ""})");
    ASSERT_TRUE(json.Ok()) << json.error;
    EXPECT_EQ(json.value["a\"bA"].AsText(), "line\nnext \U0001F600 \\");
    EXPECT_TRUE(json.value[""].IsText());
}

TEST(Json, ErrorsNameTheLine) {
    struct Case {
        std::string text;
        JsonSyntax syntax;
        // Where reading fails: for a comma too many, the line of the bracket after it; for a key
        // given twice, the line of the second.
        int line;
    } const cases[] = {
        {"", JsonSyntax::Strict, 1},
        {"{\n\"a\": 1,\n\"b\" 2\n}", JsonSyntax::Strict, 3},
        {"[1,\n2,\n]", JsonSyntax::Strict, 3},
        {"[1] // note", JsonSyntax::Strict, 1},
        {"[1]\n\n2", JsonSyntax::Strict, 3},
        {"{\"a\": [\n", JsonSyntax::Strict, 1},
        {"{\n\"a\": 1,\n\"a\": 2 }", JsonSyntax::Content, 3},
        {"\n\"\xFF\"", JsonSyntax::Strict, 2},
        {std::string(65, '['), JsonSyntax::Strict, 1},
        {std::string(1000000, '['), JsonSyntax::Content, 1},
    };
    for (const Case& wrong : cases) {
        Json json = ReadJson(wrong.text, wrong.syntax);
        EXPECT_FALSE(json.Ok()) << wrong.text.substr(0, 100);
        EXPECT_EQ(json.errorLine, wrong.line) << wrong.text.substr(0, 100);
        EXPECT_TRUE(json.value.IsNone());
    }
    // 64 levels are the most allowed. The limit has to stop a million brackets long before
    // recursion could use up the stack.
    EXPECT_TRUE(ReadJson(std::string(64, '[') + std::string(64, ']')).Ok());
}

TEST(Json, ContentKnowsTheLineOfEachValue) {
    JsonLines lines;
    Json json = ReadJson(R"(// A button.
{
  "at": [0,
    12.25
  ], /* two
  lines */ "text": "/* OK \" // */", // the label
  "/Child": {
    "id":
      7,
  },
}
)",
                         JsonSyntax::Content, lines);
    ASSERT_TRUE(json.Ok()) << json.errorLine << json.error;
    EXPECT_EQ(
        json.value,
        (Value::Table{{"at", Value::List{0, 12.25}}, {"text", "/* OK \" // */"}, {"/Child", Value::Table{{"id", 7}}}}));
    EXPECT_EQ(lines.line, 2);
    ASSERT_EQ(lines.inside.size(), 3u);
    EXPECT_EQ(lines.inside[0].line, 3);
    EXPECT_EQ(lines.inside[0].inside[1].line, 4);
    EXPECT_EQ(lines.inside[1].line, 6);
    EXPECT_EQ(lines.inside[2].line, 7);
    EXPECT_EQ(lines.inside[2].inside[0].line, 9);
}

TEST(Json, WritesInOrderAndWithoutLoss) {
    Value value = Value::Table{{"z", 1},
                               {"a", Value::List{0.1f, 0.1, 1e300, 5.0, int64_t(1) << 40, uint8_t(7)}},
                               {"text", "\"\\\n\x01 \u00E9 bad \xC3("},
                               {"none", Value()},
                               {"nan", std::nan("")},
                               {"at", glm::vec3(1, 2.5, 3)},
                               {"empty", Value::Table{}}};
    // Floats get the shortest digits for their own type, so 0.1f is written as 0.1. A byte that
    // isn't UTF-8 becomes the replacement character, and NaN, which JSON lacks, becomes null.
    EXPECT_EQ(WriteJson(value),
              R"({"z":1,"a":[0.1,0.1,1e+300,5,1099511627776,7],"text":"\"\\\n\u0001 é bad �(","none":null,"nan":null,)"
              R"("at":[1,2.5,3],"empty":{}})");
    EXPECT_EQ(WriteJson(Value::Table{{"a", Value::List{1, 2}}, {"b", Value::List{}}}, JsonLayout::Indented),
              "{\n  \"a\": [\n    1,\n    2\n  ],\n  \"b\": []\n}");

    // Doubles on which a reader that only estimates is off by one bit.
    for (double number :
         {0.1 + 0.2, 1.7976931348623157e308, 5e-324, 123456789.12345679, 8.41e21, 2.2250738585072014e-308})
        EXPECT_EQ(ReadJson(WriteJson(number)).value.AsDouble(), number);
}
