/*
 * Reads a consumable kit from its catalogue entry, leaving the common fields to EntityData and
 * turning each element of "items" into an Entity.
 */
#include "game/data/catalogue/ConsumableKitInfo.h"

#include "engine/core/Log.h"
#include "game/core/json/JsonPrefs.h"

namespace game {

using namespace engine;

ConsumableKitInfo::ConsumableKitInfo(const JsonPrefs& prefs)
    : EntityData(prefs), icon(prefs.ValueString("icon")), localizationKey(prefs.ValueString("localizationKey")) {
    const char* const needed[] = {"id", "position", "price", "icon", "localizationKey"};
    // A missing key is only logged; the kit is still built from whatever is there.
    if (!std::ranges::all_of(needed, [&](const char* key) { return prefs.Contains(key); })) {
        engine::Log::Error("ConsumableKitInfo parsing errors!!!");
    }
    for (const engine::Value& item : prefs.ValueObjectList("items")) items.emplace_back(item.AsTable());
}

} // namespace game
