/*
 * Packs a bus event as its id followed by the raw payload, and takes it apart again. The payload
 * carries no length: it is whatever follows the id, so nothing may be appended after it.
 */
#include "game/core/events/NetworkEventAdapter.h"

#include "engine/value/ByteReader.h"

namespace game {

using namespace engine;

Value::Bytes NetworkEventAdapter::SerializeAdapter(const NetworkEventAdapter& adapter) {
    ByteWriter out;
    out.Int32(adapter.eventId);
    out.Raw(adapter.payload);
    return out.bytes;
}

std::optional<NetworkEventAdapter> NetworkEventAdapter::DeserializeAdapter(std::span<const std::uint8_t> bytes) {
    ByteReader in(bytes);
    const int eventId = in.Int32();
    // Too short for an id; an empty payload, however, is accepted.
    if (!in.Ok()) return std::nullopt;
    const auto payload = in.Raw(in.Left());
    return NetworkEventAdapter{eventId, {payload.begin(), payload.end()}};
}

} // namespace game
