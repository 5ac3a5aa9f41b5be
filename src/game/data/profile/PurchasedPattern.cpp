#include "game/data/profile/PurchasedPattern.h"

#include "engine/math/Numbers.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameData.h"

namespace game {

PurchasedPattern::PurchasedPattern(int id, double lifetimeHours)
    : id(id), lifetime(lifetimeHours), deathTime(GameData::CurrentTimeStamp() + lifetimeHours * 60 * 60) {}

float PurchasedPattern::RemainingTimeInSecondsFloat() const {
    return static_cast<float>(deathTime - GameData::CurrentTimeStamp());
}

std::int64_t PurchasedPattern::CorrectedDeathTimeLong() const {
    return engine::Ceil<std::int64_t>(deathTime + GameData::TIME_BUGFIX_1970_SECONDS);
}

engine::Value::Table PurchasedPattern::ToDictionary() const {
    return {{"id", id}, {"lifetime", lifetime}, {"deathTime", deathTime}};
}

void PurchasedPattern::Read(const engine::Value& dictionary) {
    const JsonPrefs prefs(dictionary);
    id = prefs.ValueInt("id");
    lifetime = prefs.ValueDouble("lifetime");
    deathTime = prefs.ValueDouble("deathTime");
}

} // namespace game
