/*
 * Turns the text of `input.json` into actions, categories, on-screen controls and default maps,
 * and answers lookups in them by id or name. Reading goes in a fixed order: the maps come last
 * because their entries are resolved against the actions, categories and controls read before. A
 * name that can't be resolved is logged and skipped, and the rest is still read. Lookups hand out
 * pointers into the vectors, so these hold until the vector in question changes.
 */
#include "engine/input/InputConfiguration.h"

#include "engine/core/Log.h"
#include "engine/value/Json.h"

namespace engine {

namespace {

// Gives a pointer to the first match, or null. The list's own element is returned and not a copy,
// so the list must outlive the pointer.
template <class List, class Condition>
auto FindIn(const List& list, Condition condition) -> decltype(list.data()) {
    const auto found = std::find_if(list.begin(), list.end(), condition);
    return found == list.end() ? nullptr : &*found;
}

InputAction ReadAction(const Value& value) {
    InputAction action;
    action.id = value["id"].AsInt(-1);
    action.name = value["name"].AsText();
    // There is no field for the kind in the text: a "positive" name is what makes an action an
    // axis. One with "negative" alone stays a button.
    if (value["positive"].IsText()) action.kind = InputAction::Kind::Axis;
    action.positiveName = value["positive"].AsText();
    action.negativeName = value["negative"].AsText();
    return action;
}

std::vector<std::string> ReadNames(const Value& list) {
    std::vector<std::string> names;
    for (const Value& name : list.AsList()) names.push_back(name.AsText());
    return names;
}

// Finds the map for this pair or appends an empty one, so groups that share a category add to the
// same map. The reference is good until the next call, which may append and move the maps; use it
// up before asking for another.
InputMap& DefaultMap(InputConfiguration& configuration, ControllerKind controller, int category) {
    for (InputMap& map : configuration.defaultMaps) {
        if (map.controller == controller && map.category == category) return map;
    }
    return configuration.defaultMaps.emplace_back(controller, category);
}

/// -1 when the controller has none of this name.
int ReadControl(const InputConfiguration& configuration, ControllerKind controller, const std::string& name) {
    // The number's meaning depends on the controller: a place in `controls` for the custom one, a
    // `MouseControl` for the mouse. Keyboard maps get -1 here, as their sources are keys.
    if (controller == ControllerKind::Custom) return configuration.FindControl(name);
    const auto control = controller == ControllerKind::Mouse ? ParseEnum<MouseControl>(name) : std::nullopt;
    return control ? static_cast<int>(*control) : -1;
}

/// { "Turn Left": ["A", "Left"] }
void ReadSources(InputConfiguration& configuration, const Value& table, InputMap& map) {
    for (const auto& [name, sources] : table.AsTable()) {
        const InputConfiguration::Target target = configuration.FindTarget(name);
        // Goes on without an action so that unknown sources in the same entry are reported as
        // well; the check further down keeps them out of the map.
        if (!target.action) Log::Error("input.json: there is no action \"{}\"", name);
        for (const Value& source : sources.AsList()) {
            const Key key = map.controller == ControllerKind::Keyboard ? FindKey(source.AsText()) : Key::None;
            const int control = ReadControl(configuration, map.controller, source.AsText());
            if (key == Key::None && control < 0) Log::Error("input.json: \"{}\" is unknown", source.AsText());
            // `Create` sets the control to -1, so it is filled in afterwards. If "Turn Left" is
            // the negative name of an axis, ["A", "Left"] makes two elements with the same action
            // and direction, one for each key.
            if (target.action && (key != Key::None || control >= 0))
                map.Create(target.action->id, target.direction, key).control = control;
        }
    }
}

} // namespace

const InputAction* InputConfiguration::FindAction(int id) const {
    return FindIn(actions, [&](const InputAction& action) { return action.id == id; });
}
const InputAction* InputConfiguration::FindAction(std::string_view name) const {
    return FindIn(actions, [&](const InputAction& action) { return action.name == name; });
}
InputConfiguration::Target InputConfiguration::FindTarget(std::string_view name) const {
    // The first action in file order wins, and both its sides are tried before the next action. A
    // button matches by its own name and so counts as Positive.
    for (const InputAction& action : actions) {
        if (action.name == name || action.positiveName == name) return {&action, AxisContribution::Positive};
        if (action.negativeName == name) return {&action, AxisContribution::Negative};
    }
    // The null action is what tells the caller that the name is unknown.
    return {};
}
const InputConfiguration::Category* InputConfiguration::FindCategory(int id) const {
    return FindIn(categories, [&](const Category& category) { return category.id == id; });
}
const InputConfiguration::Category* InputConfiguration::FindCategory(std::string_view name) const {
    return FindIn(categories, [&](const Category& category) { return category.name == name; });
}

int InputConfiguration::FindControl(std::string_view name) const {
    // The place in the list is the control's number. With two buttons and one axis, the axis is 2;
    // a search that finds nothing ends at 3, the size, and becomes -1.
    const auto place = std::find(controls.begin(), controls.end(), name) - controls.begin();
    return place == std::ssize(controls) ? -1 : static_cast<int>(place);
}

std::string InputConfiguration::NameOfSource(const InputMap::Element& element) const {
    // A negative control means that the element is driven by a key. A number past the end gives an
    // empty name instead of reading outside the list.
    if (element.control < 0) return std::string(KeyName(element.key));
    const auto place = static_cast<std::size_t>(element.control);
    return place < controls.size() ? controls[place] : std::string();
}

InputConfiguration InputConfiguration::Read(std::string_view json) {
    const Json file = ReadJson(json, JsonSyntax::Content);
    // A syntax error doesn't stop the reading: whatever value the parser returned is used from
    // here on.
    if (!file.Ok()) Log::Error("input.json:{}: {}", file.errorLine, file.error);
    InputConfiguration configuration;
    for (const Value& action : file.value["actions"].AsList()) configuration.actions.push_back(ReadAction(action));
    // Ids are given by position, from 0 up, so changing the order of categories in the file
    // changes the ids that stored maps refer to.
    for (const std::string& name : ReadNames(file.value["categories"]))
        configuration.categories.push_back({static_cast<int>(configuration.categories.size()), name});
    if (!configuration.categories.empty()) configuration.categories.front().isUserAssignable = false;

    configuration.controls = ReadNames(file.value["buttons"]);
    // Counted before the axes are appended: numbers below `buttonCount` are buttons, the rest
    // axes.
    configuration.buttonCount = static_cast<int>(configuration.controls.size());
    const std::vector<std::string> axes = ReadNames(file.value["axes"]);
    configuration.controls.insert(configuration.controls.end(), axes.begin(), axes.end());

    for (const Value& group : file.value["maps"].AsList()) {
        for (const std::string& name : ReadNames(group["categories"])) {
            const Category* category = configuration.FindCategory(name);
            if (!category) {
                Log::Error("input.json: there is no category \"{}\"", name);
                continue;
            }
            // The map is made even if the group has nothing for that controller, so a category
            // listed here ends up with a keyboard, a mouse and a custom map.
            ReadSources(configuration, group["keys"],
                        DefaultMap(configuration, ControllerKind::Keyboard, category->id));
            ReadSources(configuration, group["mouse"], DefaultMap(configuration, ControllerKind::Mouse, category->id));
            ReadSources(configuration, group["controls"],
                        DefaultMap(configuration, ControllerKind::Custom, category->id));
        }
    }
    return configuration;
}

} // namespace engine
