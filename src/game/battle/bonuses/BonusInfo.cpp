/*
 * Packs a bonus's info into bytes and reads it back in the same field order and byte orders, so
 * both methods must change together.
 */
#include "game/battle/bonuses/BonusInfo.h"

#include "engine/value/ByteReader.h"
#include "engine/value/ByteWriter.h"
#include "engine/value/WireNumbers.h"

namespace game {

using namespace engine;

Value::Bytes BonusInfo::Serialize(const BonusInfo& info) {
    ByteWriter out;
    out.Int32(info.amount, ByteOrder::Big);
    out.Double(info.appearanceTime, ByteOrder::Little);
    out.Int32(info.ownerId, ByteOrder::Big);
    // Index 0 is left out, giving 16 bytes instead of 20; the reader then keeps its default of 0.
    if (info.pointIndex > 0) out.Int32(info.pointIndex, ByteOrder::Big);
    return out.bytes;
}

std::optional<BonusInfo> BonusInfo::Deserialize(std::span<const std::uint8_t> bytes) {
    ByteReader in(bytes);
    BonusInfo info;
    info.amount = in.Int32(ByteOrder::Big);
    info.appearanceTime = wire_numbers::ReadDouble(in);
    info.ownerId = in.Int32(ByteOrder::Big);
    if (in.Left() > 0) info.pointIndex = in.Int32(ByteOrder::Big);
    // A negative amount spoils the whole reading, just as missing bytes do, and the caller gets
    // nothing.
    if (info.amount < 0) in.Fail();
    return in.Ok() ? std::optional(info) : std::nullopt;
}

} // namespace game
