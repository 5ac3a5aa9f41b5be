/*
 * Checks enums whose macros also supply their names, in a namespace and inside a class. ValuesOf
 * lists the values, NameOf turns one into text and ParseEnum reads it back, giving nothing for a
 * text it can't take as a whole. Flag enums join several names with commas.
 */
#include "engine/value/Enum.h"

#include <gmock/gmock.h>

namespace {

constexpr int FIRST_BATTLE_EVENT = 500;

// Entries without a value count on from the one before, also after a named constant: Shown is 11
// and BattleEnd 501.
ENUM(EventId, int, None = 0, Loaded = 10, Shown, BattleStart = FIRST_BATTLE_EVENT, // the rest follows
     BattleEnd, Broken = -1, Copy = Loaded)
FLAG_ENUM(Sides, uint32_t, None = 0, Left = 1 << 0, Right = (1 << 1), Top = 0x20000, Both = Left | Right,
          Last = 0x80000000)

class Robot {
public:
    ENUM_IN_CLASS(Weight, uint8_t, Small, Medium, Big)
    FLAG_ENUM_IN_CLASS(Hands, uint8_t, Left = 1, Right = 2)
};

} // namespace

using namespace engine;
using testing::ElementsAre;

TEST(Enum, NamesAndValuesFollowTheList) {
    EXPECT_THAT(ValuesOf<EventId>(), ElementsAre(EventId::None, EventId::Loaded, EventId::Shown, EventId::BattleStart,
                                                 EventId::BattleEnd, EventId::Broken, EventId::Copy));
    EXPECT_EQ(NameOf(EventId::Shown), "Shown");
    EXPECT_EQ(NameOf(EventId::BattleEnd), "BattleEnd");
    EXPECT_EQ(NameOf(EventId::Broken), "Broken");
    // Copy has the value of Loaded, and the first name in the list wins.
    EXPECT_EQ(NameOf(EventId::Copy), "Loaded");
    EXPECT_EQ(NameOf(EventId(77)), "77");
    EXPECT_EQ(NameOf(Robot::Weight::Big), "Big");
}

TEST(Enum, ParsesNamesAndOnRequestAnyCaseAndNumbers) {
    EXPECT_EQ(ParseEnum<EventId>(" BattleEnd "), EventId::BattleEnd);
    EXPECT_EQ(ParseEnum<EventId>("battleend"), std::nullopt);
    EXPECT_EQ(ParseEnum<EventId>("battleend", {.anyCase = true}), EventId::BattleEnd);
    EXPECT_EQ(ParseEnum<EventId>("77"), std::nullopt);
    EXPECT_EQ(ParseEnum<EventId>("77", {.numbers = true}), EventId(77));
    EXPECT_EQ(ParseEnum<EventId>("77x", {.numbers = true}), std::nullopt);
    EXPECT_EQ(ParseEnum<EventId>(""), std::nullopt);
    // 256 is a number but doesn't fit into uint8_t.
    EXPECT_EQ(ParseEnum<Robot::Weight>("256", {.numbers = true}), std::nullopt);
    EXPECT_EQ(ParseEnum<Robot::Weight>("Medium"), Robot::Weight::Medium);
}

TEST(Enum, FlagsAreJoined) {
    EXPECT_EQ(NameOf(Sides::Left | Sides::Top), "Left, Top");
    // A name for several bits goes before the names of the single ones, so Left and Right appear
    // as Both.
    EXPECT_EQ(NameOf(Sides::Left | Sides::Right | Sides::Last), "Both, Last");
    // Bit 4 has no name, so the whole value is written as a number, 1 + 4.
    EXPECT_EQ(NameOf(Sides::Left | Sides(4)), "5");
    EXPECT_EQ(NameOf(Sides::None), "None");
    EXPECT_EQ(NameOf(Robot::Hands(0)), "0");
    EXPECT_EQ(ParseEnum<Sides>("Left, Last"), Sides::Left | Sides::Last);
    EXPECT_EQ(ParseEnum<Sides>("Left, Bottom"), std::nullopt);
    // An empty text isn't None, although that name exists.
    EXPECT_EQ(ParseEnum<Sides>(""), std::nullopt);
    EXPECT_EQ(Sides::Both & ~Sides::Left, Sides::Right);
}
