// Which room one enters or makes. Whom one may meet there: MatchMaker.WhoMeetsWhom.cpp; the teams:
// MatchMaker.Teams.cpp.
#include "game/battle/matchmaking/MatchMaker.h"

#include "engine/core/Log.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

namespace {

GameMode ModeOf(const RoomInfo& room) { return static_cast<GameMode>(room.properties[RoomKey::GAME_MODE].AsInt()); }

// A room lacking one of these numbers can't be compared with what is sought, so SelectNewRoom
// skips it.
bool IsReadable(const RoomInfo& room) {
    return std::ranges::all_of(std::array{RoomKey::MAP, RoomKey::LEVEL, RoomKey::GAME_MODE},
                               [&](const char* key) { return room.properties[key].IsInteger(); });
}

/// The server leads all who ask for a new room in the same moment into one, so friends stay together. When that was a
/// hostile host's as well, only a name keeps him out of others' rooms.
std::string NameOfNewRoom() {
    // From the third miss PassesBy rejects every listed room, so a new one is asked for, still
    // without a name; from the fourth it gets a name of his own.
    if (MatchMaker::misses->afterJoining <= MatchMaker::MOST_MISSES) return {};
    return fmt::format("Own room {} {:.3f}", *ProfileInfo::profileId, Rooms::NetworkTime());
}

/// Any player can make a room with any numbers.
int CountIn(const RoomInfo& room, const char* key) { return std::clamp(room.properties[key].AsInt(), 0, 1000); }

} // namespace

// Draws a level, keeps the listed rooms that match it and takes the best of them. The draw can
// also change the bot chances, even when createIfNeeded is false, so a call does more than look.
MatchMaker::Choice MatchMaker::SelectNewRoom(MapId mapId, bool createIfNeeded, int vehicleGroup) {
    if (Rooms::State() != RoomState::InLobby) return {.name = {}, .playersCount = -1};
    const int level = GetMatchmakingGroup(vehicleGroup);
    // These point into the room list, which must not change before the name is copied out.
    std::vector<const RoomInfo*> matched;
    for (const RoomInfo& room : Rooms::RoomList()) {
        if (!IsReadable(room)) {
            Log::Error("Matchmaker.SelectRoom(): room has invalid parameters. Skipping.");
        } else if (room.properties[RoomKey::LEVEL].AsInt() == level &&
                   CheckRoomInfo(mapId, room, TotalPlacesBusyInRoom(room))) {
            matched.push_back(&room);
        }
    }
    // GetBestRoomFromMatched takes the first of equals, so this order settles ties: of two rooms
    // with the same rank the one with fewer busy places wins.
    std::ranges::stable_sort(matched, {}, [](const RoomInfo* room) { return TotalPlacesBusyInRoom(*room); });
    if (const RoomInfo* best = GetBestRoomFromMatched(matched, GetCorrectCountryForTeam(ProfileInfo::CountryCode()))) {
        return {best->name, TrimmedVehicleCountInRoom(*best)};
    }
    // The name stays empty even when a room is being made; the battle entry is reported only if
    // the request went out.
    if (createIfNeeded && CreateRoom(mapId, level)) GameManager::ReportBattleEntry(mapId);
    return {};
}

const RoomInfo* MatchMaker::FindListedRoom(const std::string& name) {
    const auto room = std::ranges::find(Rooms::RoomList(), name, &RoomInfo::name);
    return room == Rooms::RoomList().end() ? nullptr : &*room;
}

std::string MatchMaker::SelectExistingRoom(const std::string& name) {
    const RoomInfo* room = FindListedRoom(name);
    // The room is looked up again by name: one that has left the list, has filled up or is now
    // passed by gives an empty result.
    const bool fits = room && !PassesBy(name) && GameData::IsMode(ModeOf(*room)) &&
                      TotalPlacesBusyInRoom(*room) < *GameData::maxPlayers;
    return fits ? name : std::string();
}

void MatchMaker::CountMiss(bool wasRefused) {
    const std::string& room = Rooms::Room().name;
    // A refusal bars the room at once, a silent miss only the second time in a row. Silent misses
    // in A, B and A bar neither, as lastRoom holds just the latest.
    if (std::exchange(misses->lastRoom, room) == room || wasRefused) misses->rooms.insert(room);
    ++misses->afterJoining;
}

