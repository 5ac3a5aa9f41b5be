// More time for the player who pays for it, or who has to defend the stake of the gold rush. The server charges him:
// economy/BattleCharges.cpp.
#include "game/battle/flow/BattleController.h"

#include "game/battle/flow/GoldRush.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/stats/StatTable.h"
#include "game/battle/ui/indicators/TopPanelValues.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/VehicleController.h"
#include "rules/BattlePrices.h"

namespace game {

using namespace engine;

namespace {
constexpr double OFFER_ENDS = 3; ///< seconds before the battle does
constexpr double LONGEST_BATTLE_TIME = 10'000;
} // namespace

int BattleController::CurrentProlongPrice() { return Instance() ? Instance()->currentProlongPrice : 0; }

bool BattleController::CanPayProlongation() const { return ProfileInfo::CanBuy(Price::Gold(currentProlongPrice)); }

// Shows the offer when the time left falls to ProlongTimeShow and takes it away in the last
// seconds. With a ProlongTimeShow of 30, it can be seen from 30 down to 3 seconds. In the lessons
// battleDuration is infinite, so the time left never gets that low.
void BattleController::OfferProlongation() {
    if (!myVehicle) return;
    const double timeLeft = battleDuration - timeInBattleNetwork;
    if (timeLeft < OFFER_ENDS) {
        if (TopPanelValues::CriticalTime()) TopPanelValues::ShowCriticalTime(false, 0);
        return;
    }
    if (StatTable::State() == StatTable::TableState::ExitWaiting) {
        mayShowCriticalTime = true; // again, when he stays
        return;
    }
    if (!mayShowCriticalTime || !*GameData::IsProlongTimeEnabled || timeLeft > *GameData::ProlongTimeShow) return;
    // Cleared even if he cannot pay, so the offer is tried once and not on each call. New gold, a
    // prolongation or the exit table arms it again.
    mayShowCriticalTime = false;
    if (CanPayProlongation() && !myVehicle->DoubleExperience()) {
        TopPanelValues::ShowCriticalTime(true, currentProlongPrice);
    }
}

void BattleController::OnGoldAcquired() {
    // An offer on screen is left as it is. Otherwise new gold may have made the price affordable,
    // so it is tested again.
    if (!TopPanelValues::CriticalTime()) mayShowCriticalTime = CanPayProlongation();
}

// Gives time by turning both clocks back, while battleDuration stays. With 600 seconds in all, 580
// passed and an addition of 60, the clock goes to 520 and the time left from 20 to 80.
void BattleController::ProlongGameForMoney() {
    BattleController* self = Instance();
    if (!self) return;
    // Kept before the price rises, because the stake below is half of what he paid this time.
    // Whole numbers: 25 gives 12.
    const int paid = self->currentProlongPrice;
    self->currentProlongPrice = rules::NextPrice(paid, rules::PROLONG_PRICE_INCREASE_RATIO);
    self->timeInBattleEngine -= *GameData::prolongTimeAddition;
    self->timeInBattleNetwork -= *GameData::prolongTimeAddition;
    TopPanelValues::ShowCriticalTime(false, 0);
    // Comes after the rise, so it asks whether he can pay the next price.
    self->mayShowCriticalTime = self->CanPayProlongation();
    GoldRush::PlayerStake(paid / 2);
    Dispatcher::Send(EventId::GameProlonged, EventInfo_SimpleEvent());
}

void BattleController::ProlongGameForFree(float seconds) {
    BattleController* self = Instance();
    if (!self) return;
    // The time is changed only while FirstConnect holds; the offer is reset and the event sent in
    // either case. The price does not rise.
    if (Ref(BattleConnectManager::Instance())->FirstConnect()) {
        // The clamp keeps the clock from going below zero: 40 seconds passed less 60 gives 0 and
        // not -20, so the battle never has more left than its full duration.
        for (double* time : {&self->timeInBattleEngine, &self->timeInBattleNetwork}) {
            *time = std::clamp(*time - seconds, 0.0, LONGEST_BATTLE_TIME);
        }
    }
    TopPanelValues::ShowCriticalTime(false, 0);
    self->mayShowCriticalTime = self->CanPayProlongation();
    Dispatcher::Send(EventId::GameProlonged, EventInfo_SimpleEvent());
}

} // namespace game
