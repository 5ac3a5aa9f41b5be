#pragma once
#include <optional>
#include <span>

#include "engine/value/Value.h"

namespace game::Disconnect {

/// The place in a room that is kept for a player whose connection broke.
struct PlayerDisconnectInfo {
    int InnerId = 0;         ///< the player's profile id
    float ReconnectTill = 0; ///< network time
    int TeamId = 0;

    static engine::Value::Bytes Serialize(const PlayerDisconnectInfo& info);
    static std::optional<PlayerDisconnectInfo> Deserialize(std::span<const std::uint8_t> bytes);
    bool operator==(const PlayerDisconnectInfo&) const = default;
};

} // namespace game::Disconnect
