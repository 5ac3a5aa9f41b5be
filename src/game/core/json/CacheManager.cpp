/*
 * Keeps bytes as Base64 text in Prefs, and the end times of all entries in one JSON table under a
 * key of its own. Add writes an entry and then its end, Check compares that end with the clock and
 * deletes what has run out. Get looks at no end time, so only a Check before it keeps outdated
 * data away.
 */
#include "game/core/json/CacheManager.h"

#include "engine/core/DeviceClock.h"
#include "engine/core/Log.h"
#include "engine/storage/Prefs.h"
#include "engine/text/Encoding.h"
#include "engine/value/Json.h"
#include "game/core/json/JsonNumbers.h"
#include "game/core/time/Clock.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* EXPIRATION_DATA = "expirationData";

double Now() { return Clock::DateTimeToUnixTimeStamp(engine::DeviceClock::Utc()); }

/// Unix seconds by key. Keys are plain names here, also those with a slash.
Value::Table ReadExpirations() {
    if (!Prefs::Has(EXPIRATION_DATA)) return {};
    const Json stored = ReadJson(Prefs::Text(EXPIRATION_DATA));
    if (!stored.Ok()) Log::Warning("The cache's end times can't be read: {}", stored.error);
    return stored.value.AsTable();
}

bool Write(const std::string& key, const std::string& text) {
    if (Prefs::SetText(key, text) == PrefsStatus::Ok) return true;
    Log::Error("The device's storage limit is exceeded, '{}' can't be cached", key);
    return false;
}

} // namespace

void CacheManager::Add(const std::string& key, const Bytes& data, int storageDuration) {
    // An entry that has run out still counts as existing until Check or Delete removes it.
    if (Prefs::Has(key)) {
        Log::Error("The cache does not overwrite the existing key '{}'. Remove the duplicate, or call Check before Add",
                   key);
        return;
    }
    Value::Table expirations = ReadExpirations();
    expirations[key] = Now() + static_cast<double>(storageDuration) * Clock::HOUR_SECONDS;
    const bool isWritten =
        Write(key, Base64(std::string_view(reinterpret_cast<const char*>(data.data()), data.size())));
    // The entry goes first, so a failed write adds no end time for it. If only the table fails,
    // the entry has no end and the next Check deletes it.
    if (isWritten && Write(EXPIRATION_DATA, WriteJson(expirations))) Prefs::Flush();
}

bool CacheManager::Check(const std::string& key) {
    const Value::Table expirations = ReadExpirations();
    const auto end = expirations.find(key);
    // A missing end, or one that is no number, counts as long past.
    if (end != expirations.end() && ToReal(end->second).value_or(0) > Now()) return true;
    Delete(key);
    return false;
}

CacheManager::Bytes CacheManager::Get(const std::string& key) {
    // Text that is not Base64 gives empty bytes, just as a missing key does.
    const std::string bytes = FromBase64(Prefs::Text(key)).value_or("");
    return {bytes.begin(), bytes.end()};
}

void CacheManager::Delete(const std::string& key) {
    Prefs::Delete(key);
    Value::Table expirations = ReadExpirations();
    expirations.erase(key);
    Write(EXPIRATION_DATA, WriteJson(expirations)); // a damaged table is replaced
    Prefs::Flush();
}

void CacheManager::ClearOutdatedCache() {
    // Runs over its own copy of the table, since Check may delete entries and rewrite the stored
    // one meanwhile.
    for (const auto& [key, end] : ReadExpirations()) Check(key);
}

} // namespace game
