/*
 * Keeps the player's keyboard maps and input behaviours in Prefs as XML, one text for each
 * behaviour and each map. LoadAllMaps puts the stored maps over the defaults, then compares the
 * page's category with its default: no stored map leads to a reset, a different set of actions
 * leads to Migrate. Both of these, like copying a category, end in SaveAllMaps, so the store
 * follows what is in memory. The store keys contain the interface and the player's name, so
 * settings are separate for each such pair.
 */
#include "game/input/remap/UserRemapKeyboard.h"

#include "engine/input/InputMapping.h"
#include "engine/storage/Prefs.h"
#include "game/data/options/GameFacts.h"
#include "game/input/Input.h"

namespace game {

using namespace engine;

namespace {

InputPlayer& RemappedPlayer() { return *Brimvale::Input::InputPlayer(); }

std::string StoreKeyBase() {
    return fmt::format("{}|playerName={}", NameOf(GameFacts::CurInterface()), RemappedPlayer().name);
}

std::string StoreKey(const InputMap& map) {
    // These parts address texts already on the device; with a changed format they would not be
    // found, and LoadAllMaps would treat them as absent.
    return fmt::format("{}|dataType=ControllerMap|controllerMapType={}|categoryId={}|layoutId={}|hardwareIdentifier={}",
                       StoreKeyBase(), map.TypeName(), map.category, map.layout, map.HardwareIdentifier());
}

std::string StoreKey(const InputBehavior& behavior) {
    return fmt::format("{}|dataType=InputBehavior|id={}", StoreKeyBase(), behavior.id);
}

/// Those that are whole, and stand under their own key.
std::vector<std::shared_ptr<InputMap>> StoredKeyboardMaps() {
    const InputConfiguration& configuration = InputMapping::Configuration();
    std::vector<std::shared_ptr<InputMap>> maps;
    for (const InputConfiguration::Category& category : configuration.categories) {
        if (!category.isUserAssignable) continue;
        for (int layout : configuration.keyboardLayouts) {
            // This map serves just to build the key under which SaveAllMaps stores the same
            // category and layout.
            const std::string key = StoreKey(InputMap(ControllerKind::Keyboard, category.id, layout));
            const std::string text = Prefs::Text(key);
            if (text.empty()) continue;
            auto map = InputMap::FromXml(text, configuration);
            // A parsed map must yield the key it was read from, so a text that belongs to another
            // category or layout is refused.
            if (map && StoreKey(*map) == key) {
                maps.push_back(std::move(map));
            } else {
                Log::Warning("The stored keys of \"{}\" are damaged", category.name);
            }
        }
    }
    return maps;
}

std::vector<InputMap::Element*> SameSide(InputMap& map, const InputMap::Element& like) {
    std::vector<InputMap::Element*> group;
    for (InputMap::Element& binding : map.elements) {
        if (binding.action == like.action && binding.direction == like.direction) group.push_back(&binding);
    }
    return group;
}

} // namespace

void UserRemapKeyboard::SaveAllMaps() {
    const InputPlayer& player = RemappedPlayer();
    for (const InputBehavior& behavior : player.behaviors) Prefs::SetText(StoreKey(behavior), behavior.ToXml());
    for (const auto& map : player.UserAssignableMaps()) Prefs::SetText(StoreKey(*map), player.ToXml(*map));
    Prefs::Flush();
}

void UserRemapKeyboard::ResetOnDefault() {
    // Saved at once, so a later Cancel returns to the defaults and not to the earlier keys.
    RemappedPlayer().LoadDefaultMaps(ControllerKind::Keyboard);
    SaveAllMaps();
}

void UserRemapKeyboard::LoadAllMaps() {
    InputPlayer& player = RemappedPlayer();
    for (InputBehavior& behavior : player.behaviors) {
        if (const std::string text = Prefs::Text(StoreKey(behavior)); !text.empty()) behavior.FromXml(text);
    }
    player.LoadDefaultMaps(ControllerKind::Keyboard);
    // Kept to tell below whether a stored map took its place; that comparison is by pointer, not
    // by contents.
    const auto standard = ControllerMap();
    for (auto& map : StoredKeyboardMaps()) player.AddMap(std::move(map));
    Brimvale::Input::UpdateMapsStatus();

    const auto stored = ControllerMap();
    if (!standard || stored == standard) {
        ResetOnDefault();
        return;
    }
    const std::vector<int> currentIds = ActionIds(*standard);
    const std::vector<int> storedIds = ActionIds(*stored);
    // Order doesn't matter: [1,2,3] matches [3,1,2], but [1,2,3] against [1,2] goes on to Migrate.
    if (std::ranges::is_permutation(currentIds, storedIds)) return;
    Log::Warning("The actions have changed: [{}], stored [{}]", fmt::join(currentIds, ","), fmt::join(storedIds, ","));
    Migrate(*stored);
}

// The caller holds `stored` through its own shared_ptr, so the reference stays valid while the
// defaults are loaded.
void UserRemapKeyboard::Migrate(const InputMap& stored) {
    RemappedPlayer().LoadDefaultMaps(ControllerKind::Keyboard);
    InputMap& map = *ControllerMap();
    std::map<std::pair<int, AxisContribution>, std::size_t> counts;
    for (const InputMap::Element& old : stored.elements) {
        const std::vector<InputMap::Element*> group = SameSide(map, old);
        if (group.empty()) continue; // the action is gone
        // Pairs the nth stored binding of an action's side with the nth one in the new map. With W
        // and Up stored and only W by default, place 0 matches and is skipped; place 1 lies beyond
        // the group, so a binding is created for Up.
        const std::size_t index = counts[{old.action, old.direction}]++;
        if (index < group.size() && group[index]->key == old.key) continue;
        InputMap::Element& binding = index < group.size() ? *group[index] : map.Create(old.action, old.direction, {});
        binding.key = old.key;
        Log::Warning("Action {}, binding {}, {} {} keeps the key \"{}\"", old.action, binding.id, NameOf(old.direction),
                     index, KeyName(old.key));
    }
    SaveAllMaps();
}

void UserRemapKeyboard::CopyOneCategoryActionsToAnother(Category sourceCategory, Category destinationCategory) {
    const auto source = RemappedPlayer().FirstMap(ControllerKind::Keyboard, static_cast<int>(sourceCategory));
    if (!source) return;
    auto copy = std::make_shared<InputMap>(ControllerKind::Keyboard, static_cast<int>(destinationCategory));
    copy->elements = source->elements;
    RemappedPlayer().AddMap(std::move(copy));
    SaveAllMaps();
}

} // namespace game
