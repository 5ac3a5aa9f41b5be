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

void StatTable::ShowAfterDeathPart() {
    RefreshHastenButton();
    if (counter->IsActive()) return; // back from a cancelled exit: it is still the same death
    counter->StartTimer(BattleController::SecondsUntilRespawn(), !exitCounter->IsActive());
    RefreshBonusButtons();
}

void StatTable::BonusBuyingInfo::SetPrice(int gold) {
    if (blocked) return;
    price = gold;
    RefreshButton();
}

void StatTable::BonusBuyingInfo::SetBlocked(bool isBlocked) {
    blocked = isBlocked;
    RefreshButton();
}

void StatTable::BonusBuyingInfo::SetLoading(bool isLoading) {
    loading = isLoading;
    RefreshButton();
}

void StatTable::BonusBuyingInfo::RefreshButton() {
    priceLabel->SetText(std::to_string(price));
    button->SetActivated(ProfileInfo::CanBuy(game::Price::Gold(price)) && !blocked && !loading);
}

void StatTable::SetLoading(bool flag) {
    Prepare();
    isLoading = flag;
    buyAttack.SetLoading(flag);
    buyReload.SetLoading(flag);
    btnHasten->SetActivated(!flag);
}

void StatTable::RefreshBonusButtons() {
    const bool isLastLife = BattleController::TimeRemaining() <= BattleController::SecondsUntilRespawn();
    for (BonusBuyingInfo* bonus : {&buyAttack, &buyReload}) {
        bonus->SetBlocked(isLastLife);
        bonus->SetPrice(currentBonusPrice);
    }
}

void StatTable::RefreshHastenButton() {
    if (lblHastenPrice) lblHastenPrice->SetText(std::to_string(*GameData::hastenPrice));
    btnHasten->SetActivated(BattleController::IsEarlyRespawnFree() ||
                            ProfileInfo::CanBuy(Price::Gold(*GameData::hastenPrice)));
}

void StatTable::OnHasten() {
    if (counter->IsActive() && BattleController::BuyEarlyRespawn()) counter->MoveToEnd();
}

void StatTable::OnBuyBonusClick(Ui2dItem& item) {
    constexpr std::string_view PREFIX = "btnBuyBonus";
    if (isLoading || !counter->IsActive()) return;
    const std::string& name = item.Object().name;
    if (!name.starts_with(PREFIX)) return DT::Log("Incorrect button name for buying bonus");
    const std::string kind = name.substr(PREFIX.size());
    if (kind != "Attack" && kind != "Reload") {
        return DT::LogError("Unknown bonus type from button name ({0} = {1})", name, kind);
    }
    const BonusType type = kind == "Attack" ? BonusType::Attack : BonusType::Reload;
    BonusBuyingInfo& bonus = type == BonusType::Attack ? buyAttack : buyReload;
    const int price = bonus.Price();
    if (bonus.Blocked() || !ProfileInfo::WriteoffBalance(Price::Gold(price))) return;

    bonusBought = true;
    BattleController::RememberBonus(type, currentBonusPrice);
    bonus.SetBlocked(true);
    currentBonusPrice = rules::NextPrice(currentBonusPrice, rules::BONUS_PRICE_INCREASE_RATIO);
    buyAttack.SetPrice(currentBonusPrice);
    buyReload.SetPrice(currentBonusPrice);
    RefreshHastenButton();

    BattleServer::Instance().BuyRespawnBonus(type, price);
    BattleReports::GoldSpent(GAEvent::Category::RespawnBonusBuying, price);
    BattleReports::BonusPurchase(type);
    BattleReports::Purchase(GAEvent::Category::RespawnBonusBuying);
}

} // namespace game
