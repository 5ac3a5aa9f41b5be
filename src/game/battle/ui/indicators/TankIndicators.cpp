/*
 * Keeps the labels over the vehicles by player id and passes battle events on to them. Labels are
 * made ahead and hidden; `AddIndicator` takes one from that stock, binds it to a vehicle and
 * initialises it, and `RemoveIndicator` destroys it. In each late frame the visible labels are put
 * in order and claim room on the screen one after another. The static methods work through the
 * single instance, which also remembers the gold rush leader and his award.
 */
#include "game/battle/ui/indicators/TankIndicators.h"

#include <algorithm>

#include "engine/content/Content.h"
#include "engine/core/Time.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/GoldRush.h"
#include "game/battle/net/TankData.h"
#include "game/battle/ui/indicators/TankIndicator.h"
#include "game/core/DT.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void TankIndicators::OnCreated() {
    ClaimInstance();
    for (int i = 0; i < *GameData::maxPlayers; ++i) preloadedIndicators.emplace_back(&MakeIndicator());

    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&TankIndicators::OnMainTankAppeared>(this));
    Dispatcher::Subscribe(EventId::TankDamageApplied, On<&TankIndicators::OnTankDamageApplied>(this));
    Dispatcher::Subscribe(EventId::TankHealthChanged, On<&TankIndicators::OnTankHealthChanged>(this));
    Dispatcher::Subscribe(EventId::TankKilled, On<&TankIndicators::OnTankKilled>(this));
    // Without a place for messages in the prefab, chat commands are not listened to at all.
    if (tankIndicatorPrefab->chatMessageWrapper) {
        Dispatcher::Subscribe(EventId::BattleChatCommand, On<&TankIndicators::OnBattleChatCommand>(this));
    }
    Dispatcher::Subscribe(EventId::ConsumableUsed, On<&TankIndicators::OnConsumableUsed>(this));
}

void TankIndicators::OnLateFrame() {
    inView.clear();
    for (const auto& [playerId, indicator] : indicators) {
        if (indicator && indicator->Depth()) inView.push_back(indicator.Get());
    }
    // False sorts before true, so labels with a damage number come first and then the nearer ones:
    // one at 90 m with a number goes before a quiet one at 20 m, and that before one at 50 m. The
    // first in line keep their room.
    std::ranges::sort(inView, {},
                      [](const TankIndicator* each) { return std::pair(!each->ShowsDamage(), each->Depth()); });
    takenAreas.clear();
    for (TankIndicator* indicator : inView) indicator->TakeRoom(takenAreas);
}

TankIndicator& TankIndicators::MakeIndicator() {
    TankIndicator& indicator = Content::Instantiate(*tankIndicatorPrefab, &Object());
    indicator.SetHidden(true);
    return indicator;
}

// Null both without an instance and for a player who has no label.
TankIndicator* TankIndicators::GetIndicator(int playerId) {
    if (!HasInstance()) return nullptr;
    const auto found = Instance()->indicators.find(playerId);
    return found == Instance()->indicators.end() ? nullptr : found->second.Get();
}

TankIndicator* TankIndicators::AddIndicator(VehicleController& tank) {
    TankIndicators* keeper = Instance();
    if (!keeper) return nullptr;
    // A player has one label at most; overwriting the map entry alone would leave the old one in
    // the scene.
    RemoveIndicator(tank.PlayerId());
    // The stock is not refilled by removals, so it can run out; then one more is made on the spot.
    if (keeper->preloadedIndicators.empty()) keeper->preloadedIndicators.emplace_back(&keeper->MakeIndicator());
    TankIndicator& indicator = *keeper->preloadedIndicators.back();
    keeper->preloadedIndicators.pop_back();

    // Before `Init`, which reads the vehicle's data for the clan name and all the rest.
    indicator.Vehicle = &tank;
    indicator.Object().name = tank.data->playerName;
    indicator.SetHidden(false);
    // Shown as full until the first `TankHealthChanged` for this player.
    indicator.progressBar->SetPercentage(1);
    keeper->indicators[tank.PlayerId()] = &indicator;
    indicator.Init();
    return &indicator;
}

