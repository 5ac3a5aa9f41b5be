/*
 * Pins down how event payloads are written to bytes, read back and shown as text. A table pairs
 * sample payloads with their exact bytes, and one loop serializes each, reads it back under the
 * outer ids of its ranges and then tries it one byte short. Further tests feed in malformed
 * messages, compare the payload made for an id with the one its sender expects, and check the bus
 * envelope and the declared sizes. The expected bytes are a wire contract, so a changed field
 * order or width fails here even if writing and reading still agree.
 */
#include "game/core/events/EventInfo.h"

#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/ui/modules/IECell.h"
#include "game/core/events/NetworkEventAdapter.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

// The format spec applies to each joined element, so {1, 255} becomes "01 ff", the form used in
// the table.
std::string Hex(const Value::Bytes& bytes) { return fmt::format("{:02x}", fmt::join(bytes, " ")); }

struct Layout {
    std::vector<int> ids; ///< first and last of the ranges that carry it
    std::shared_ptr<EventInfo> info;
    // What Serialize must give, in the form Hex prints.
    const char* bytes;
    // What ToString must give; it also names the row in failure messages.
    const char* text;
};

// Shared by the IE row and by the tests that damage or renumber an effect, so changing a value
// here changes the expected bytes of that row.
const VehicleEffect EFFECT(5, VehicleEffect::ParameterType::Speed, VehicleEffect::ModifierType::Product, 1.5f, 2, 10,
                           BonusItem::BonusType::None, IECell::IEIcon::None, 0);

// Byte order belongs to the class, not to the format as a whole: EventInfo_I writes 1 as 01 00 00
// 00, EventInfo_II as 00 00 00 01, and EventInfo_IID mixes both, with its integers high byte first
// and its double low byte first. A bool takes four bytes in EventInfo_IB but one in EventInfo_IIB.
// A text is preceded by its length in bytes, not letters, so "aж" counts 3.
std::vector<Layout> Layouts() {
    // All three coordinates are exact in binary, so their float bytes involve no rounding.
    const Vector3 point{1, -2, 0.5f};
    // clang-format off
    return {
        {{10, 99}, std::make_shared<EventInfo_SimpleEvent>(), "", "EventInfo_SimpleEvent"},
        {{0, 9, 100, 199}, std::make_shared<EventInfo_I>(1), "01 00 00 00", "EventInfo_I: int1 = 1"},
        {{200, 299}, std::make_shared<EventInfo_II>(1, -2),
         "00 00 00 01 ff ff ff fe", "EventInfo_II: int1 = 1, int2 = -2"},
        {{300, 399}, std::make_shared<EventInfo_IIV>(1, 2, point),
         "01 00 00 00 02 00 00 00 00 00 80 3f 00 00 00 c0 00 00 00 3f", "EventInfo_IIV"},
        {{400, 499}, std::make_shared<EventInfo_IV>(1, point),
         "01 00 00 00 00 00 80 3f 00 00 00 c0 00 00 00 3f", "EventInfo_IV"},
        {{500, 599}, std::make_shared<EventInfo_III>(1, 2, 3),
         "00 00 00 01 00 00 00 02 00 00 00 03", "EventInfo_III: int1 = 1, int2 = 2, int3 = 3"},
        {{600, 699}, std::make_shared<EventInfo_IIIV>(1, 2, 3, point),
         "01 00 00 00 02 00 00 00 03 00 00 00 00 00 80 3f 00 00 00 c0 00 00 00 3f", "EventInfo_IIIV"},
        {{700, 799}, std::make_shared<EventInfo_S>("aж"), "03 00 00 00 61 d0 b6", "EventInfo_S"},
        {{800, 899}, std::make_shared<EventInfo_IIII>(1, 2, 3, 4),
         "00 00 00 01 00 00 00 02 00 00 00 03 00 00 00 04",
         "EventInfo_IIII: int1 = 1, int2 = 2, int3 = 3, int4 = 4"},
        {{900, 999}, std::make_shared<EventInfo_B>(true), "01", "EventInfo_B: bool1 = True"},
        {{1000, 1099}, std::make_shared<EventInfo_IID>(1, 2, 1.0),
         "00 00 00 01 00 00 00 02 00 00 00 00 00 00 f0 3f", "EventInfo_IID"},
        {{1100, 1199}, std::make_shared<EventInfo_IE>(7, EFFECT),
         "07 00 00 00 05 00 00 00 04 01 00 00 c0 3f 00 00 00 40 00 00 00 00 00 00 24 40 00 00 00 00 00",
         "EventInfo_IE"},
        {{1200, 1299}, std::make_shared<EventInfo_IB>(1, true),
         "00 00 00 01 00 00 00 01", "EventInfo_IB: int1 = 1, bool1 = True"},
        {{1300, 1399}, std::make_shared<EventInfo_IIIIV>(1, 2, 3, 4, point),
         "01 00 00 00 02 00 00 00 03 00 00 00 04 00 00 00 00 00 80 3f 00 00 00 c0 00 00 00 3f", "EventInfo_IIIIV"},
        {{1400, 1499}, std::make_shared<EventInfo_BIIII>(true, 1, 2, 3, 4),
         "01 00 00 00 01 00 00 00 02 00 00 00 03 00 00 00 04 00 00 00", "EventInfo_BIIII"},
        {{1500, 1699}, std::make_shared<EventInfo_U>(Value::List{7, "a", true, point}),
         "0c 04 00 04 07 00 00 00 0a 01 00 61 01 01 08 00 00 80 3f 00 00 00 c0 00 00 00 3f", "EventInfo_U"},
        {{1700, 1799}, std::make_shared<EventInfo_IIB>(1, 2, true),
         "00 00 00 01 00 00 00 02 01", "EventInfo_IIB: int1 = 1, int2 = 2, bool1 = True"},
    };
    // clang-format on
}

} // namespace

