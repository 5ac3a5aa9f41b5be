#pragma once
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <vector>

#include "engine/core/Service.h"
#include "engine/input/DeviceEvent.h"
#include "engine/input/Script.h"
#include "engine/input/WindowInput.h"

namespace engine {

/// The keyboard on a phone's screen while a text is typed: the device writes, the text input reads.
struct ScreenKeyboard {
    std::string text;
    bool isDone = false;
    bool isCancelled = false;
};

/// Touches, mouse and keys as they stand in this frame. Display and scripts feed them; rules read them through
/// `DeviceInput`. It works first in its step of the frame: every other service of that step uses it in its constructor.
class Devices : public Service {
public:
    /// The finger by which `Pointers` names the left mouse button.
    static constexpr int MOUSE_FINGER = -1;

    /// Counts from the next frame on. What goes down and up within one frame comes up in the next, so no tap is missed.
    void Feed(DeviceEvent event) { fed.push_back(std::move(event)); }
    /// Feeds the script frame by frame, from the next one on.
    void Play(Script newScript);
    /// What was fed for this frame: played back, it gives the same frame again.
    const DeviceRecord& Record() const { return record; }

    /// In the order in which they began; one that ended is listed in that frame only.
    const std::vector<Touch>& Touches() const { return touches; }
    /// Touches and the left mouse button, which is no pointer while it only follows a finger.
    const std::vector<Touch>& Pointers() const { return pointers; }

    bool IsHeld(Key key) const { return keys.held.count(static_cast<int>(key)) != 0; }
    bool WentDown(Key key) const { return keys.down.count(static_cast<int>(key)) != 0; }
    bool WentUp(Key key) const { return keys.up.count(static_cast<int>(key)) != 0; }
    std::vector<Key> KeysDown() const;
    /// What is printed on that key of the player's keyboard: "Z" for the W of the American one.
    std::string KeyLabel(Key key) const;
    const std::string& TypedText() const { return typed; }

    bool IsMouseHeld(int button) const { return mouse.held.count(button) != 0; }
    bool MouseWentDown(int button) const { return mouse.down.count(button) != 0; }
    bool MouseWentUp(int button) const { return mouse.up.count(button) != 0; }
    const Vector2& MousePosition() const { return mousePosition; }
    const Vector2& MouseMovement() const { return mouseMovement; }
    int MouseWheel() const { return wheel; }   ///< notches upwards in this frame
    bool HasMouse() const { return hasMouse; } ///< a real one was moved or pressed
    /// Whether the last press on the screen was a finger's and not the mouse's.
    bool WasTouchedLast() const { return wasTouchedLast; }

    /// None when the device has no such keyboard.
    std::shared_ptr<ScreenKeyboard> OpenKeyboard(const std::string& text);
    /// The one opened last, if somebody still keeps it: it is on the screen until done or cancelled.
    std::shared_ptr<ScreenKeyboard> Keyboard() const { return keyboard.lock(); }

    Vector3 acceleration{0, -1, 0}; ///< in g, as the device feels it
    bool touchEmulatesMouse = true; ///< the first finger also moves the mouse and presses its left button
    bool hasScreenKeyboard = false;
    /// The pointer is hidden and stays in the window: the mouse drives actions, and reaches no item of the interface.
    bool isPointerCaptured = false;
    std::map<Key, std::string> keyLabels; ///< where the keyboard's layout is not the American one
    /// Set while a text is typed with keys: an input method shows there what it composes. Otherwise it gets no keys.
    std::optional<TypingPlace> typingPlace;

    void OnInput() override;
    void OnAppFocus(bool focused) override;

private:
    /// Buttons of one device.
    struct Buttons {
        std::set<int> held;
        std::set<int> down;
        std::set<int> up;

        void Press(int number);
        void Release(int number);
        bool HasChanged(int number) const { return down.count(number) != 0 || up.count(number) != 0; }
    };
    void StartFrame();
    Touch* FindPointer(int finger);
    bool HasChanged(const DeviceEvent& event);
    void Apply(const DeviceEvent& event);
    void Begin(int finger, const Vector2& position);
    void End(int finger, TouchPhase phase);
    void LiftAll();
    void MoveMouse(const Vector2& position);
    void FollowFinger();

    WindowInput window;
    DeviceRecord fed;
    DeviceRecord record;
    DeviceRecord waiting; ///< for the next frame, since their finger or key already went down or up in this one
    Script script;
    std::size_t scriptFrame = 0;

    std::vector<Touch> pointers;
    std::vector<Touch> touches; ///< the pointers that are fingers
    Buttons keys;
    Buttons mouse;
    Vector2 mousePosition{};
    Vector2 mouseMovement{};
    int wheel = 0;
    std::optional<int> mouseFinger; ///< the finger that the mouse follows
    bool hasMouse = false;
    bool wasTouchedLast = false;
    std::string typed;
    std::weak_ptr<ScreenKeyboard> keyboard;
};

} // namespace engine
