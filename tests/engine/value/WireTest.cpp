/*
 * Checks the binary format in which lists of values travel. WriteList gives bytes, or nothing if
 * the list breaks a limit or holds a type that wasn't registered; ReadList takes a message whole
 * or not at all. A registered type brings its own number, writer and reader, built on ByteWriter
 * and ByteReader.
 */
#include "engine/value/Wire.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

struct Country {
    int32_t players;
    std::string name;
    bool operator==(const Country&) const = default;
};

WireTypes TypesWithCountry() {
    WireTypes types;
    types.Register<Country>(
        82,
        [](const Country& country) {
            ByteWriter out;
            out.Int32(country.players, ByteOrder::Big);
            out.Text(country.name);
            return out.bytes;
        },
        [](std::span<const uint8_t> bytes) -> std::optional<Country> {
            ByteReader in(bytes);
            // The braces matter: they fix the order of the two reads, which the arguments of a
            // call in parentheses would not have. Ok is asked once at the end, since a failed read
            // spoils all later ones.
            Country country{in.Int32(ByteOrder::Big), in.Text()};
            return in.Ok() ? std::optional(country) : std::nullopt;
        });
    return types;
}

// Wraps the number 1 in as many lists as depth says.
Value Nested(int depth) { return depth == 0 ? Value(1) : Value(Value::List{Nested(depth - 1)}); }

} // namespace

TEST(Wire, ValuesComeOutAsTheyWentIn) {
    WireTypes types = TypesWithCountry();
    const Value::List list{Value(),
                           true,
                           uint8_t(200),
                           int16_t(-2),
                           -70000,
                           int64_t(1) << 40,
                           0.1f,
                           0.1,
                           "text",
                           glm::vec3(1, 2, 3),
                           glm::quat(4, 1, 2, 3),
                           Value::Bytes{1, 2},
                           Value::Table{{"z", 1}, {"a", Value::List{}}},
                           Value::Box(Country{258, "ru"})};
    auto bytes = WriteList(list, types);
    ASSERT_TRUE(bytes);
    EXPECT_EQ(ReadList(*bytes, types), list);
    // Entry 12 is the table; "z" still comes before "a", in the order of adding.
    EXPECT_EQ(ReadList(*bytes, types)->at(12).AsTable().begin()->first, "z");

    // Cut anywhere, a message is dropped as a whole; so is one with something behind its end.
    for (size_t length = 0; length < bytes->size(); ++length)
        EXPECT_FALSE(ReadList(std::span(*bytes).first(length), types)) << length;
    bytes->push_back(0);
    EXPECT_FALSE(ReadList(*bytes, types));
}

TEST(Wire, RegisteredTypesKeepTheirLayout) {
    // After the type's number 82 comes the size of its content, 10 = 4 + 4 + 2. Then follow 258
    // with the highest byte first, as 0 0 1 2, the text's length with the lowest first, and its
    // letters.
    EXPECT_EQ(WriteList({Value::Box(Country{258, "ru"})}, TypesWithCountry()),
              (Value::Bytes{12, 1, 0, 14, 82, 10, 0, 0, 0, 1, 2, 2, 0, 0, 0, 'r', 'u'}));
}

TEST(Wire, RefusesWhatMayNotTravel) {
    WireTypes types;
    EXPECT_FALSE(WriteList({Value::Box(Country{1, "ru"})}, types));
    EXPECT_TRUE(WriteList({std::string(60000, 'a')}, types));
    // The limit holds for the message as a whole, here 66000 letters.
    EXPECT_FALSE(WriteList({std::string(60000, 'a'), std::string(6000, 'a')}, types));
    EXPECT_FALSE(WriteList({std::string(70000, 'a')}, types));
    // Parentheses make a list of that many empty values; braces would make a list with one number.
    EXPECT_TRUE(WriteList(Value::List(MAX_WIRE_ENTRIES), types));
    EXPECT_FALSE(WriteList(Value::List(MAX_WIRE_ENTRIES + 1), types));
    EXPECT_TRUE(WriteList(Nested(MAX_WIRE_DEPTH).AsList(), types));
    EXPECT_FALSE(WriteList(Nested(MAX_WIRE_DEPTH + 1).AsList(), types));
}

TEST(Wire, ReaderStaysHarmlessAfterTheEnd) {
    const Value::Bytes bytes{1, 2, 3};
    ByteReader in(bytes);
    EXPECT_EQ(in.Int32(), 0);
    // Three bytes are still there, but after the failed Int32 nothing more is read.
    EXPECT_EQ(in.Byte(), 0);
    EXPECT_EQ(in.Text(), "");
    EXPECT_FALSE(in.Ok());

    // The length claims about four billion bytes where one follows.
    const Value::Bytes forged{0xFF, 0xFF, 0xFF, 0xFF, 'a'};
    ByteReader text(forged);
    EXPECT_EQ(text.Text(), "");
    EXPECT_FALSE(text.Ok());
}