class EventInfoTest : public AppFixture {};

TEST_F(EventInfoTest, EveryClassAsItTravels) {
    for (const Layout& row : Layouts()) {
        SCOPED_TRACE(row.text);
        EXPECT_EQ(row.info->ToString(), row.text);
        Value::Bytes bytes = row.info->Serialize().value();
        EXPECT_EQ(Hex(bytes), row.bytes);
        // Both ends of a range are tried, because a wrong bound in the choice of class shows there
        // first.
        for (const int id : row.ids) {
            const auto read = EventInfo::CommonDeserialize(id, bytes);
            // Stops the test here, since the next lines dereference the result.
            ASSERT_TRUE(read) << id;
            EXPECT_STREQ(read->Name(), row.info->Name()) << id;
            // Writing the read payload again compares all that travels without needing an equality
            // operator on the payload classes.
            EXPECT_EQ(read->Serialize(), bytes) << id;
        }
        // An empty payload can't be cut, and pop_back on an empty vector is undefined.
        if (bytes.empty()) continue;
        bytes.pop_back();
        EXPECT_FALSE(EventInfo::CommonDeserialize(row.ids.back(), bytes)) << "cut short";
    }
}

TEST_F(EventInfoTest, WhatPeersMayNotSend) {
    // 1800 is the first id after the last range in the table, 1700 to 1799.
    EXPECT_FALSE(EventInfo::CommonDeserialize(1800, {}));
    EXPECT_TRUE(app.log.Has("Dispatcher: unknown event id (1800)"));

    const auto isRead = [](int id, Value::Bytes bytes) { return EventInfo::CommonDeserialize(id, bytes) != nullptr; };
    // The length is a signed integer, low byte first, so four ff bytes read as -1.
    EXPECT_FALSE(isRead(700, {0xff, 0xff, 0xff, 0xff, 'a'})) << "a text of negative length";
    // This length is 2147483647 with a single byte behind it.
    EXPECT_FALSE(isRead(700, {0xff, 0xff, 0xff, 0x7f, 'a'})) << "a text longer than the message";
    Value::Bytes effect = EventInfo_IE(7, EFFECT).Serialize().value();
    // Offset 8 follows the integer 7 and the effect's id, four bytes each, and holds the parameter
    // type.
    effect[8] = 99;
    EXPECT_FALSE(isRead(1100, effect)) << "no such parameter";
    // The bytes hold an integer value, but the payload's outermost value has to be a list.
    EXPECT_FALSE(isRead(1500, {static_cast<std::uint8_t>(ValueKind::Int32), 0, 0, 0, 0})) << "no list";

    // EventInfo_I needs four bytes; the fifth doesn't make the read fail.
    EXPECT_TRUE(isRead(100, {1, 0, 0, 0, 9})) << "bytes beyond the layout are ignored";
    const auto flag = EventInfo::CommonDeserialize(900, Value::Bytes{2});
    // A nonzero byte other than 1 still counts as true.
    EXPECT_TRUE(As<EventInfo_B>(flag.get()).bool1);
    // Writing can fail too: a boxed object of an unregistered type gives no bytes instead of a
    // partial message.
    EXPECT_FALSE(EventInfo_U({Value::Box(std::string("of no registered type"))}).Serialize());
}

