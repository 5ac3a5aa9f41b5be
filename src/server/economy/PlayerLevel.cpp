/*
 * Pays the award for the next unpaid level by the formulas of the rules; a call moves
 * "LastLevelUpAward" on by one level at most.
 */
#include "server/economy/PlayerLevel.h"

#include "rules/Levels.h"
#include "server/economy/Gifts.h"

namespace server {

using engine::Value;

int PlayerLevel(const Call& call) { return rules::LevelForExperience(call.Profile("Experience").AsDouble()); }

void PayLevelUpAward(Call& call) {
    const Value& silver = call.Options("GameData")["levelUpAwardCoeffSilver"];
    const Value& gold = call.Options("GameData")["levelUpAwardCoeffGold"];
    // A player of level 5 with 3 paid gets the award for 4 now and needs another call for 5.
    const int paid = call.Profile("LastLevelUpAward").AsInt(1), level = paid + 1;
    const bool isPaidUnheard = call.form.Find("level") && call.Number("level") <= paid;
    if (isPaidUnheard || level > PlayerLevel(call)) {
        TellHoldings(call);
        return call.Change("LastLevelUpAward", paid);
    }
    // Stands before the first Give, so that refused terms leave money, fuel and the mark of paid
    // levels as they were.
    if (!call.AreTerms({silver, gold})) return;
    call.Give(Silver(rules::SilverForLevel(level, WholeNumber(silver, 500))));
    call.Give(Gold(rules::GoldForLevel(level, static_cast<float>(RealNumber(gold, 1)))));
    call.Change("Fuel", call.Profile("MaxFuel").AsDouble());
    call.Change("LastLevelUpAward", level);
}

} // namespace server
