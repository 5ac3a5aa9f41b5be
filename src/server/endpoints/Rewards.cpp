// Rewards that a player claims in the hangar.
//
// A game that missed a reply asks again for what was paid already. That succeeds, pays nothing, and brings the game up
// to date.

#include "engine/math/Numbers.h"
#include "server/Endpoints.h"
#include "server/economy/Catalogue.h"
#include "server/economy/DailyGifts.h"

namespace server {

using engine::Value;

namespace {

void ReceiveTaskReward(Call& call) {
    Value dealt = call.Profile("DailyTasks");
    const Value::List tasks = dealt["tasks"].AsList();
    const bool isOfOneTask = call.form.Find("slot") != nullptr;
    const auto slot = static_cast<std::size_t>(call.Number("slot"));
    if (isOfOneTask ? slot >= tasks.size() : tasks.empty()) return call.Fail(ServerError::InvalidParameters);

    Value& claim = isOfOneTask ? dealt.EditTable()["tasks"].EditList()[slot] : dealt;
    const auto isPaid = [](const Value& one) { return one["isRewardReceived"].AsBool(); };
    if (isPaid(claim)) {
        TellHoldings(call);
    } else {
        const bool isEarned =
            isOfOneTask ? claim["progress"].AsInt() >= claim["amount"].AsInt() : std::ranges::all_of(tasks, isPaid);
        if (!isEarned || call.now >= claim["expirationTime"].AsInt64())
            return call.Fail(ServerError::InvalidParameters);
        call.Give(isOfOneTask ? claim["reward"][call.IsVip() ? "vip" : "base"] : claim);
        claim.EditTable()["isRewardReceived"] = true;
    }
    call.Change("DailyTasks", dealt);
}

/// One level at a time. The game shows the same amounts.
void PayLevelUpAward(Call& call) {
    const Value& rules = call.Options("GameData");
    const int paid = call.Profile("LastLevelUpAward").AsInt(1), level = paid + 1;
    const bool isPaidUnheard = call.form.Find("level") && call.Number("level") <= paid;
    if (isPaidUnheard || level > PlayerLevel(call)) {
        TellHoldings(call);
        return call.Change("LastLevelUpAward", paid);
    }
    if (!call.AreTerms({rules["levelUpAwardCoeffSilver"], rules["levelUpAwardCoeffGold"]})) return;
    call.Give(Silver(level * WholeNumber(rules["levelUpAwardCoeffSilver"], 500)));
    call.Give(Gold(
        engine::Ceil(static_cast<float>(level) * static_cast<float>(RealNumber(rules["levelUpAwardCoeffGold"], 1)))));
    call.Change("Fuel", call.Profile("MaxFuel").AsDouble());
    call.Change("LastLevelUpAward", level);
}

void PayGoldKit(Call& call) {
    const bool isPaid = call.Profile("GoldKitAwardIsObtained").AsBool(true);
    call.Give(Gold(isPaid ? 0 : call.Profile("GoldKitAwardVal").AsInt()));
    call.Change("GoldKitAwardIsObtained", true);
}

/// Only the game can know that the other one is installed; it is believed once, after a click.
void NoteGameOffer(Call& call, bool isInstalled) {
    const std::string id = call.Field("id");
    const Value& game = call.Options("BrimvaleOffer")["games"][id];
    Value offers = call.Profile("BrimvaleOffers");
    const std::string before = offers[id]["status"].AsText();
    if (!game["enabled"].AsBool() || (isInstalled && before.empty())) return call.Fail(ServerError::InvalidParameters);
    if (before == "installed") {
        TellHoldings(call);
    } else {
        if (isInstalled) call.Give(game["price"]);
        offers.EditTable()[id] = Value::Table{{"status", isInstalled ? "installed" : "clicked"}};
    }
    call.Change("BrimvaleOffers", offers);
}

} // namespace

std::vector<Endpoint> RewardEndpoints() {
    return {
        {"/dailyTasks/receive/reward", {}, ReceiveTaskReward},
        {"/player/getDailyBattleBonus", {}, TakeDailyBonus},
        {"/gamble/wheel/roll", {}, RollWheel},
        {"/gamble/wheel/reward", {}, TakeWheelAward},
        {"/player/getLevelUpAward", {}, PayLevelUpAward},
        {"/player/getNewbieGoldKitReward", {}, PayGoldKit},
        {"/brimvale/offers/click/", {"id"}, [](Call& call) { NoteGameOffer(call, false); }},
        {"/brimvale/offers/install/", {"id"}, [](Call& call) { NoteGameOffer(call, true); }},
    };
}

} // namespace server
