// Which team a vehicle gets. The first player of a team claims it for his country, or for all ordinary countries.
#include "game/battle/matchmaking/MatchMaker.h"

#include "engine/core/Log.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/net/TankData.h"
#include "game/data/options/GameData.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;
using Matchmaking::RoomCountryInfo;

// Whole division: 10 places give 5 a team, and so do 11.
int MatchMaker::MaxPlayersPerTeam() { return *GameData::maxPlayers / 2; }

// Outside team modes the result is empty, the same value that marks an unclaimed team. In them a
// special country keeps its own code, while the others share one symbol.
std::string MatchMaker::GetCorrectCountryForTeam(const std::string& code) {
    if (!GameData::IsTeamMode()) return {};
    return IfCountryIsSpecial(code) ? code : REGULAR_TEAM_COUNTRY_SYMBOL;
}

// No value means that the property is not a list, which GetTeamIdForNewPlayer treats differently
// from a list that is too short. Items of another type are dropped, so check the size before
// indexing by team.
std::optional<MatchMaker::Countries> MatchMaker::CountriesOf(const RoomInfo& room) {
    const Value& list = room.properties[RoomKey::COUNTRIES];
    if (!list.IsList()) return {};
    Countries countries;
    for (const Value& item : list.AsList()) {
        if (const auto* team = item.Unbox<RoomCountryInfo>()) countries.push_back(*team);
    }
    return countries;
}

Value MatchMaker::ToValue(const Countries& countries) {
    Value::List list;
    for (const RoomCountryInfo& team : countries) list.push_back(Value::Box(team));
    return list;
}

void MatchMaker::PublishCountries(const Countries& countries) {
    Rooms::SetRoomProperties({{RoomKey::COUNTRIES, ToValue(countries)}});
}

bool MatchMaker::CheckRoomCountryInfoArray(const std::optional<Countries>& countries) {
    if (countries && countries->size() >= 2) return true;
    Log::Error("{}", countries ? "Incorrect RoomCountryInfo[] length" : "RoomCountryInfo[] is NULL");
    return false;
}

bool MatchMaker::EmptyTeamsPresent(const std::optional<Countries>& countries) {
    // A missing or short list counts as having an empty team.
    return !CheckRoomCountryInfoArray(countries) || std::ranges::any_of(*countries, &RoomCountryInfo::IsShared);
}

int MatchMaker::GetTeamForNewPlayer(const TankData& data) {
    // His earlier team is forgotten first, or the count made for the new choice could include him.
    teamsGiven->erase(data.playerId);
    const int teamId = GetTeamIdForNewPlayer(data);
    if (teamId < 0) return teamId;
    const bool isBot = BotDispatcher::IsBotId(data.playerId);
    CreateTeamIfNeeded(GetCorrectCountryForTeam(data.country), teamId, isBot);
    // Until his vehicle appears this entry holds his place in CountTeamMembers, so that the next
    // player to ask is not given the same one. Bots and returning players are not entered.
    if (!isBot && !BattleConnectManager::GetDisconnectInfoForPlayer(data.profileId)) teamsGiven[data.playerId] = teamId;
    return teamId;
}

int MatchMaker::GetTeamIdForNewPlayer(const TankData& data) {
    if (!GameData::IsTeamMode()) return 0;
    // A returning player goes back to his old team before members or countries are looked at.
    if (const auto place = BattleConnectManager::GetDisconnectInfoForPlayer(data.profileId)) return place->TeamId;
    const auto countries = CountriesOf(Rooms::Room());
    if (!countries) return 0;
    if (!CheckRoomCountryInfoArray(countries)) return -1;

    const TeamCounts counts = CountTeamMembers(false);
    const int preferred = SmallerTeam();
    if (BotDispatcher::IsBotId(data.playerId)) return preferred;
    const auto isHis = [&](int team) { return (*countries)[team].DoesForCountry(data.country); };
    // The country is tested first, since MakePlaceInTeam may remove a bot, and none should leave a
    // team that he can't join.
    const auto takes = [&](int team) { return isHis(team) && MakePlaceInTeam(team, counts[team]); };
    if (IfCountryIsSpecial(data.country)) {
        // If neither team is his this picks 1, which takes() then refuses, giving -1.
        const int team = isHis(0) ? 0 : 1;
        return takes(team) ? team : -1;
    }
    if (takes(preferred)) return preferred;
    return takes(1 - preferred) ? 1 - preferred : -1;
}

void MatchMaker::CreateTeamIfNeeded(const std::string& country, int teamId, bool forBot) {
    auto countries = CountriesOf(Rooms::Room());
    // Only an unclaimed team gets a country, so the first claim stands; bots make none.
    if (forBot || !countries || teamId >= std::ssize(*countries) || !(*countries)[teamId].IsShared()) return;
    (*countries)[teamId].countryName = country;
    PublishCountries(*countries);
}

MatchMaker::TeamCounts MatchMaker::CountTeamMembers(bool realPlayers) {
    TeamCounts counts{};
    for (const auto& [id, vehicle] : *BattleController::allVehicles) {
        if (BotDispatcher::Stays(vehicle) && !(realPlayers && vehicle->IsBot()))
            CountPlayer(counts, vehicle->data->teamId);
    }
    for (const auto& [id, team] : *teamsGiven) {
        // FindPlayer drops those who have left, and FindVehicle those whose vehicle exists, so
        // nobody is counted both here and in the loop above.
        if (Rooms::FindPlayer(id) && !BattleController::FindVehicle(id)) CountPlayer(counts, team);
    }
    CountTeamMembersReservedPlaces(counts);
    return counts;
}

int MatchMaker::SmallerTeam() {
    const TeamCounts counts = CountTeamMembers(false);
    // With 3 against 2 the new one goes to team 1; a tie gives team 0.
    return counts[1] < counts[0] ? 1 : 0;
}

void MatchMaker::CountTeamMembersReservedPlaces(TeamCounts& counts) {
    for (const auto& place : BattleConnectManager::ReservedPlaces()) CountPlayer(counts, place.TeamId);
}

} // namespace game
