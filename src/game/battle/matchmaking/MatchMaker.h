#pragma once
#include <array>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/core/PerApp.h"
#include "engine/rooms/RoomOptions.h"
#include "game/battle/matchmaking/MatchmakerRule.h"
#include "game/battle/matchmaking/RoomCountryInfo.h"
#include "game/data/MapId.h"

namespace game {

class TankData;

/// Decides which room a player joins and, on the master client, which team each vehicle gets. Rooms are told apart by
/// map, mode and level; players of a few special countries form teams of their own.
class MatchMaker {
public:
    // The room's level minus the vehicle's group
    static constexpr int BEFORE_PREVIOUS_GROUP_DELTA = -2;
    static constexpr int PREVIOUS_GROUP_DELTA = -1;
    static constexpr int CURRENT_GROUP_DELTA = 0;
    static constexpr int NEXT_GROUP_DELTA = 1;
    static constexpr int AFTER_NEXT_GROUP_DELTA = 2;
    static constexpr int SANDBOX_MATCHMAKING_GROUP = 100; ///< the level of the beginners' rooms
    static constexpr int SANDBOX_VEHICLE_GROUP = 1;
    static constexpr const char* REGULAR_TEAM_COUNTRY_SYMBOL = "**"; ///< all countries but the special ones

    using Countries = std::vector<Matchmaking::RoomCountryInfo>; ///< by team
    using TeamCounts = std::array<int, 2>;

    // --- From the server's options
    static void SetMatchmakerRules(const engine::Value& list);
    static void SetSpecialCountries(std::set<std::string> countries) { *specialCountries = std::move(countries); }
    static inline engine::PerApp<std::vector<MatchmakerRule>> matchmakerRules;
    static inline engine::PerApp<std::optional<MatchmakerRule>> currentRule; ///< of the last draw
    static inline engine::PerApp<std::set<std::string>> specialCountries;    ///< lower-case codes

    // --- Levels
    /// Draws the level of the room, and with it the kinds of bots that this client would add.
    static int GetMatchmakingGroup(int vehicleGroup);
    static const MatchmakerRule& SelectMatchmakerRule(); ///< there must be rules
    static int CalcGroupPriority(const MatchmakerRule& rule, int vehicleGroup, int level);

    // --- Rooms
    struct Choice {
        std::string name;     ///< empty: none fits, or one is being created
        int playersCount = 0; ///< to be shown; -1 outside the lobby
    };
    static Choice SelectNewRoom(MapId mapId, bool createIfNeeded, int vehicleGroup);
    /// The same name while the room is listed and fits, else an empty one.
    static std::string SelectExistingRoom(const std::string& name);
    /// It stays closed until its creator opens it. False when the service can't be asked now.
    static bool CreateRoom(MapId mapId, int selectedGroup);
    static const engine::RoomInfo* FindListedRoom(const std::string& name);
    static bool CheckRoomInfo(MapId mapId, const engine::RoomInfo& room, int busy);
    static bool RoomIsOpenForMe(const engine::RoomInfo& room);
    static const engine::RoomInfo* GetBestRoomFromMatched(const std::vector<const engine::RoomInfo*>& rooms,
                                                          const std::string& code);
    static int CalcCountryMajorityForRoom(const engine::RoomInfo& room, const std::string& code);
    static int TotalPlacesBusyInRoom(const engine::RoomInfo& room);
    /// With its bots, but never so many that the room looks full.
    static int TrimmedVehicleCountInRoom(const engine::RoomInfo& room);
    static int GetPlaceReserve(const engine::RoomInfo& room);
    static int TotalBotsInRoom(const engine::RoomInfo& room);
    static int TotalBotsInThisRoom(); ///< -1 outside a room

    // --- Battles that he did not get into, since he pressed "To battle!" or lost his line to one
    static constexpr int MOST_MISSES = 3; ///< then he asks for a new room: no number of hostile hosts keeps him out
    struct Misses {
        std::set<std::string> rooms; ///< that refused him: he passes them by
        std::string lastRoom;
        int afterJoining = 0; ///< the room let him in, but its host or the line kept him from the battle
    };
    static inline engine::PerApp<Misses> misses;
    /// Of the current room. Where host or line were only silent he may try once more: the room misses them soon.
    static void CountMiss(bool wasRefused);
    static bool PassesBy(const std::string& room) {
        return misses->afterJoining >= MOST_MISSES || misses->rooms.contains(room);
    }
    static bool MayTryAgain() { return misses->afterJoining <= MOST_MISSES + 1; }

    // --- Teams (MatchMaker.Teams.cpp)
    static int MaxPlayersPerTeam();
    /// By this client as master, by player id.
    static inline engine::PerApp<std::map<int, int>> teamsGiven;
    /// -1 when there is no place. May remove a bot to make one, and claims the team for the player's country.
    static int GetTeamForNewPlayer(const TankData& data);
    /// Vehicles, reserved places, and whom this client has given a team and whose vehicle is still to appear.
    static TeamCounts CountTeamMembers(bool realPlayers);
    static int SmallerTeam();
    /// For one more player: a bot leaves when the team is full.
    static bool MakePlaceInTeam(int teamId, int members);
    static bool KickBotFromTeam(int teamId);
    static bool IfCountryIsSpecial(const std::string& code) { return specialCountries->contains(code); }
    static std::string GetCorrectCountryForTeam(const std::string& code);
    static std::optional<Countries> CountriesOf(const engine::RoomInfo& room);
    static void PublishCountries(const Countries& countries);
    static bool CheckRoomCountryInfoArray(const std::optional<Countries>& countries);
    static bool EmptyTeamsPresent(const std::optional<Countries>& countries);

private:
    static engine::Value ToValue(const Countries& countries);
    static int GetTeamIdForNewPlayer(const TankData& data);
    static void CreateTeamIfNeeded(const std::string& country, int teamId, bool forBot);
    static void CountPlayer(TeamCounts& counts, int teamId) { ++counts[teamId != 0 ? 1 : 0]; }
    static void CountTeamMembersReservedPlaces(TeamCounts& counts);
};

} // namespace game
