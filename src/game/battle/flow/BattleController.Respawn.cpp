// From the player's death to his next life, with what he has bought meanwhile.
#include "game/battle/flow/BattleController.h"

#include "engine/rooms/Rooms.h"
#include "game/battle/stats/StatTable.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

VehicleEffect BoughtEffect(BonusType type) {
    constexpr float DURATION = 30;
    const auto effect = [&](VehicleEffect::ParameterType parameter, float factor, IEIcon icon) {
        return VehicleEffect(-1, parameter, VehicleEffect::ModifierType::Product, factor, DURATION,
                             Rooms::NetworkTime(), type, icon, -1);
    };
    return type == BonusType::Reload ? effect(VehicleEffect::ParameterType::RoF, 2, IEIcon::Bonus_ROF)
                                     : effect(VehicleEffect::ParameterType::Attack, 1.5f, IEIcon::Bonus_Attack);
}

} // namespace

// A battle that has ended meanwhile keeps its final scoreboard, and nobody comes back into it.
void BattleController::OnDeathAnimationDone() {
    if (!isBattleFinished) StatTable::Show(GameStat(), myPlayerId, StatTable::TableState::AfterDeath);
}

void BattleController::AfterCountdown() {
    if (myVehicle && !isBattleFinished) myVehicle->MakeRespawn(true, false);
}

void BattleController::OnVehicleRespawned(EventId, const EventInfo* info) {
    if (As<EventInfo_I>(info).int1 != myPlayerId) return;
    StatTable::Hide();
    ApplyAfterRespawnBonus();
}

void BattleController::RememberBonus(BonusType type, int price) {
    if (Instance()) Instance()->afterRespawnBonuses.push_back({type, price});
}

void BattleController::ApplyAfterRespawnBonus() {
    if (!myVehicle) return;
    for (const AfterRespawnBonus& bonus : std::exchange(afterRespawnBonuses, {})) {
        myVehicle->ApplyEffect(BoughtEffect(bonus.type));
    }
}

} // namespace game
