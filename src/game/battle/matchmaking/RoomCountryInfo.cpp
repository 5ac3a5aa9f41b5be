/*
 * Judges whether a player's country suits a team, and converts a team's country and player count
 * to a block of fixed size and back.
 */
#include "game/battle/matchmaking/RoomCountryInfo.h"

#include "engine/value/ByteReader.h"
#include "game/battle/matchmaking/MatchMaker.h"

namespace game::Matchmaking {

using namespace engine;

namespace {
constexpr std::size_t SIZE = 10; ///< always, whatever the name's length
constexpr std::size_t LONGEST_NAME = 2;
} // namespace

std::string RoomCountryInfo::ToString() const {
    return fmt::format("RoomCountryInfo (country='{}', players={})", countryName, players);
}

bool RoomCountryInfo::DoesForCountry(const std::string& code) const {
    // An unclaimed team suits everyone. In team modes an ordinary country is compared by the
    // shared symbol, a special one by its own code.
    return IsShared() || MatchMaker::GetCorrectCountryForTeam(code) == countryName;
}

Value::Bytes RoomCountryInfo::Serialize(const RoomCountryInfo& info) {
    // A longer name might be cut by the resize below, so it is refused before anything is written.
    if (info.countryName.size() > LONGEST_NAME) throw std::invalid_argument("a team's country has two letters at most");
    ByteWriter out;
    out.Int32(info.players, ByteOrder::Big);
    out.Text(info.countryName, ByteOrder::Little);
    // Shorter contents are filled up with zero bytes.
    out.bytes.resize(SIZE);
    return out.bytes;
}

std::optional<RoomCountryInfo> RoomCountryInfo::Deserialize(std::span<const std::uint8_t> bytes) {
    ByteReader in(bytes);
    RoomCountryInfo info;
    info.players = in.Int32(ByteOrder::Big);
    info.countryName = in.Text(ByteOrder::Little);
    // Bytes that end too early or hold too long a name give no value.
    return in.Ok() && info.countryName.size() <= LONGEST_NAME ? std::optional(info) : std::nullopt;
}

} // namespace game::Matchmaking
