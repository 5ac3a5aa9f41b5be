/*
 * Turns experience into a level and pays silver, gold and fuel for the levels reached, one level
 * per call, with "LastLevelUpAward" marking how far payment has come.
 */
#include "server/economy/Levels.h"

#include <cmath>

#include "engine/math/Numbers.h"
#include "server/economy/Gifts.h"

namespace server {

using engine::Value;

/// The game shows the same: `ProfileInfo::LevelForExperience`.
int LevelForExperience(double experience) {
    constexpr int HIGHEST = 50;
    // Two levels more take twice the experience + 500: 0 gives 0, which is raised to 1; 500 gives
    // 2; 1500 gives (1 + 1) * 2 = 4.
    return std::clamp(engine::Truncate((std::log((experience + 500) / 1000) / std::log(2.0) + 1) * 2), 1, HIGHEST);
}

int PlayerLevel(const Call& call) { return LevelForExperience(call.Profile("Experience").AsDouble()); }

void PayLevelUpAward(Call& call) {
    const Value& rules = call.Options("GameData");
    const int paid = call.Profile("LastLevelUpAward").AsInt(1), level = paid + 1;
    // A claim that names a level already paid is a repeat: it gets the present holdings and no
    // second award.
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

} // namespace server
