/*
 * Builds an offer from its JSON entry; the id comes from the caller.
 */
#include "game/rewards/GameOffer.h"

#include "game/core/json/JsonPrefs.h"

namespace game {

GameOffer GameOffer::FromDictionary(const std::string& id, const engine::Value& dictionary) {
    const JsonPrefs prefs(dictionary);
    // The values are positional and must follow the order of the fields.
    return {id,
            prefs.ValueBool("enabled"),
            prefs.ValueString("displayName"),
            prefs.ValueString("bundleId"),
            prefs.ValueString("url"),
            Price::FromDictionary(prefs.Value("price"))};
}

} // namespace game
