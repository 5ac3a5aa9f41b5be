/*
 * Turns the server's list of dividers into a map keyed by `tankGroupDelta` and picks one number
 * from it by kind of bonus, bot or player, and instant or dropped. Absent keys and unknown deltas
 * give 1, which leaves a divided amount as it was.
 */
#include "game/data/options/BonusSettings.h"

#include "engine/core/Log.h"
#include "game/core/json/JsonPrefs.h"

namespace game {

using namespace engine;

BonusAmounts::BonusAmounts(const engine::Value::List& amountDividers) {
    for (const engine::Value& element : amountDividers) {
        const JsonPrefs prefs(element);
        const int tankGroupDelta = prefs.ValueInt("tankGroupDelta");
        const Divider divider{prefs.ValueInt("expInstantPlayer", 1), prefs.ValueInt("expDropPlayer", 1),
                              prefs.ValueInt("expInstantBot", 1),    prefs.ValueInt("expDropBot", 1),
                              prefs.ValueInt("silverPlayer", 1),     prefs.ValueInt("silverBot", 1)};
        // An existing key is left alone, so of two entries with one delta the first stays and the
        // second is only logged.
        if (!dividers.try_emplace(tankGroupDelta, divider).second) {
            engine::Log::Error("There are two bonus dividers for tankGroupDelta {}", tankGroupDelta);
        }
    }
}

float BonusAmounts::Divider::GetValue(BonusType bonusType, bool forBot, bool instant) const {
    switch (bonusType) {
        case BonusType::Experience:
            if (instant) return static_cast<float>(forBot ? experienceInstantBot : experienceInstantPlayer);
            return static_cast<float>(forBot ? experienceDropBot : experienceDropPlayer);
        // Silver has no separate numbers for instant and dropped, so `instant` plays no part here.
        case BonusType::Silver: return static_cast<float>(forBot ? silverBot : silverPlayer);
        default: return 1;
    }
}

float BonusAmounts::GetDividerValue(int tankGroupDelta, BonusType bonusType, bool forBot, bool instant) const {
    const auto divider = dividers.find(tankGroupDelta);
    if (divider != dividers.end()) return divider->second.GetValue(bonusType, forBot, instant);
    engine::Log::Warning("Suitable divider for tankGroupDelta = {} not found! Using 1.", tankGroupDelta);
    return 1;
}

} // namespace game
