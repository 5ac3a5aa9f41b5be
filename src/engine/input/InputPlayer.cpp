/*
 * Turns what the devices report into the state of each action. Update clears the sums, lets the
 * maps of enabled categories add their sources through AddSources, and then works out value, held,
 * down and up for the actions in the configuration's order. The getters find a state by that same
 * position, so they show what the last Update left. The other methods keep the list of maps, whose
 * order decides what FirstMap and FirstSourceOf come upon first.
 */
#include "engine/input/InputPlayer.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/input/DeviceInput.h"
#include "engine/input/Devices.h"
#include "engine/input/InputConfiguration.h"
#include "engine/math/Numbers.h"

namespace engine {

// The configuration is kept by reference, so it must outlive the player.
InputPlayer::InputPlayer(int id, std::string name, const InputConfiguration& configuration)
    : id(id),
      name(std::move(name)),
      customController(std::make_shared<CustomController>(configuration)),
      configuration(configuration) {}

const InputPlayer::ActionState& InputPlayer::State(std::string_view action) const {
    static constexpr ActionState IDLE;
    const auto found = std::ranges::find(configuration.actions, action, &InputAction::name);
    if (found == configuration.actions.end()) {
        // The set takes a name only once, so an unknown action that is asked for in every frame is
        // logged a single time.
        if (unknownActions.emplace(action).second) Log::Warning("Input: there is no action \"{}\"", action);
        return IDLE;
    }
    const auto place = static_cast<std::size_t>(found - configuration.actions.begin());
    return place < states.size() ? states[place] : IDLE; // none before the first frame
}

void InputPlayer::EnableMaps(std::string_view category) {
    if (const auto* found = configuration.FindCategory(category)) {
        EnableMaps(found->id);
    } else {
        Log::Warning("Input: there is no category \"{}\"", category);
    }
}

void InputPlayer::DisableMaps(std::string_view category) {
    if (const auto* found = configuration.FindCategory(category)) enabledCategories.erase(found->id);
}

std::shared_ptr<InputMap> InputPlayer::FirstMap(ControllerKind kind, int category) const {
    const auto found = std::find_if(maps.begin(), maps.end(), [&](const auto& map) {
        return map->controller == kind && map->category == category;
    });
    return found == maps.end() ? nullptr : *found;
}

// A replaced map keeps its position in the list, and with it its rank in FirstMap and
// FirstSourceOf. A new one goes to the end.
void InputPlayer::AddMap(std::shared_ptr<InputMap> map) {
    const auto same = std::find_if(maps.begin(), maps.end(), [&](const auto& other) {
        return other->controller == map->controller && other->category == map->category && other->layout == map->layout;
    });
    if (same == maps.end()) {
        maps.push_back(std::move(map));
    } else {
        *same = std::move(map);
    }
}

bool InputPlayer::AddMapFromXml(std::string_view text) {
    std::shared_ptr<InputMap> map = InputMap::FromXml(text, configuration);
    if (!map) {
        Log::Warning("Input: a damaged key map is left out");
        return false;
    }
    AddMap(std::move(map));
    return true;
}

void InputPlayer::LoadDefaultMaps(ControllerKind kind) {
    std::erase_if(maps, [&](const auto& map) { return map->controller == kind; });
    for (const InputMap& map : configuration.defaultMaps) {
        // A copy, so that changing the player's map leaves the defaults as they are.
        if (map.controller == kind) maps.push_back(std::make_shared<InputMap>(map));
    }
}

bool InputPlayer::IsUserAssignable(const InputMap& map) const {
    const auto* category = configuration.FindCategory(map.category);
    return category && category->isUserAssignable && map.controller != ControllerKind::Mouse;
}

std::vector<std::shared_ptr<InputMap>> InputPlayer::UserAssignableMaps() const {
    std::vector<std::shared_ptr<InputMap>> found;
    std::copy_if(maps.begin(), maps.end(), std::back_inserter(found),
                 [&](const auto& map) { return IsUserAssignable(*map); });
    return found;
}

void InputPlayer::RemoveUserAssignableMaps(ControllerKind kind) {
    std::erase_if(maps, [&](const auto& map) { return map->controller == kind && IsUserAssignable(*map); });
}

std::string InputPlayer::FirstSourceOf(std::string_view action) const {
    const InputConfiguration::Target target = configuration.FindTarget(action);
    for (const auto& map : maps) {
        // An unknown action has a null target.action. The test comes first, so no map counts then
        // and the id below is not read.
        const bool counts = target.action && map->controller == ControllerKind::Keyboard && IsEnabled(*map);
        const InputMap::Element* element = counts ? map->FirstFor(target.action->id, target.direction) : nullptr;
        if (element) return DeviceInput::KeyLabel(element->key);
    }
    return {};
}

void InputPlayer::AddSources(const InputMap& map, const Devices& devices) {
    constexpr float FULL_SPEED = 1200; // pixels a second that count as much as a held key
    // While the pointer is free, a mouse map adds nothing at all, neither speed nor buttons.
    if (map.controller == ControllerKind::Mouse && !devices.isPointerCaptured) return;
    for (const InputMap::Element& element : map.elements) {
        Sum& sum = sums[element.action];
        const float sign = element.direction == AxisContribution::Negative ? -1 : 1;
        if (map.controller == ControllerKind::Custom) {
            sum.limited += sign * customController->Value(element.control);
        } else if (map.controller == ControllerKind::Keyboard) {
            sum.limited += devices.IsHeld(element.key) ? sign : 0;
        } else if (element.control == static_cast<int>(MouseControl::SpeedX)) {
            // Movement over frame time is speed: 10 pixels in a frame of 1/60 second are 600
            // pixels a second, which adds 0.5 at a sensitivity of 1.
            sum.unlimited += sign * mouseSensitivity * Ratio(devices.MouseMovement().x, Time::Delta()) / FULL_SPEED;
        } else {
            sum.limited += devices.IsMouseHeld(element.control) ? sign : 0;
        }
    }
}

void InputPlayer::Update(const Devices& devices) {
    for (auto& [action, sum] : sums) sum = {};
    for (const auto& map : maps) {
        if (IsEnabled(*map)) AddSources(*map, devices);
    }
    states.resize(configuration.actions.size());
    for (std::size_t i = 0; i < states.size(); ++i) {
        const InputAction& action = configuration.actions[i];
        // The list of behaviors must hold at least one entry here, and only the first one counts.
        const float factor = action.kind == InputAction::Kind::Axis ? behaviors.front().axisSensitivity : 1;
        ActionState& state = states[i];
        // Resizing keeps the old entries, so this is still the last frame's answer. It has to be
        // read before the state is overwritten.
        const bool wasHeld = state.isHeld;
        const Sum& sum = sums[action.id];
        // The factor comes before the limit: at a sensitivity of 2, a control at 0.5 already gives
        // 1, and one at 0.8 gives no more. The mouse's share is added after the limit.
        state.value = std::clamp(sum.limited * factor, -1.0f, 1.0f) + sum.unlimited * factor;
        // Opposite sources cancel out: two held keys with 1 and -1 make 0, and the action counts
        // as released.
        state.isHeld = state.value != 0;
        state.wentDown = state.isHeld && !wasHeld;
        state.wentUp = !state.isHeld && wasHeld;
    }
}

} // namespace engine