void TankIndicators::RemoveIndicator(const VehicleController& tank) {
    // After a reconnect the player's new vehicle may have its label before the old one ends.
    const TankIndicator* indicator = GetIndicator(tank.PlayerId());
    if (indicator && (!indicator->Vehicle || indicator->Vehicle == &tank)) RemoveIndicator(tank.PlayerId());
}

void TankIndicators::RemoveIndicator(int playerId) {
    TankIndicator* indicator = GetIndicator(playerId);
    if (!indicator) return;
    // Not put back into the stock, since `Init` may run only once on a label.
    Destroy(indicator->Object());
    Instance()->indicators.erase(playerId);
}

void TankIndicators::SetGoldRushAward(int award) {
    if (!HasInstance()) return;
    // Stored even when the leader has no label now, for `SetGoldRushLeader` to use later.
    Instance()->goldRushAward = award;
    if (TankIndicator* leader = GetIndicator(Instance()->goldLeaderId)) leader->SetAward(award);
}

void TankIndicators::SetGoldRushLeader(int newLeaderId) {
    if (!HasInstance()) return;
    // The former leader loses his award before the id changes, as he can no longer be found after
    // that. Naming the same leader again just clears and sets it anew.
    if (TankIndicator* former = GetIndicator(Instance()->goldLeaderId)) former->SetAward(0);
    Instance()->goldLeaderId = newLeaderId;
    SetGoldRushAward(Instance()->goldRushAward);
}

void TankIndicators::OnMainTankAppeared() {
    goldRushAward = GoldRush::Award(); // only now the server has told what he can win
    // The same leader is passed in again so that his label takes over the new award.
    SetGoldRushLeader(goldLeaderId);
}

void TankIndicators::OnTankDamageApplied(EventId, const EventInfo* info) {
    const auto& hit = As<EventInfo_U>(info); // victim, damage, attacker
    const int me = BattleController::MyPlayerId(), victimId = hit[0].AsInt();
    // Only the player's own hits on others show numbers; damage to himself is left out even when
    // he caused it.
    if (hit[2].AsInt() != me || victimId == me) return;
    if (TankIndicator* indicator = GetIndicator(victimId)) {
        indicator->AnimateLblPopupDamage(hit[1].AsInt());
    } else {
        DT::LogError("Попытка отобразить урон, Нет Indicator-а");
    }
}

void TankIndicators::OnTankHealthChanged(EventId, const EventInfo* info) {
    const auto& change = As<EventInfo_II>(info);
    TankIndicator* indicator = GetIndicator(change.int1);
    // A health change for a player without a label is passed over in silence, unlike a hit above,
    // which is logged.
    if (indicator && indicator->Vehicle) indicator->RedrawHealthBar(change.int2);
}

// Chat marks and used consumables are shown only for a human player whose label is not hidden; for
// others this is null and the event is dropped.
TankIndicator* TankIndicators::GetSpeaker(int playerId) {
    TankIndicator* indicator = GetIndicator(playerId);
    return indicator && indicator->Vehicle && !indicator->Vehicle->IsBot() && !indicator->Hidden() ? indicator
                                                                                                   : nullptr;
}

void TankIndicators::OnBattleChatCommand(EventId, const EventInfo* info) {
    const auto message = BattleChatPanelItemData::FromEvent(info);
    // An event that yields no message is treated like one without a speaker.
    if (TankIndicator* indicator = message ? GetSpeaker(message->networkPlayerId) : nullptr) {
        indicator->SetupChatMessage(*message);
    }
}

void TankIndicators::OnConsumableUsed(EventId, const EventInfo* info) {
    const auto& use = As<EventInfo_II>(info);
    if (TankIndicator* indicator = GetSpeaker(use.int1))
        indicator->SetupUsedConsumable({use.int1, use.int2, Time::RealNow()});
}

} // namespace game
