/*
 * Turns the record of a kept place into bytes and back. Both directions go through id, deadline
 * and team in this order, big-endian, and must be changed together.
 */
#include "game/battle/net/PlayerDisconnectInfo.h"

#include "engine/value/ByteReader.h"
#include "engine/value/WireNumbers.h"

namespace game::Disconnect {

using namespace engine;

Value::Bytes PlayerDisconnectInfo::Serialize(const PlayerDisconnectInfo& info) {
    ByteWriter out;
    out.Int32(info.InnerId, ByteOrder::Big);
    out.Float(info.ReconnectTill, ByteOrder::Big);
    out.Int32(info.TeamId, ByteOrder::Big);
    return out.bytes;
}

std::optional<PlayerDisconnectInfo> PlayerDisconnectInfo::Deserialize(std::span<const std::uint8_t> bytes) {
    ByteReader in(bytes);
    PlayerDisconnectInfo info;
    info.InnerId = in.Int32(ByteOrder::Big);
    info.ReconnectTill = wire_numbers::ReadFloat(in, ByteOrder::Big);
    info.TeamId = in.Int32(ByteOrder::Big);
    // The reads above are not checked one by one; a failure in the reader shows here and discards
    // the whole record.
    return in.Ok() ? std::optional(info) : std::nullopt;
}

} // namespace game::Disconnect
