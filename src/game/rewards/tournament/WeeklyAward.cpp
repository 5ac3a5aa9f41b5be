/*
 * Turns one JSON entry into a validated prize and writes a prize into its row. The constructor
 * rejects an entry by throwing, so a finished WeeklyAward has a place from 1 and a price.
 */
#include "game/rewards/tournament/WeeklyAward.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/json/JsonPrefs.h"
#include "game/localization/LabelLocalizationAgent.h"

namespace game::Models {

WeeklyAward::WeeklyAward(WeeklyAwardsArea area, const engine::Value& awardDict) : Area(area) {
    const JsonPrefs prefs(awardDict);
    Place = prefs.ValueInt("place");
    if (Place < 1) throw std::invalid_argument("place: Cannot be zero or negative!");
    AreaName = prefs.ValueString("name");
    const std::optional<Price> price = prefs.ValuePrice("price");
    if (!price) throw std::invalid_argument("price: Cannot be null!");
    Award = *price;
}

void MoneyIcon::SetCurrency(PriceCurrency newCurrency) {
    currency = newCurrency;
    // Only the currency decides which sprite is wanted here, so a price with the amount 0 is
    // enough to ask for its name.
    sprMoney->SetSprite(Price{0, currency}.SpriteName());
}

void AwardForPlace::Show(const std::string& place, const Price& award) {
    awardPlace->SetParameter(place);
    awardAmount->SetText(award.LocalizedValue());
    moneyIcon.SetCurrency(award.currency);
}

} // namespace game::Models
