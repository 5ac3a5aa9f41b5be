// Into which room the player goes, how long a room takes players, and how its master gives them their teams.
#include "game/battle/flow/GameManager.h"

#include "engine/rooms/Rooms.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/matchmaking/MatchMaker.h"
#include "game/battle/matchmaking/RoomInfoManager.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/net/TankData.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/events/EventInfo.h"
#include "game/data/options/GameData.h"

namespace game {

using namespace engine;

// Runs on the event and also straight from StartSequence, which catches up on a list that came
// while the controller was not ready yet. The order of preference is the last room, then the
// previewed one, then a new choice.
void GameManager::OnRoomListReceived() {
    const Ref keeper(BattleConnectManager::Instance());
    if (BattleController::PlayerInBattle() && keeper->FirstConnect()) {
        return BattleController::EndBattle(BattleController::EndBattleCause::AlreadyInBattle);
    }
    // Others' vehicles come with the room, and can't be made before their templates are loaded.
    if (Rooms::State() != RoomState::InLobby || !Ref(BattleController::Instance())->IsReady()) return;
    Rooms::RefreshClock();
    const std::string& last = keeper->LastRoomName();
    if (MatchMaker::FindListedRoom(last) && !MatchMaker::PassesBy(last)) return JoinRoom(last);
    const std::string previewed = MatchMaker::SelectExistingRoom(RoomInfoManager::SelectRoomOrDefault(mapId));
    // One miss after joining is enough to drop the previewed room and let SelectNewRoom decide.
    if (previewed.empty() || MatchMaker::misses->afterJoining > 0) return JoinNewRoom();
    JoinRoom(previewed);
}

void GameManager::JoinRoom(const std::string& name) {
    // An empty name means that no room was chosen to join, so no routine starts.
    if (!name.empty()) Start(JoinRoomRoutine(name));
}

// Takes the name by value, since the routine lives on over frames while the caller's string may
// change or go.
Routine GameManager::JoinRoomRoutine(std::string name) {
    const RoomInfo* room = MatchMaker::FindListedRoom(name);
    if (!room || !room->isOpen) co_return JoinNewRoom();
    // Read before the first wait, because `room` points into a list that may be replaced
    // meanwhile.
    const auto map = static_cast<MapId>(room->properties[RoomKey::MAP].AsInt());
    // Must be set before the request, as OnJoinRoomFailed reads it to know which room refused.
    askedRoom = name;
    Rooms::JoinRoom(name);
    while (Rooms::State() == RoomState::Joining) co_yield NextFrame;
    // After a refusal another room may already have been entered by a newer routine, so the name
    // is compared and only the room asked for here is reported.
    if (Rooms::InRoom() && Rooms::Room().name == name) ReportBattleEntry(map);
}

void GameManager::OnJoinRoomFailed() {
    MatchMaker::misses->rooms.insert(askedRoom); // the list may show it for another second
    JoinNewRoom();
}

/// An old room takes no more players, so that it ends some time.
Routine GameManager::AgeRoom() {
    if (!Rooms::Room().isVisible) co_return;
    const double creationTime = Rooms::Room().properties[RoomKey::CREATION_TIME].AsDouble();
    co_yield Seconds(1);
    for (; Rooms::IsMaster(); co_yield Seconds(1)) {
        const double age = Rooms::NetworkTime() - creationTime;
        // The lifetime is in minutes: at 10, a room stays open up to an age of 600 seconds. A
        // negative age, with a creation time ahead of the network clock, closes the room as well.
        if (age >= 0 && age <= *GameData::BattleRoomLifetime * 60) continue;
        Rooms::SetVisible(false);
        Rooms::SetOpen(false);
        co_return;
    }
}

void GameManager::OnFirstRequestToMaster(EventId, const EventInfo* info) {
    const auto* data = As<EventInfo_U>(info)[0].Unbox<TankData>();
    if (!data || !Rooms::IsMaster()) return;
    // The answer goes to the id inside the data, which is why FirstSpawn fills in `playerId`
    // before it asks.
    Dispatcher::Send(EventId::TakeYourTeamId, EventInfo_I(MatchMaker::GetTeamForNewPlayer(*data)),
                     Dispatcher::EventTargetType::ToSpecific, data->playerId);
}

void GameManager::RecalcCountryMembers() {
    if (!Rooms::IsMaster()) return;
    auto countries = MatchMaker::CountriesOf(Rooms::Room());
    if (!MatchMaker::CheckRoomCountryInfoArray(countries)) return;
    const MatchMaker::TeamCounts counts = MatchMaker::CountTeamMembers(true);
    // Indexes the countries by team, so they need at least as many entries as there are team
    // counts.
    for (std::size_t team = 0; team < counts.size(); ++team) (*countries)[team].players = counts[team];
    MatchMaker::PublishCountries(*countries);
}

} // namespace game
