#pragma once
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/input/CustomController.h"
#include "engine/input/InputBehavior.h"
#include "engine/input/InputMap.h"

namespace engine {

class Devices;

/// One who gives input: his maps, and his actions as they stand in this frame.
class InputPlayer {
public:
    InputPlayer(int id, std::string name, const InputConfiguration& configuration);
    InputPlayer(const InputPlayer&) = delete;
    InputPlayer& operator=(const InputPlayer&) = delete;

    const int id;
    const std::string name;
    const std::shared_ptr<CustomController> customController; ///< of the controls on the screen
    std::vector<InputBehavior> behaviors{InputBehavior()};
    float mouseSensitivity = 1; ///< factor of the mouse's speed

    // An unknown action is not pressed and 0, with one log line.
    bool GetButton(std::string_view action) const { return State(action).isHeld; }
    bool GetButtonDown(std::string_view action) const { return State(action).wentDown; } ///< one frame for each press
    bool GetButtonUp(std::string_view action) const { return State(action).wentUp; }
    /// All sources together, -1 to 1. Only the speed of the mouse goes beyond, so that none of its way is lost.
    float GetAxis(std::string_view action) const { return State(action).value; }

    /// Switches the maps of a category on for all controllers, also those that are added later.
    void EnableMaps(std::string_view category);
    void EnableMaps(int category) { enabledCategories.insert(category); }
    void DisableMaps(std::string_view category);
    bool IsEnabled(const InputMap& map) const { return enabledCategories.contains(map.category); }

    const std::vector<std::shared_ptr<InputMap>>& Maps() const { return maps; }
    /// Null when there is none.
    std::shared_ptr<InputMap> FirstMap(ControllerKind controller, int category) const;
    /// Takes the place of the map of the same controller, category and layout.
    void AddMap(std::shared_ptr<InputMap> map);
    /// False, and nothing changes, when the text is damaged.
    bool AddMapFromXml(std::string_view text);
    std::string ToXml(const InputMap& map) const { return map.ToXml(configuration); }
    /// In place of all maps of this controller.
    void LoadDefaultMaps(ControllerKind controller);
    std::vector<std::shared_ptr<InputMap>> UserAssignableMaps() const;
    void RemoveUserAssignableMaps(ControllerKind controller);
    /// The first key in the maps that are on that drives the action or side of an axis, as it is printed on the
    /// player's keyboard: "R". Empty when there is none.
    std::string FirstSourceOf(std::string_view action) const;

    /// Works out all actions of this frame.
    void Update(const Devices& devices);

private:
    struct ActionState {
        float value = 0;
        bool isHeld = false;
        bool wentDown = false;
        bool wentUp = false;
    };
    const ActionState& State(std::string_view action) const;
    bool IsUserAssignable(const InputMap& map) const;
    void AddSources(const InputMap& map, const Devices& devices);

    const InputConfiguration& configuration;
    std::vector<std::shared_ptr<InputMap>> maps;
    std::set<int> enabledCategories{0};
    std::vector<ActionState> states; ///< of the configuration's actions, in their order
    /// The sources of one action in this frame.
    struct Sum {
        float limited = 0;
        float unlimited = 0;
    };
    std::map<int, Sum> sums; ///< by the action's id; kept, so that a frame allocates nothing
    mutable std::set<std::string, std::less<>> unknownActions;
};

} // namespace engine
