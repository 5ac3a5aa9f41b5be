// Who holds the stake of the gold rush and who wins it. When its leader is destroyed it falls to the ground:
// BonusDispatcher.KillRewards.cpp.
#include "game/battle/flow/GoldRush.h"

#include "engine/rooms/Rooms.h"
#include "game/battle/bonuses/BonusDispatcher.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/battle/ui/indicators/TankIndicators.h"
#include "game/battle/ui/indicators/TopPanelValues.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/net/server/BattleServer.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

/// Follows the room's properties; only the permission is this client's own.
struct GoldRushState {
    bool activated = false;
    int currentStake = 0;
    int leader = 0;
    bool awardPermission = false;
    int won = 0;              ///< at the end of the own battle
    bool isAbandoned = false; ///< at the last look
};
PerApp<GoldRushState> rush;

Value::Table NewLeader() {
    return {{RoomKey::GOLD_LEADER, GoldRush::FindLeader(BattleController::GameStat())},
            {RoomKey::AWARD_PERMISSION, false}};
}

/// Its leader left while the master's line was dead, or who picked it up was cut off before he could say so.
bool IsAbandoned() {
    // What is in the room may still be loading, and alone nobody can win it.
    if (!BattleController::MyVehicle() || BattleController::allVehicles->size() < 2) return false;
    if (GoldRush::TotalStake() == 0 || BattleController::FindVehicle(GoldRush::Leader())) return false;
    return std::ranges::none_of(Ref(BonusDispatcher::Instance())->BonusItems(), [](const Ref<BonusItem>& item) {
        return item && item->bonusType == BonusType::GoldRush;
    });
}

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
int GoldRush::Award() { return std::min(TotalStake(), BattleServer::Instance().options.mostStake); }
int GoldRush::Leader() { return rush->leader; }
bool GoldRush::AwardPermission() { return rush->awardPermission; }

void GoldRush::SetTotalStake(int stake) {
    if (!rush->activated) return;
    rush->currentStake = stake;
    TankIndicators::SetGoldRushAward(Award());
    TopPanelValues::SetGoldRushAward(Award());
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
    Value::Table changes = TotalStake() == 0 ? NewLeader() : Value::Table();
    const std::int64_t sum = std::int64_t{TotalStake()} + As<EventInfo_I>(info).int1;
    changes[RoomKey::STAKE] = static_cast<int>(std::clamp<std::int64_t>(sum, 0, MAX_AWARD));
    Rooms::SetRoomProperties(changes);
}

/// Twice in a row, since it may just have been dropped or picked up.
void GoldRush::FindHeir() {
    const bool wasAbandoned = std::exchange(rush->isAbandoned, IsAbandoned());
    if (wasAbandoned && rush->isAbandoned) Rooms::SetRoomProperties(NewLeader());
}

int GoldRush::FindLeader(const PlayerStats& statistics) {
    PlayerStatList rows;
    for (const auto& [id, row] : statistics) {
        if (row->playerId != BattleController::MyPlayerId()) rows.push_back(row);
    }
    SortByPlace(rows, false);
    return rows.empty() ? 0 : rows.front()->playerId;
}

/// The new leader gets the time to defend the stake, and starts from his own side. The clock and the permission are
/// those of this client's player: a bot takes neither.
void VehicleController::TakeGoldRushBonus() {
    if (!IsMine() || !*GameData::IsGoldRushEnabled) return;
    if (IsMain()) {
        const float missingTime = *GameData::goldRushMinTime - static_cast<float>(BattleController::TimeRemaining());
        if (missingTime > 0) BattleController::ProlongGameForFree(missingTime);
        GoldRush::SetAwardPermission(true);
    }
    Rooms::SetRoomProperties({{RoomKey::GOLD_LEADER, PlayerId()}});
    if (isAvailable) MakeRespawn(false); // who has died meanwhile comes back by his countdown
}

/// Another wins it when the room has not heard that it is gone, behind a dead line, or has it back: the master may have
/// added to it before he heard. A new one would have a leader.
void GoldRush::BookWin() {
    const int stake = std::exchange(rush->won, 0);
    const bool isBack = TotalStake() > 0 && Leader() == 0;
    if (stake > 0 && Rooms::AreRoomPropertiesConfirmed() && !isBack) BattleServer::Instance().WinGoldRush(stake);
}

/// The leader's time is up, or he has gone. Only the winner's client knows of the permission. It clears the stake
/// inside this delivery, so the master hears of that before he hears of the leader's end, and drops nothing.
void GoldRush::OnVehicleOutOfTime(EventId, const EventInfo* info) {
    const int playerId = As<EventInfo_I>(info).int1;
    if (TotalStake() == 0 || playerId != Leader()) return;
    if (playerId == BattleController::MyPlayerId() && AwardPermission()) {
        rush->won = TotalStake();
        Dispatcher::Send(EventId::GoldAcquired, EventInfo_I(Award()));
        Rooms::SetRoomProperties({{RoomKey::STAKE, 0}});
    } else if (const VehicleController* leader = BattleController::FindVehicle(playerId)) {
        BonusDispatcher::GenerateKillBonus(leader, nullptr);
    }
}

} // namespace game
