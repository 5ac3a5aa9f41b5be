// What the scoreboard shows and sells between two lives: the countdown, the way back at once, bonuses for the next
// life. The rules stand in BattleController.Respawn.cpp.
#include "game/battle/stats/StatTable.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/BattleReports.h"
#include "game/battle/ui/Counter.h"
#include "game/core/DT.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/BattleServer.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "rules/BattlePrices.h"

namespace game {

using namespace engine;

namespace {
constexpr int SHORTEST_LIFE = 3; ///< seconds: for less of the battle nothing is sold, no more than overtime
} // namespace

// Runs at each showing after a death. The hasten button is set anew even when the countdown is
// already running, since gold and time may have changed meanwhile.
void StatTable::ShowAfterDeathPart() {
    RefreshHastenButton();
    if (counter->IsActive()) return; // back from a cancelled exit: it is still the same death
    counter->StartTimer(BattleController::SecondsUntilRespawn(), !exitCounter->IsActive());
    RefreshBonusButtons();
}

// A blocked bonus ignores a new price, so one that was just bought keeps showing what it cost
// while the other goes up.
void StatTable::BonusBuyingInfo::SetPrice(int gold) {
    if (blocked) return;
    price = gold;
    RefreshButton();
}

void StatTable::BonusBuyingInfo::SetBlocked(bool isBlocked) {
    blocked = isBlocked;
    RefreshButton();
}

// OnFrame gets here through RefreshByTimeLeft, so label and button are touched only when the flag
// really flips.
void StatTable::BonusBuyingInfo::SetTooLate(bool flag) {
    if (std::exchange(isTooLate, flag) != flag) RefreshButton();
}

void StatTable::BonusBuyingInfo::SetLoading(bool isLoading) {
    loading = isLoading;
    RefreshButton();
}

void StatTable::BonusBuyingInfo::RefreshButton() {
    priceLabel->SetText(std::to_string(price));
    button->SetActivated(ProfileInfo::CanBuy(game::Price::Gold(price)) && !Blocked() && !loading);
}

void StatTable::SetLoading(bool flag) {
    // Prepare assigns both bonus records anew, so it has to run before the flag is set; a first
    // run later would wipe it out.
    Prepare();
    isLoading = flag;
    buyAttack.SetLoading(flag);
    buyReload.SetLoading(flag);
    btnHasten->SetActivated(CanHasten());
}

void StatTable::RefreshBonusButtons() {
    for (BonusBuyingInfo* bonus : {&buyAttack, &buyReload}) {
        // Unblocking comes first, for SetPrice does nothing on a blocked bonus.
        bonus->SetBlocked(false);
        bonus->SetPrice(currentBonusPrice);
    }
    RefreshByTimeLeft();
}

void StatTable::RefreshHastenButton() {
    if (lblHastenPrice) lblHastenPrice->SetText(std::to_string(*GameData::hastenPrice));
    btnHasten->SetActivated(CanHasten());
}

void StatTable::RefreshByTimeLeft() {
    const int untilNextLife = std::min(counter->CurrentCount(), counter->CountAtStart()); // it begins above its start
    // Battle time left after the respawn: with 12 seconds to go and a countdown of 10 it is 2,
    // below SHORTEST_LIFE, so both bonuses close. A closed one opens again at 4, while an open one
    // stays open at 3.
    const int timeToFight = BattleController::TimeRemaining() - untilNextLife;
    for (BonusBuyingInfo* bonus : {&buyAttack, &buyReload}) {
        // The two clocks' seconds change at different moments: what was closed opens only for one second more.
        bonus->SetTooLate(timeToFight < SHORTEST_LIFE + (bonus->IsTooLate() ? 1 : 0));
    }
    btnHasten->SetActivated(CanHasten());
}

bool StatTable::CanHasten() const {
    if (isLoading) return false;
    return BattleController::IsEarlyRespawnFree() || (BattleController::TimeRemaining() >= SHORTEST_LIFE &&
                                                      ProfileInfo::CanBuy(Price::Gold(*GameData::hastenPrice)));
}

void StatTable::OnHasten() {
    // The purchase stands last in the chain, so it is tried only while the countdown runs and
    // hastening is allowed.
    if (counter->IsActive() && CanHasten() && BattleController::BuyEarlyRespawn()) counter->MoveToEnd();
}

void StatTable::OnBuyBonusClick(Ui2dItem& item) {
    constexpr std::string_view PREFIX = "btnBuyBonus";
    if (isLoading || !counter->IsActive()) return;
    const std::string& name = item.Object().name;
    if (!name.starts_with(PREFIX)) return DT::Log("Incorrect button name for buying bonus");
    // The scene object's name chooses the bonus: btnBuyBonusAttack leaves Attack. Renaming the
    // button in the scene breaks the purchase.
    const std::string kind = name.substr(PREFIX.size());
    if (kind != "Attack" && kind != "Reload") {
        return DT::LogError("Unknown bonus type from button name ({0} = {1})", name, kind);
    }
    const BonusType type = kind == "Attack" ? BonusType::Attack : BonusType::Reload;
    BonusBuyingInfo& bonus = type == BonusType::Attack ? buyAttack : buyReload;
    const int price = bonus.Price();
    // The write-off is the second test, so a click on a blocked bonus takes no gold.
    if (bonus.Blocked() || !ProfileInfo::WriteoffBalance(Price::Gold(price))) return;

    // Tells OnMyTankRespawned to open both bonuses again for the next death.
    bonusBought = true;
    BattleController::RememberBonus(type, currentBonusPrice);
    bonus.SetBlocked(true);
    currentBonusPrice = rules::NextPrice(currentBonusPrice, rules::BONUS_PRICE_INCREASE_RATIO);
    buyAttack.SetPrice(currentBonusPrice);
    buyReload.SetPrice(currentBonusPrice);
    // The gold just spent may be missing now for the hasten price.
    RefreshHastenButton();

    BattleServer::Instance().BuyRespawnBonus(type, price);
    BattleReports::GoldSpent(GAEvent::Category::RespawnBonusBuying, price);
    BattleReports::BonusPurchase(type);
    BattleReports::Purchase(GAEvent::Category::RespawnBonusBuying);
}

} // namespace game
