#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/input/Keys.h"
#include "engine/value/Enum.h"

namespace engine {

struct InputConfiguration;

ENUM(ControllerKind, int, Keyboard, Mouse, Joystick, Custom)
/// The side of an axis action that a key drives.
ENUM(AxisContribution, int, Positive, Negative)
/// What a mouse drives an action with while its pointer is captured. `SpeedX` is how fast it moves to the right.
ENUM(MouseControl, int, LeftButton = 0, MiddleButton = 1, RightButton = 2, SpeedX = 3)

/// Which keys, or controls on the screen, drive which actions: one map for each controller and category.
class InputMap {
public:
    struct Element {
        int id = 0;
        int action = 0;
        AxisContribution direction = AxisContribution::Positive;
        Key key = Key::None;
        int control = -1; ///< of the custom controller, or a `MouseControl`
    };

    explicit InputMap(ControllerKind controller = ControllerKind::Keyboard, int category = 0, int layout = 0)
        : controller(controller), category(category), layout(layout) {}

    ControllerKind controller;
    int category;
    int layout;
    std::vector<Element> elements; ///< in the order in which they were made; keys may be changed in place

    Element& Create(int action, AxisContribution direction, Key key);
    /// False when there is no element with this id.
    bool Replace(int id, int action, AxisContribution direction, Key key);
    bool Delete(int id);
    void Clear() { elements.clear(); }
    /// Null when nothing drives the action to this side.
    const Element* FirstFor(int action, AxisContribution direction) const;

    // Both stand in the names under which maps are stored.
    std::string TypeName() const;           ///< "KeyboardMap" or "CustomControllerMap"
    std::string HardwareIdentifier() const; ///< "Keyboard" or "touchController"

    std::string ToXml(const InputConfiguration& configuration) const;
    /// None when the text is damaged, of an unknown version, or names an unknown category, key or control.
    static std::shared_ptr<InputMap> FromXml(std::string_view text, const InputConfiguration& configuration);

private:
    static constexpr int MOST_ELEMENTS = 10'000; ///< of a read map

    bool IsCustom() const { return controller == ControllerKind::Custom; }
    int NextId() const;
};

} // namespace engine