bool MatchMaker::CreateRoom(MapId mapId, int selectedGroup) {
    if (Rooms::State() != RoomState::InLobby) return false;
    // Countries(2) makes two unclaimed teams without players, the length that
    // CheckRoomCountryInfoArray demands. The lobbyProperties are the ones read when a listed room
    // is judged, so a new criterion belongs there too.
    Rooms::CreateRoom({.name = NameOfNewRoom(),
                       .isOpen = false,
                       .maxPlayers = *GameData::maxPlayers,
                       .properties = {{RoomKey::LEVEL, selectedGroup},
                                      {RoomKey::MAP, mapId},
                                      {RoomKey::GAME_MODE, GameData::Mode()},
                                      {RoomKey::RESERVED_COUNT, 0},
                                      {RoomKey::COUNTRIES, ToValue(Countries(2))},
                                      {RoomKey::BOT_COUNT, 0},
                                      {RoomKey::CREATION_TIME, Rooms::NetworkTime()},
                                      {RoomKey::NEXT_BONUS_REFRESH, 0.0},
                                      {RoomKey::MAP_BONUS_COUNT, 0},
                                      {RoomKey::EFFECT_ID, 1},
                                      {RoomKey::STAKE, 0},
                                      {RoomKey::GOLD_LEADER, 0},
                                      {RoomKey::AWARD_PERMISSION, false},
                                      {RoomKey::LAST_MASTER, -1}},
                       .lobbyProperties = {RoomKey::MAP, RoomKey::LEVEL, RoomKey::GAME_MODE, RoomKey::RESERVED_COUNT,
                                           RoomKey::COUNTRIES, RoomKey::BOT_COUNT}});
    return true;
}

bool MatchMaker::CheckRoomInfo(MapId mapId, const RoomInfo& room, int busy) {
    return room.properties[RoomKey::MAP].AsInt() == static_cast<int>(mapId) && room.isOpen && !PassesBy(room.name) &&
           GameData::IsMode(ModeOf(room)) && busy < *GameData::maxPlayers && RoomIsOpenForMe(room);
}

bool MatchMaker::RoomIsOpenForMe(const RoomInfo& room) {
    if (ModeOf(room) == GameMode::Deathmatch) return true;
    const auto countries = CountriesOf(room);
    // With 10 places, an unclaimed team or one of his country takes him at 4 players but not at 5.
    // A room without two readable teams is refused.
    return countries && countries->size() >= 2 && std::ranges::any_of(*countries, [](const auto& team) {
               return team.DoesForCountry(ProfileInfo::CountryCode()) && team.players < MaxPlayersPerTeam();
           });
}

const RoomInfo* MatchMaker::GetBestRoomFromMatched(const std::vector<const RoomInfo*>& rooms, const std::string& code) {
    // The lowest rank wins. After a miss that is the room with the most players: 7 gives -7 and
    // beats 3, which gives -3.
    const auto rank = [&](const RoomInfo* room) {
        // A host who sends everybody away stays alone, and friends are where others are.
        return misses->afterJoining > 0 ? -room->playerCount : CalcCountryMajorityForRoom(*room, code);
    };
    return rooms.empty() ? nullptr : *std::ranges::min_element(rooms, {}, rank);
}

/// By how much his side would outnumber the other.
int MatchMaker::CalcCountryMajorityForRoom(const RoomInfo& room, const std::string& code) {
    if (!GameData::IsTeamMode()) return TotalPlacesBusyInRoom(room);
    // Starts at a full room, so having no team for him weighs against a room. Of the teams open to
    // him the smallest counts: 2 there against 4 on the other side gives -2, which beats 3 against
    // 3.
    int mine = *GameData::maxPlayers;
    int others = 0;
    for (const auto& team : CountriesOf(room).value_or(Countries())) {
        if (team.DoesForCountry(code)) {
            mine = std::min(mine, std::max(team.players, 0));
        } else {
            others = std::max(others, team.players);
        }
    }
    return mine - others;
}

int MatchMaker::TotalPlacesBusyInRoom(const RoomInfo& room) {
    // The minimum of bots is added, not the room's own BOT_COUNT: 6 players, 1 reserved place and
    // a minimum of 2 make 9, however many bots are there.
    return room.playerCount + GetPlaceReserve(room) + (*GameData::isBotsEnabled ? *GameData::minBotCount : 0);
}

int MatchMaker::TrimmedVehicleCountInRoom(const RoomInfo& room) {
    // With 10 places, 6 players, 1 reserved place and 5 bots make 12, which is cut to 9.
    return std::min(room.playerCount + GetPlaceReserve(room) + TotalBotsInRoom(room), *GameData::maxPlayers - 1);
}

int MatchMaker::GetPlaceReserve(const RoomInfo& room) { return CountIn(room, RoomKey::RESERVED_COUNT); }
int MatchMaker::TotalBotsInRoom(const RoomInfo& room) { return CountIn(room, RoomKey::BOT_COUNT); }

int MatchMaker::TotalBotsInThisRoom() {
    if (Rooms::InRoom()) return TotalBotsInRoom(Rooms::Room());
    Log::Error("The bots of a room can't be counted outside it");
    return -1;
}

} // namespace game
