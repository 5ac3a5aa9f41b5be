#pragma once
#include <optional>
#include <span>

#include "engine/value/Value.h"

namespace game {

/// What the players of a room are told about one bonus.
struct BonusInfo {
    int amount = 0;            ///< gold, silver, experience or stake; 1 for a missile; else 0
    double appearanceTime = 0; ///< network time in seconds
    int pointIndex = 0;        ///< of the map's bonus points; means nothing for a dropped bonus
    int ownerId = 0;           ///< the killed player who dropped it; 0 for a map bonus

    static engine::Value::Bytes Serialize(const BonusInfo& info);
    static std::optional<BonusInfo> Deserialize(std::span<const std::uint8_t> bytes);
    bool operator==(const BonusInfo&) const = default;
};

} // namespace game
