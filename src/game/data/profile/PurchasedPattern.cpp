/*
 * Keeps the end of a rented cosmetic as a moment on the game's clock, so the time left is worked
 * out on demand and nothing has to count down.
 */
#include "game/data/profile/PurchasedPattern.h"

#include "engine/math/Numbers.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameFacts.h"

namespace game {

// The hours become seconds here: 24 hours end 86400 seconds from now.
PurchasedPattern::PurchasedPattern(int id, double lifetimeHours)
    : id(id), lifetime(lifetimeHours), deathTime(GameFacts::CurrentTimeStamp() + lifetimeHours * 60 * 60) {}

float PurchasedPattern::RemainingTimeInSecondsFloat() const {
    return static_cast<float>(deathTime - GameFacts::CurrentTimeStamp());
}

UnixSecond PurchasedPattern::CorrectedDeathTimeLong() const {
    // Rounded up, so the whole second never lies before the real end: 100.2 becomes 101.
    return UnixSecond(engine::Ceil<std::int64_t>(ToUnix(deathTime).seconds));
}

engine::Value::Table PurchasedPattern::ToDictionary() const {
    return {{"id", id}, {"lifetime", lifetime}, {"deathTime", deathTime.seconds}};
}

void PurchasedPattern::Read(const engine::Value& dictionary) {
    const JsonPrefs prefs(dictionary);
    id = prefs.ValueInt("id");
    lifetime = prefs.ValueDouble("lifetime");
    deathTime = ClockSecond(prefs.ValueDouble("deathTime"));
}

} // namespace game
