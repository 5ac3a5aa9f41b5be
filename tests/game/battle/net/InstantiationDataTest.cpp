/*
 * Checks the records and payloads from which battle objects are made: what they hold, and when
 * they are refused. A payload is a plain list of values, so reading it as another kind has to
 * throw instead of giving a half-filled object. Byte records are pinned to exact sizes and
 * layouts, and every shorter input must fail.
 */
#include "game/battle/net/InstantiationData.h"

#include "game/battle/matchmaking/RoomCountryInfo.h"

namespace {

using namespace engine;
using namespace game;

TEST(InstantiationDataTest, APayloadIsReadOnlyAsItsOwnKind) {
    TankData data;
    data.playerName = "Ωmega";
    const Value::List bot = InstantiationDataBot::Create(data, BotBehaviours::Fighter, 12.5, 0, 7)->GetObjectArray();
    EXPECT_EQ(bot, (Value::List{Value::Box(data), 1, 12.5, 0, 7}));
    EXPECT_THROW(InstantiationDataBase::Parse<InstantiationDataPlayer>(bot), std::exception);
    EXPECT_THROW(InstantiationDataPlayer::Create(data, 3, 7)->AsBot(), std::exception);

    const Value::List weapon{2, 14, 905, Vector3(1, 2, 3)};
    EXPECT_EQ(InstantiationDataBase::Parse<InstantiationDataSuperWeapon>(weapon)->TargetId, 905);
    EXPECT_THROW(InstantiationDataBase::Parse<InstantiationDataSuperWeapon>({2, 14, 905, "up"}), std::exception);
}

TEST(InstantiationDataTest, AVehicleThatLacksAParameterIsRefused) {
    EXPECT_THROW(TankData{VehicleInfo::Parameters()}, std::invalid_argument);
}

TEST(InstantiationDataTest, RecordsHaveTheirSizesAndNoneIsReadFromLess) {
    const Value::Bytes tank = TankData::Serialize({});
    ASSERT_EQ(tank.size(), 104u);
    for (std::size_t size = 0; size < tank.size(); ++size)
        EXPECT_FALSE(TankData::Deserialize(std::span(tank).first(size)));

    EXPECT_EQ(BonusInfo::Serialize({.pointIndex = 0}).size(), 16u);
    EXPECT_EQ(BonusInfo::Deserialize(BonusInfo::Serialize({.pointIndex = 3}))->pointIndex, 3);

    using Matchmaking::RoomCountryInfo;
    // The number comes first with its high byte first, then the length 2 with its low byte first,
    // then the characters. The two byte orders differ, and a change to either breaks the layout.
    EXPECT_EQ(RoomCountryInfo::Serialize({"**", 3}), (Value::Bytes{0, 0, 0, 3, 2, 0, 0, 0, '*', '*'}));
    EXPECT_THROW(RoomCountryInfo::Serialize({"abc", 3}), std::exception);
}

} // namespace
