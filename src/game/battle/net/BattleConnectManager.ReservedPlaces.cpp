// The master keeps the place of a player whose connection broke for `reconnectTimeout` of the server's options. The
// places live in the room's properties, so that the
// next master knows them too.
#include "game/battle/net/BattleConnectManager.h"

#include "engine/rooms/Rooms.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/net/TankData.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/net/server/HttpManager.h"
#include "game/vehicles/VehicleController.h"

namespace game::Disconnect {

using namespace engine;

namespace {

// List and count go out in one call because ReservedPlaces reads no further than the count. With
// no places left, the list is replaced by an empty value and the count becomes 0.
void PublishReservedPlaces(const std::vector<PlayerDisconnectInfo>& places) {
    Value::List list;
    for (const PlayerDisconnectInfo& place : places) list.push_back(Value::Box(place));
    Rooms::SetRoomProperties({{RoomKey::RESERVED_PLACES, places.empty() ? Value() : Value(std::move(list))},
                              {RoomKey::RESERVED_COUNT, static_cast<int>(places.size())}});
}

} // namespace

// Reads the room's properties anew on each call and returns a copy. A change to the result reaches
// the room only through PublishReservedPlaces. With a list of three and a count of 2, only the
// first two are returned.
std::vector<PlayerDisconnectInfo> BattleConnectManager::ReservedPlaces() {
    const auto& properties = Rooms::Room().properties;
    std::vector<PlayerDisconnectInfo> places;
    for (const Value& item : properties[RoomKey::RESERVED_PLACES].AsList()) {
        // Any player can write the list, but only the master their number, which the lobby sees.
        if (std::ssize(places) >= properties[RoomKey::RESERVED_COUNT].AsInt()) break;
        // An entry of another type is skipped and does not use up the count.
        if (const auto* place = item.Unbox<PlayerDisconnectInfo>()) places.push_back(*place);
    }
    return places;
}

std::optional<PlayerDisconnectInfo> BattleConnectManager::GetDisconnectInfoForPlayer(int profileId) {
    const auto places = ReservedPlaces();
    const auto place = std::ranges::find(places, profileId, &PlayerDisconnectInfo::InnerId);
    return place == places.end() ? std::nullopt : std::optional(*place);
}

// Runs on the master when a player has left. Both marks are erased before the test, so each serves
// for one departure only: if the same player drops out later without notice, his place is kept.
void BattleConnectManager::ReservePlace(const TankData& leaver) {
    const bool hasSaidSo = normalDisconnect.erase(leaver.playerId) > 0;
    const bool wasKicked = kicked.erase(leaver.profileId) > 0;
    if (hasSaidSo || wasKicked || leaver.playerId == LastMasterId) return;
    auto places = ReservedPlaces();
    // The end is given in network time, not in this client's own clock, so that a later master can
    // compare it too.
    places.push_back({.InnerId = leaver.profileId,
                      .ReconnectTill = static_cast<float>(Rooms::NetworkTime() + *GameData::reconnectTimeout),
                      .TeamId = leaver.teamId});
    PublishReservedPlaces(places);
}

/// By accounts: who is just coming back is in the room already, and his place is still kept for him.
int BattleConnectManager::CountPlacesTaken(const std::vector<PlayerDisconnectInfo>& kept) const {
    // A set, so that an account with both a vehicle and a kept place counts once. Vehicles of
    // accounts 7 and 8 with kept places for 8 and 9 make three; if 9 has been kicked, two.
    std::set<int> accounts;
    for (const auto& [id, vehicle] : *BattleController::allVehicles) {
        if (vehicle && !vehicle->IsBot()) accounts.insert(vehicle->data->profileId);
    }
    for (const PlayerDisconnectInfo& place : kept) accounts.insert(place.InnerId);
    return static_cast<int>(std::ranges::count_if(accounts, [&](int account) { return !kicked.contains(account); }));
}

void BattleConnectManager::OnTankJoinedBattle(EventId, const EventInfo* info) {
    if (!IsMasterClient() || !IsEnabled()) return;
    const VehicleController* vehicle = BattleController::FindVehicle(As<EventInfo_I>(info).int1);
    auto places = ReservedPlaces();
    if (places.empty() || !vehicle || vehicle->IsBot()) return;
    const int profileId = vehicle->data->profileId;
    // Whoever has a kept place takes it up here and is never measured against the room's size.
    // Only a newcomer goes on to the count below.
    if (std::erase_if(places, [&](const auto& place) { return place.InnerId == profileId; }) > 0) {
        return PublishReservedPlaces(places);
    }
    // With maxPlayers at 4, four accounts with vehicles and one other kept place make 5, so the
    // newcomer has to go.
    if (CountPlacesTaken(places) <= Rooms::Room().maxPlayers) return;
    // Marked before the connection is closed: CountPlacesTaken leaves him out from now on, though
    // his vehicle may still be listed, and ReservePlace will keep nothing for him.
    kicked.insert(profileId);
    Rooms::ClosePlayerConnection(vehicle->PlayerId());
    Http::Manager::ReportStats("battle", "KickedByMaster",
                               {{"tankId", std::to_string(profileId)}, {"DisconnectCause", "Excess in room"}});
}

void BattleConnectManager::TrimReservedPlaces() {
    if (!IsMasterClient()) return CancelTimed();
    auto places = ReservedPlaces();
    std::erase_if(places, [](const auto& place) { return place.ReconnectTill < Rooms::NetworkTime(); });
    // Compared with the raw list, not with what ReservedPlaces returned, so entries that it passed
    // over also cause a new, shorter list to be written. If nothing has changed, neither
    // properties nor event are sent.
    if (places.size() == Rooms::Room().properties[RoomKey::RESERVED_PLACES].Size()) return;
    PublishReservedPlaces(places);
    Dispatcher::Send(EventId::RoomBusyListTrimmed, EventInfo_SimpleEvent());
}

} // namespace game::Disconnect
