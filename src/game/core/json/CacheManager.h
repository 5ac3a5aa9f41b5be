#pragma once
#include <string>

#include "engine/value/Value.h"

namespace game {

/// Bytes that the device keeps for some hours, by the device's own clock. Each entry is a value of the key-value store;
/// one more holds when they end.
class CacheManager {
public:
    using Bytes = engine::Value::Bytes;
    static constexpr int DEFAULT_DURATION = 24; ///< hours

    /// Refuses a key that the store has, whoever wrote it.
    static void Add(const std::string& key, const Bytes& data, int storageDuration = DEFAULT_DURATION);
    /// Whether the entry may still be used; one that may not is deleted.
    static bool Check(const std::string& key);
    static Bytes Get(const std::string& key); ///< empty when there is none
    static void Delete(const std::string& key);
    static void ClearOutdatedCache();
};

} // namespace game
