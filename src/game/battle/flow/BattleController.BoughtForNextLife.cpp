// What a player can buy after his death to be stronger when he comes back: more damage, or a higher rate of fire. The
// scoreboard sells it (StatTable.BetweenLives.cpp) at a price that doubles (BattlePrices.h), the server charges it
// (economy/BattleCharges.cpp).
#include "game/battle/flow/BattleController.h"

#include "engine/core/Time.h"
#include "engine/rooms/Rooms.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

constexpr double BOUGHT_BONUS_DURATION = 30; ///< seconds of the next life

VehicleEffect BoughtEffect(const BattleController::AfterRespawnBonus& bonus) {
    const auto effect = [&](VehicleEffect::ParameterType parameter, float factor, IEIcon icon) {
        return VehicleEffect(-1, parameter, VehicleEffect::ModifierType::Product, factor,
                             static_cast<float>(bonus.duration), Rooms::NetworkTime(), bonus.type, icon, -1);
    };
    return bonus.type == BonusType::Reload ? effect(VehicleEffect::ParameterType::RoF, 2, IEIcon::Bonus_ROF)
                                           : effect(VehicleEffect::ParameterType::Attack, 1.5f, IEIcon::Bonus_Attack);
}

} // namespace

void BattleController::RememberBonus(BonusType type, int price) {
    if (Instance()) Instance()->afterRespawnBonuses.push_back({type, price, BOUGHT_BONUS_DURATION});
}

void BattleController::ApplyAfterRespawnBonus() {
    if (!myVehicle || afterRespawnBonuses.empty()) return;
    runningBonuses = std::exchange(afterRespawnBonuses, {});
    runningSince = Time::Now();
    for (const AfterRespawnBonus& bonus : runningBonuses) myVehicle->ApplyEffect(BoughtEffect(bonus));
}

/// A line may have been dead before this life began. What is left of their time comes with his return.
void BattleController::KeepRunningBonuses() {
    const bool isAlive = myVehicle && myVehicle->IsAvailable();
    for (AfterRespawnBonus bonus : std::exchange(runningBonuses, {})) {
        bonus.duration -= Time::Now() - runningSince;
        if (isAlive && bonus.duration > 0) afterRespawnBonuses.push_back(bonus);
    }
}

} // namespace game
