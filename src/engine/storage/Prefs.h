#pragma once
#include <string>
#include <string_view>

#include "engine/core/Service.h"
#include "engine/value/Value.h"

namespace engine {

enum class PrefsStatus { Ok, StorageFull };

/// The device's key-value store: one value for each key; read as another type it gives the default. Kept in one file,
/// written on request, when the App is paused and when it quits.
class Prefs : public Service {
public:
    static constexpr std::size_t MAX_BYTES = 1 << 20; ///< keys and values together

    static std::int32_t Int(std::string_view key, std::int32_t otherwise = 0);
    static float Float(std::string_view key, float otherwise = 0);
    static std::string Text(std::string_view key, std::string_view otherwise = {});
    static bool Has(std::string_view key);

    /// A refused write leaves the old value.
    static PrefsStatus SetInt(std::string_view key, std::int32_t value);
    static PrefsStatus SetFloat(std::string_view key, float value);
    static PrefsStatus SetText(std::string_view key, std::string_view value);
    static void Delete(std::string_view key);
    static bool Flush();

    Prefs();
    void OnAppPaused(bool paused) override;
    void OnAppQuit() override;

    bool isFull = false; ///< for tests: refuses every write

private:
    static Prefs& Current();
    /// None when the key is missing or holds another kind.
    static const Value* Find(std::string_view key, ValueKind kind);
    static PrefsStatus Set(std::string_view key, Value value);
    bool Load(std::string_view text);
    bool Save();

    Value::Table values;
    bool isChanged = false;
};

} // namespace engine
