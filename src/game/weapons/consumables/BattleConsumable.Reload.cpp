// How long a consumable or super weapon must recharge. The times stand in the catalogue.
#include "game/weapons/consumables/BattleConsumable.h"

#include "engine/core/Time.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/data/catalogue/ConsumableInfo.h"

namespace game {

using namespace engine;

namespace {
// Storing and taking back must build the same key, one for each item id.
std::string ReloadKey(int consumableId) { return fmt::format("Reload {}", consumableId); }
} // namespace

bool BattleConsumable::ReadyForUse() const { return Time::Now() >= readyTime; }

// The share of the wait that has passed: with a delay of 20 s and 5 s left it is 0.75. The clamp
// holds it at 1 once the time is over.
float BattleConsumable::ReloadProgress() const {
    const float delay = firstReload ? consumableInfo->firstDelay : consumableInfo->reloadTime;
    // Keeps a zero delay from being a divisor.
    if (std::abs(delay) < 1e-6f) return 0;
    return std::clamp(1 - static_cast<float>(readyTime - Time::Now()) / delay, 0.0f, 1.0f);
}

// True once for each change to ready: the exchange returns the old state and stores the new one,
// which is read next. The following call finds the old state already true.
bool BattleConsumable::Reloaded() { return !std::exchange(wasReadyBefore, ReadyForUse()) && wasReadyBefore; }

void BattleConsumable::KeepReload() const {
    if (auto* connection = BattleConnectManager::Instance()) {
        // TakeKeptReload reads these by position, so both must keep this order.
        connection->StoreValue(ReloadKey(id), Value::List{readyTime, firstReload});
    }
}

void BattleConsumable::TakeKeptReload() {
    const auto* connection = BattleConnectManager::Instance();
    const auto kept = connection ? connection->GetStoredValue(ReloadKey(id)) : std::nullopt;
    // With nothing stored the item keeps the times it has.
    if (!kept) return;
    readyTime = (*kept)[0].AsDouble();
    firstReload = (*kept)[1].AsBool();
}

} // namespace game
