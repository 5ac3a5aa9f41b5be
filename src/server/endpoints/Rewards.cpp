// Rewards that a player claims in the hangar.
//
// A game that missed a reply asks again for what was paid already. That succeeds, pays nothing, and brings the game up
// to date.

#include "server/Endpoints.h"
#include "server/economy/DailyBonus.h"
#include "server/economy/DailyTasks.h"
#include "server/economy/FortuneWheel.h"
#include "server/economy/Gifts.h"
#include "server/economy/NewbieKits.h"
#include "server/economy/PlayerLevel.h"

namespace server {

using engine::Value;

namespace {

void RateGame(Call& call) {
    const Value& award = call.Options("GameData")["rateGame"];
    if (award["enabled"].AsBool() && !call.Profile("RatedForBonus").AsBool()) call.Give(award["price"]);
    call.Change("RatedForBonus", true);
    call.Change("IsGameRated", true);
}

/// The game asks after each won battle as long as the reward is open, so that lapses with the third no.
void DeclineRating(Call& call) {
    constexpr int MOST_REFUSALS = 3;
    const int refusals = call.Profile("RatingRefusals").AsInt() + 1;
    call.account.profile["RatingRefusals"] = refusals;
    call.Change("IsGameRated", true);
    if (refusals >= MOST_REFUSALS) call.Change("RatedForBonus", true);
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
        {"/dailyTasks/receive/reward", {}, PayDailyTask},
        {"/player/getDailyBattleBonus", {}, TakeDailyBonus},
        {"/gamble/wheel/roll", {}, RollWheel},
        {"/gamble/wheel/reward", {}, TakeWheelAward},
        {"/player/getLevelUpAward", {}, PayLevelUpAward},
        {"/player/getNewbieGoldKitReward", {}, PayGoldKit},
        {"/player/rateGame", {}, RateGame},
        {"/player/rateGameCancel", {}, DeclineRating},
        {"/brimvale/offers/click/", {"id"}, [](Call& call) { NoteGameOffer(call, false); }},
        {"/brimvale/offers/install/", {"id"}, [](Call& call) { NoteGameOffer(call, true); }},
    };
}

} // namespace server