/// The class follows from the id's hundred, so an event that is sent with another one can't be read.
TEST_F(EventInfoTest, WhatTravelsIsSentAsItIsRead) {
    for (const EventId id : ValuesOf<EventId>()) {
        const auto read = EventInfo::Make(static_cast<int>(id));
        // Ids without a sender and ids whose payload is EventInfo_U are passed over. If Make gives
        // null, the cast gives null as well, so the id is still checked and not skipped.
        if (FindEventSender(id) && !dynamic_cast<EventInfo_U*>(read.get())) {
            EXPECT_TRUE(IsPayloadOf(id, read.get())) << NameOf(id);
        }
    }
}

TEST_F(EventInfoTest, AReceivedEffectGetsAFreshId) {
    VehicleEffect sent = EFFECT;
    sent.SetId(0);
    const auto read = EventInfo::CommonDeserialize(1100, EventInfo_IE(7, sent).Serialize().value());
    const VehicleEffect& effect = As<EventInfo_IE>(read.get()).effect;
    EXPECT_GT(effect.Id(), 0) << "a fresh one";
    // 2 + 10: the times arrive unchanged although the id was replaced.
    EXPECT_EQ(effect.EndTime(), 12);
}

TEST_F(EventInfoTest, ABusMessageReadsBackUnlessItIsCut) {
    const NetworkEventAdapter message{11, EventInfo_SimpleEvent().Serialize().value()};
    const Value::Bytes bytes = NetworkEventAdapter::SerializeAdapter(message);
    // Only the id 11 is written, low byte first, because a simple event has an empty payload.
    EXPECT_EQ(Hex(bytes), "0b 00 00 00");
    EXPECT_EQ(NetworkEventAdapter::DeserializeAdapter(bytes), message);
    // Three bytes can't hold the four-byte id.
    EXPECT_FALSE(NetworkEventAdapter::DeserializeAdapter(std::span(bytes).first(3)));
}

TEST(EventInfoSizeTest, DeclaredSizesAreThoseThatTravel) {
    // The template parameter gives access to the static SIZE of the concrete class.
    // Default-constructed payloads are enough, as these layouts have a fixed length whatever the
    // values.
    const auto check = []<class Info>(const Info& info) {
        EXPECT_EQ(info.Serialize()->size(), Info::SIZE) << info.Name();
    };
    check(EventInfo_IIV());
    check(EventInfo_IIIV());
    check(EventInfo_IIIIV());
    check(EventInfo_BIIII());
    check(EventInfo_IE());
}
