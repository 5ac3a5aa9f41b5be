#pragma once
#include <optional>
#include <span>
#include <string>

#include "engine/value/Value.h"

namespace game::Matchmaking {

/// The country that a team of a room belongs to, and how many of it play there.
struct RoomCountryInfo {
    std::string countryName; ///< two letters; empty while nobody has claimed the team
    int players = 0;

    bool IsShared() const { return countryName.empty(); }
    /// Whether a player of this country may join the team.
    bool DoesForCountry(const std::string& code) const;
    std::string ToString() const;

    static engine::Value::Bytes Serialize(const RoomCountryInfo& info);
    static std::optional<RoomCountryInfo> Deserialize(std::span<const std::uint8_t> bytes);
    bool operator==(const RoomCountryInfo&) const = default;
};

} // namespace game::Matchmaking
