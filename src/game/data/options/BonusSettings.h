#pragma once
#include "engine/value/OrderedMap.h"
#include "engine/value/Value.h"
#include "game/data/BonusType.h"

namespace game {

/// How likely each kind of bonus is where a vehicle was killed.
struct BonusChances {
    int minPlayersForSpawn = 3;
    int goldChanceMin = 10;
    int goldChance = 200;
    int silverChance = 500;
    int experienceChance = 600;
};

/// By what the amounts of bonuses are divided, by the difference of the two vehicles' groups.
class BonusAmounts {
public:
    struct Divider {
        int experienceInstantPlayer = 1;
        int experienceDropPlayer = 1;
        int experienceInstantBot = 1;
        int experienceDropBot = 1;
        int silverPlayer = 1;
        int silverBot = 1;

        float GetValue(BonusType bonusType, bool forBot, bool instant) const;
    };

    BonusAmounts() = default;
    explicit BonusAmounts(const engine::Value::List& amountDividers);

    float GetDividerValue(int tankGroupDelta, BonusType bonusType, bool forBot, bool instant) const;

    float minRandomCoefficient = 1;
    float maxRandomCoefficient = 1;
    engine::OrderedMap<int, Divider> dividers;
};

} // namespace game
