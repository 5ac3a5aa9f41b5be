#pragma once
#include <optional>
#include <span>

#include "engine/value/Value.h"

namespace game {

/// A bus event on its way to other players. Its payload is read by the receiver, once the sender was accepted.
struct NetworkEventAdapter {
    int eventId = 0;
    engine::Value::Bytes payload;

    static engine::Value::Bytes SerializeAdapter(const NetworkEventAdapter& adapter);
    static std::optional<NetworkEventAdapter> DeserializeAdapter(std::span<const std::uint8_t> bytes);
    bool operator==(const NetworkEventAdapter&) const = default;
};

} // namespace game
