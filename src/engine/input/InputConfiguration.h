#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/input/InputAction.h"
#include "engine/input/InputMap.h"

namespace engine {

/// The content of `input.json`: what a player can do, and by which keys and controls unless he changes them.
struct InputConfiguration {
    struct Category {
        int id = 0;
        std::string name;
        bool isUserAssignable = true; ///< its keys can be changed by the player
    };
    /// What a key drives: an action or one side of an axis.
    struct Target {
        const InputAction* action = nullptr;
        AxisContribution direction = AxisContribution::Positive;
    };

    std::vector<InputAction> actions;
    std::vector<Category> categories; ///< by their ids; the first is always on and keeps its keys
    std::vector<int> keyboardLayouts{0};
    /// On the screen: buttons first, then axes. A fire button's number is its shell type.
    std::vector<std::string> controls;
    int buttonCount = 0;
    std::vector<InputMap> defaultMaps;

    const InputAction* FindAction(int id) const;
    const InputAction* FindAction(std::string_view name) const;
    /// By the action's own name or by that of one of its sides: "Turret Rotation", "Turn Left".
    Target FindTarget(std::string_view name) const;
    const Category* FindCategory(int id) const;
    const Category* FindCategory(std::string_view name) const;
    int FindControl(std::string_view name) const; ///< -1 for an unknown name
    /// Of a key or control: "R", "Left Shift", "Screen Axis X".
    std::string NameOfSource(const InputMap::Element& element) const;

    /// Faults are logged and left out.
    static InputConfiguration Read(std::string_view json);
};

} // namespace engine
