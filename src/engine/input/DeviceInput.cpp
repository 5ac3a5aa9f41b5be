/*
 * Gives static access to the `Devices` service of the current App and keeps no state of its own.
 * Most calls pass straight through; named buttons are first looked up in a small table that pairs
 * a key with a mouse button. Answers therefore change only when that service does, which handles
 * its input once per frame.
 */
#include "engine/input/DeviceInput.h"

#include "engine/core/App.h"
#include "engine/input/Devices.h"

namespace engine {

namespace {

constexpr float MOUSE_SENSITIVITY = 0.1f;

Devices& Now() { return App::Current().Use<Devices>(); }

struct NamedButton {
    std::string_view name;
    Key key;
    int mouseButton; ///< -1: none
};
// Names are compared exactly, with regard to case.
constexpr NamedButton BUTTONS[] = {{"Fire1", Key::LeftControl, 0}, {"Brake", Key::Space, -1}};

const NamedButton* FindButton(std::string_view name) {
    const auto* found =
        std::find_if(std::begin(BUTTONS), std::end(BUTTONS), [&](const auto& button) { return button.name == name; });
    return found == std::end(BUTTONS) ? nullptr : found;
}

} // namespace

const std::vector<Touch>& DeviceInput::Touches() { return Now().Touches(); }
const std::vector<Touch>& DeviceInput::Pointers() { return Now().Pointers(); }
bool DeviceInput::KeyHeld(Key key) { return Now().IsHeld(key); }
bool DeviceInput::KeyDown(Key key) { return Now().WentDown(key); }
bool DeviceInput::KeyUp(Key key) { return Now().WentUp(key); }
std::vector<Key> DeviceInput::KeysDown() { return Now().KeysDown(); }
std::string DeviceInput::KeyLabel(Key key) { return Now().KeyLabel(key); }
bool DeviceInput::MouseHeld(int button) { return Now().IsMouseHeld(button); }
bool DeviceInput::MouseDown(int button) { return Now().MouseWentDown(button); }
bool DeviceInput::MouseUp(int button) { return Now().MouseWentUp(button); }
Vector2 DeviceInput::MousePosition() { return Now().MousePosition(); }
int DeviceInput::MouseWheel() { return Now().MouseWheel(); }

bool DeviceInput::ButtonHeld(std::string_view name) {
    const NamedButton* button = FindButton(name);
    // "Brake" asks for mouse button -1, which isn't held unless a device reports that very number.
    // An unknown name is never held.
    return button && (KeyHeld(button->key) || MouseHeld(button->mouseButton));
}

bool DeviceInput::ButtonDown(std::string_view name) {
    const NamedButton* button = FindButton(name);
    // Key and mouse button count separately: pressing the control key while the left mouse button
    // is held reports "Fire1" as down again.
    return button && (KeyDown(button->key) || MouseDown(button->mouseButton));
}

float DeviceInput::Axis(std::string_view name) {
    // A movement of 20 pixels gives 2; other names give 0.
    return name == "Mouse X" ? Now().MouseMovement().x * MOUSE_SENSITIVITY : 0;
}

Vector3 DeviceInput::Acceleration() { return Now().acceleration; }
bool DeviceInput::TouchEmulatesMouse() { return Now().touchEmulatesMouse; }
// Switching this off during an emulated press releases the mouse button in the next
// `Devices::OnInput`.
void DeviceInput::SetTouchEmulatesMouse(bool on) { Now().touchEmulatesMouse = on; }

} // namespace engine
