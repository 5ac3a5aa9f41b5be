#include "game/battle/flow/GoldRush.h"

#include "engine/rooms/Rooms.h"
#include "game/battle/bonuses/BonusDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/stats/PlacesAndVictory.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/battle/ui/indicators/TankIndicators.h"
#include "game/battle/ui/indicators/TopPanelValues.h"
#include "game/core/events/Dispatcher.h"
#include "game/net/server/BattleServer.h"

namespace game {

using namespace engine;

namespace {

/// Follows the room's properties; only the permission is this client's own.
struct GoldRushState {
    bool activated = false;
    int currentStake = 0;
    int leader = 0;
    bool awardPermission = false;
    int won = 0; ///< at the end of the own battle
};
PerApp<GoldRushState> rush;

} // namespace

void GoldRush::ActivateForBattle() {
    Disactivate();
    rush->activated = true;
    Dispatcher::Subscribe(EventId::GoldRushPlayerStakes, On<&OnPlayerStakes>());
    Dispatcher::Subscribe(EventId::TankOutOfTime, On<&OnVehicleOutOfTime>());
    Dispatcher::Subscribe(EventId::PlayerDisconnected, On<&OnVehicleOutOfTime>());
}

void GoldRush::Disactivate() {
    *rush = {};
    Dispatcher::Unsubscribe(EventId::GoldRushPlayerStakes, On<&OnPlayerStakes>());
    Dispatcher::Unsubscribe(EventId::TankOutOfTime, On<&OnVehicleOutOfTime>());
    Dispatcher::Unsubscribe(EventId::PlayerDisconnected, On<&OnVehicleOutOfTime>());
}

int GoldRush::TotalStake() { return rush->currentStake; }
int GoldRush::Leader() { return rush->leader; }
bool GoldRush::AwardPermission() { return rush->awardPermission; }

void GoldRush::SetTotalStake(int stake) {
    if (!rush->activated) return;
    rush->currentStake = stake;
    TankIndicators::SetGoldRushAward(stake);
    TopPanelValues::SetGoldRushAward(stake);
    if (stake != 0) return;
    SetAwardPermission(false);
    SetLeader(0);
}

void GoldRush::SetLeader(int playerId) {
    if (!rush->activated) return;
    rush->leader = playerId;
    TankIndicators::SetGoldRushLeader(playerId);
    ShowInTopPanel();
}

void GoldRush::SetAwardPermission(bool isPermitted) {
    if (!rush->activated) return;
    rush->awardPermission = isPermitted;
    ShowInTopPanel();
}

void GoldRush::ShowInTopPanel() {
    TopPanelValues::SwitchGoldRush(Leader() == BattleController::MyPlayerId() && AwardPermission());
}

void GoldRush::PlayerStake(int stake) {
    if (!rush->activated) return;
    Dispatcher::Send(EventId::GoldRushPlayerStakes, EventInfo_I(stake), Dispatcher::EventTargetType::ToMaster);
}

void GoldRush::OnPlayerStakes(EventId, const EventInfo* info) {
    if (!Rooms::IsMaster() || BattleController::allVehicles->size() < 2) return;
    Value::Table changes;
    if (TotalStake() == 0) {
        changes[RoomKey::GOLD_LEADER] = FindLeader(BattleController::GameStat());
        changes[RoomKey::AWARD_PERMISSION] = false;
    }
    const std::int64_t sum = std::int64_t{TotalStake()} + As<EventInfo_I>(info).int1;
    changes[RoomKey::STAKE] = static_cast<int>(std::clamp<std::int64_t>(sum, 0, MAX_AWARD));
    Rooms::SetRoomProperties(changes);
}

int GoldRush::FindLeader(const PlayerStats& statistics) {
    PlayerStatList rows;
    for (const auto& [id, row] : statistics) {
        if (row->playerId != BattleController::MyPlayerId()) rows.push_back(row);
    }
    SortByPlace(rows, false);
    return rows.empty() ? 0 : rows.front()->playerId;
}

/// Behind a dead line the room has not heard that the stake is gone, and another wins it.
void GoldRush::BookWin() {
    const int stake = std::exchange(rush->won, 0);
    if (stake > 0 && Rooms::AreRoomPropertiesConfirmed()) BattleServer::Instance().WinGoldRush(stake);
}

/// The leader's time is up, or he has gone. Only the winner's client knows of the permission. It clears the stake
/// inside this delivery, so the master hears of that before he hears of the leader's end, and drops nothing.
void GoldRush::OnVehicleOutOfTime(EventId, const EventInfo* info) {
    const int playerId = As<EventInfo_I>(info).int1;
    if (TotalStake() == 0 || playerId != Leader()) return;
    if (playerId == BattleController::MyPlayerId() && AwardPermission()) {
        rush->won = TotalStake();
        Dispatcher::Send(EventId::GoldAcquired, EventInfo_I(TotalStake()));
        Rooms::SetRoomProperties({{RoomKey::STAKE, 0}});
    } else if (const VehicleController* leader = BattleController::FindVehicle(playerId)) {
        BonusDispatcher::GenerateKillBonus(leader, nullptr);
    }
}

} // namespace game
