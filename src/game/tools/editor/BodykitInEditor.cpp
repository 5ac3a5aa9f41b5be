/*
 * Converts catalogue entries between component fields and the keyed table of the options, and
 * gives patterns an id read from their object's name. ToDictionary and LoadFromDictionary must use
 * the same keys, or a value is lost on the way there and back.
 */
#include "game/tools/editor/BodykitInEditor.h"

#include <charconv>

#include "engine/content/Content.h"
#include "engine/core/App.h"
#include "game/core/json/JsonPrefs.h"

namespace game {

using namespace engine;

Value::Table BodykitInEditor::ToDictionary() const {
    Value::List prices;
    for (const Price& price : pricesToGroups) prices.emplace_back(price.ToDictionary());
    return {
        {"id", id},
        {"hidden", isHidden},
        {"vip", isVip},
        {"availabilityLevel", availabilityLevel},
        {"position", position},
        {"lifetime", lifetime},
        {"damageGain", damageGain},
        {"rocketDamageGain", rocketDamageGain},
        {"armorGain", armorGain},
        {"rofGain", rofGain},
        {"ircmRofGain", ircmRofGain},
        {"speedGain", speedGain},
        {"pricesToGroups", prices},
    };
}

void BodykitInEditor::LoadFromDictionary(const Value::Table& dict) {
    const JsonPrefs prefs{Value(dict)};
    id = prefs.ValueInt("id");
    isHidden = prefs.ValueBool("hidden");
    isVip = prefs.ValueBool("vip");
    availabilityLevel = prefs.ValueInt("availabilityLevel");
    position = prefs.ValueInt("position");
    lifetime = prefs.ValueDouble("lifetime");
    damageGain = prefs.ValueFloat("damageGain");
    rocketDamageGain = prefs.ValueFloat("rocketDamageGain");
    armorGain = prefs.ValueFloat("armorGain");
    speedGain = prefs.ValueFloat("speedGain");
    rofGain = prefs.ValueFloat("rofGain");
    ircmRofGain = prefs.ValueFloat("ircmRofGain");
    // Loading into a used component replaces its prices instead of adding to them.
    pricesToGroups.clear();
    for (const Value& price : prefs.ValueObjectList("pricesToGroups")) {
        pricesToGroups.push_back(Price::FromDictionary(price));
    }
}

int PatternInEditor::ParsedId() const {
    const std::string& name = Object().name;
    // In "Camo_017" the last character that is no digit is at 4, so the digits start at 5. A name
    // of digits only gives npos, and adding one wraps to 0, the start of the name.
    const char* digits = name.data() + (name.find_last_not_of("0123456789") + 1);
    int number = 0;
    // Fails on an empty run of digits and also on a number too large for an int.
    if (std::from_chars(digits, name.data() + name.size(), number).ec != std::errc()) {
        throw std::invalid_argument(fmt::format("The name {} does not end with a number", name));
    }
    return number;
}

void PatternInEditor::UnloadTexture() {
    // The reference goes first; while it is held, the texture would still count as used.
    textureMask = nullptr;
    HomeApp().Use<Content>().ReleaseUnused();
}

} // namespace game
