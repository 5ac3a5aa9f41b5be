#include "engine/input/InputPlayer.h"

#include "engine/core/Log.h"
#include "engine/input/Devices.h"
#include "engine/input/InputConfiguration.h"

namespace engine {

InputPlayer::InputPlayer(int id, std::string name, const InputConfiguration& configuration)
    : id(id),
      name(std::move(name)),
      customController(std::make_shared<CustomController>(configuration)),
      configuration(configuration) {}

const InputPlayer::ActionState& InputPlayer::State(std::string_view action) const {
    static constexpr ActionState IDLE;
    const auto found = states.find(action);
    if (found != states.end()) return found->second;
    if (!configuration.FindAction(action) && unknownActions.emplace(action).second)
        Log::Warning("Input: there is no action \"{}\"", action);
    return IDLE;
}

void InputPlayer::EnableMaps(std::string_view category) {
    if (const auto* found = configuration.FindCategory(category)) {
        EnableMaps(found->id);
    } else {
        Log::Warning("Input: there is no category \"{}\"", category);
    }
}

std::shared_ptr<InputMap> InputPlayer::FirstMap(ControllerKind kind, int category) const {
    const auto found = std::find_if(maps.begin(), maps.end(), [&](const auto& map) {
        return map->controller == kind && map->category == category;
    });
    return found == maps.end() ? nullptr : *found;
}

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
        if (map.controller == kind) maps.push_back(std::make_shared<InputMap>(map));
    }
}

bool InputPlayer::IsUserAssignable(const InputMap& map) const {
    const auto* category = configuration.FindCategory(map.category);
    return category && category->isUserAssignable;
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
    const InputAction* found = configuration.FindAction(action);
    for (const auto& map : maps) {
        const InputMap::Element* element = found && IsEnabled(*map) ? map->FirstFor(found->id) : nullptr;
        if (element) return configuration.NameOfSource(*element);
    }
    return {};
}

void InputPlayer::Update(const Devices& devices) {
    std::map<int, float> values; // by action
    for (const auto& map : maps) {
        if (!IsEnabled(*map)) continue;
        for (const InputMap::Element& element : map->elements) {
            const float source = element.control >= 0 ? customController->Value(element.control)
                                                      : static_cast<float>(devices.IsHeld(element.key));
            values[element.action] += element.direction == AxisContribution::Negative ? -source : source;
        }
    }
    for (const InputAction& action : configuration.actions) {
        const float factor = action.kind == InputAction::Kind::Axis ? behaviors.front().axisSensitivity : 1;
        ActionState& state = states[action.name];
        const bool wasHeld = state.isHeld;
        state.value = std::clamp(values[action.id] * factor, -1.0f, 1.0f);
        state.isHeld = state.value != 0;
        state.wentDown = state.isHeld && !wasHeld;
        state.wentUp = !state.isHeld && wasHeld;
    }
}

} // namespace engine
