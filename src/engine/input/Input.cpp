/*
 * Answers questions about touches, keys, mouse and tilt by passing them to the current App's
 * Devices, which is looked up anew on each call, so no input state is kept here. Named buttons are
 * first translated through a small table into a key and a mouse button, either of which will do.
 */
#include "engine/input/Input.h"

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
constexpr NamedButton BUTTONS[] = {{"Fire1", Key::LeftControl, 0}, {"Brake", Key::Space, -1}};

const NamedButton* FindButton(std::string_view name) {
    const auto* found =
        std::find_if(std::begin(BUTTONS), std::end(BUTTONS), [&](const auto& button) { return button.name == name; });
    return found == std::end(BUTTONS) ? nullptr : found;
}

} // namespace

const std::vector<Touch>& Input::Touches() { return Now().Touches(); }
bool Input::KeyHeld(Key key) { return Now().IsHeld(key); }
bool Input::KeyDown(Key key) { return Now().WentDown(key); }
bool Input::KeyUp(Key key) { return Now().WentUp(key); }
std::vector<Key> Input::KeysDown() { return Now().KeysDown(); }
bool Input::MouseHeld(int button) { return Now().IsMouseHeld(button); }
bool Input::MouseDown(int button) { return Now().MouseWentDown(button); }
bool Input::MouseUp(int button) { return Now().MouseWentUp(button); }
Vector2 Input::MousePosition() { return Now().MousePosition(); }

bool Input::ButtonHeld(std::string_view name) {
    const NamedButton* button = FindButton(name);
    // An unknown name gives a null row and so false. For "Brake" the -1 is looked up among the
    // mouse's buttons like any other number, so no button may be fed under it.
    return button && (KeyHeld(button->key) || MouseHeld(button->mouseButton));
}

bool Input::ButtonDown(std::string_view name) {
    const NamedButton* button = FindButton(name);
    return button && (KeyDown(button->key) || MouseDown(button->mouseButton));
}

// A movement of 20 gives 2; a name other than "Mouse X" gives 0 rather than an error.
float Input::Axis(std::string_view name) { return name == "Mouse X" ? Now().MouseMovement().x * MOUSE_SENSITIVITY : 0; }

Vector3 Input::Acceleration() { return Now().acceleration; }
bool Input::TouchEmulatesMouse() { return Now().touchEmulatesMouse; }
void Input::SetTouchEmulatesMouse(bool on) { Now().touchEmulatesMouse = on; }

} // namespace engine
