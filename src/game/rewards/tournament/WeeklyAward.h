#pragma once
#include <string>

#include "engine/core/Component.h"
#include "engine/value/Enum.h"
#include "engine/value/Value.h"
#include "game/data/Price.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {
class LabelLocalizationAgent;
} // namespace game

namespace game::Models {

ENUM(WeeklyAwardsArea, int, World = 0, Country = 1, Region = 2, Clans = 3)

/// A prize of the weekly tournament, offered or won.
struct WeeklyAward {
    /// Throws `std::invalid_argument` without a price, or a place from 1.
    WeeklyAward(WeeklyAwardsArea area, const engine::Value& awardDict);

    WeeklyAwardsArea Area;
    int Place;
    std::string AreaName; ///< of the country, region or clan where it was won
    Price Award;
};

struct MoneyIcon {
    engine::Ref<engine::Ui2dSprite> sprMoney = engine::needed;

    PriceCurrency Currency() const { return currency; }
    void SetCurrency(PriceCurrency newCurrency);

    BOOST_DESCRIBE_CLASS(MoneyIcon, (), (sprMoney), (), ())

private:
    PriceCurrency currency = PriceCurrency::Silver;
};

/// The row of one prize.
struct AwardForPlace {
    engine::Ref<engine::SceneObject> awardContainer = engine::needed;
    engine::Ref<LabelLocalizationAgent> awardPlace = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> awardAmount = engine::needed;
    MoneyIcon moneyIcon;

    void Show(const std::string& place, const Price& award);

    BOOST_DESCRIBE_CLASS(AwardForPlace, (), (awardContainer, awardPlace, awardAmount, moneyIcon), (), ())
};

} // namespace game::Models
