/*
 * Turns raw events into the state that the game reads during a frame. `OnInput` first ages last
 * frame's state, then gathers the events of the window, the script and `Feed`, and applies them in
 * order. An event that would change a finger, key or button twice in one frame is put into
 * `waiting` for the next, so that a quick tap shows both its start and its end. The list of
 * touches and the emulated mouse are derived last, from the finished pointers.
 */
#include "engine/input/Devices.h"

#include <algorithm>

#include "engine/core/App.h"

namespace engine {

using Kind = DeviceEvent::Kind;

namespace {

/// As they are printed on every keyboard.
constexpr std::pair<Key, const char*> ARROWS[] = {
    {Key::UpArrow, "↑"}, {Key::DownArrow, "↓"}, {Key::LeftArrow, "←"}, {Key::RightArrow, "→"}};

void MovePointer(Touch& pointer, const Vector2& position) {
    // A report without movement leaves the phase alone, so a resting finger stays Stationary.
    if (position == pointer.position) return;
    // Several moves in one frame add up: 3 and then 4 pixels to the right give 7.
    pointer.movement += position - pointer.position;
    pointer.position = position;
    pointer.phase = TouchPhase::Moved;
}

} // namespace

void Devices::Buttons::Press(int number) {
    // A key that repeats while it is held is not reported as down again.
    if (held.insert(number).second) down.insert(number);
}

void Devices::Buttons::Release(int number) {
    // A release without a press before it is ignored, so `up` holds only what was really held.
    if (held.erase(number) != 0) up.insert(number);
}

void Devices::Play(Script newScript) {
    script = std::move(newScript);
    scriptFrame = 0;
}

std::vector<Key> Devices::KeysDown() const {
    std::vector<Key> all;
    for (int key : keys.down) all.push_back(static_cast<Key>(key));
    return all;
}

std::string Devices::KeyLabel(Key key) const {
    for (const auto& [arrow, sign] : ARROWS) {
        if (key == arrow) return sign;
    }
    const auto own = keyLabels.find(key);
    return own == keyLabels.end() ? std::string(KeyName(key)) : own->second;
}

std::shared_ptr<ScreenKeyboard> Devices::OpenKeyboard(const std::string& text) {
    if (!hasScreenKeyboard) return nullptr;
    auto opened = std::make_shared<ScreenKeyboard>();
    opened->text = text;
    keyboard = opened;
    return opened;
}

void Devices::OnAppFocus(bool focused) {
    if (!focused) Feed({Kind::LoseFocus});
}

void Devices::OnInput() {
    // Must come first: it clears the marks of the last frame, by which `HasChanged` decides what
    // has to wait.
    StartFrame();
    if (App::Current().options.hasDisplay) window.Feed(*this);
    if (scriptFrame < script.frames.size()) {
        // One scripted record is used up per frame, behind the window's own events.
        const DeviceRecord& scripted = script.frames[scriptFrame++];
        fed.insert(fed.end(), scripted.begin(), scripted.end());
    }
    record = std::exchange(fed, {});
    const auto take = [&](const DeviceEvent& event) {
        // Down and up of a key in one frame: the down is applied, the up waits and is applied in
        // the next frame.
        if (HasChanged(event)) {
            waiting.push_back(event);
        } else {
            Apply(event);
        }
    };
    // Held-back events are older than the record and go first. The list is swapped out because
    // `take` may add to it again while the loop runs.
    for (const DeviceEvent& event : std::exchange(waiting, {})) take(event);
    // An input method may hand over its text only after the key that ended it: Return sends the whole line.
    const bool hasText = std::ranges::any_of(record, [](const auto& event) { return event.kind == Kind::Type; });
    for (const DeviceEvent& event : record) {
        const bool isKey = event.kind == Kind::KeyDown || event.kind == Kind::KeyUp;
        // Keys wait one frame when text came along, so the text is there before the key that ends
        // it takes effect.
        if (hasText && isKey) {
            waiting.push_back(event);
        } else {
            take(event);
        }
    }
    touches.clear();
    std::copy_if(pointers.begin(), pointers.end(), std::back_inserter(touches),
                 [](const Touch& pointer) { return pointer.finger != MOUSE_FINGER; });
    // Needs the fresh `touches`, since only a touch that began in this frame can take over the
    // mouse.
    FollowFinger();
}

void Devices::StartFrame() {
    // A finished pointer stays visible for the frame in which it ended and is removed here, which
    // also frees its finger number for a new touch.
    std::erase_if(pointers, [](const Touch& pointer) { return pointer.IsOver(); });
    for (Touch& pointer : pointers) {
        pointer.phase = TouchPhase::Stationary;
        pointer.movement = {};
        // Catches up with mouse movement that was held back from the pointer in the frame of its
        // press.
        if (pointer.finger == MOUSE_FINGER) MovePointer(pointer, mousePosition);
    }
    for (Buttons* buttons : {&keys, &mouse}) {
        buttons->down.clear();
        buttons->up.clear();
    }
    mouseMovement = {};
    wheel = 0;
    typed.clear();
}

Touch* Devices::FindPointer(int finger) {
    const auto found =
        std::find_if(pointers.begin(), pointers.end(), [&](const Touch& pointer) { return pointer.finger == finger; });
    return found == pointers.end() ? nullptr : &*found;
}

/// Whether the event's finger or key already went down or up in this frame.
bool Devices::HasChanged(const DeviceEvent& event) {
    switch (event.kind) {
        case Kind::TouchDown:
        case Kind::TouchMove:
        case Kind::TouchUp:
        case Kind::TouchCancel: {
            const Touch* pointer = FindPointer(event.number);
            // Moves wait too while a touch has just begun; otherwise Moved would overwrite Began
            // before the game saw it.
            return pointer && (pointer->phase == TouchPhase::Began || pointer->IsOver());
        }
        case Kind::MouseDown:
        case Kind::MouseUp: return mouse.HasChanged(event.number);
        case Kind::KeyDown:
        case Kind::KeyUp: return keys.HasChanged(event.number);
        default: return false;
    }
}

void Devices::Apply(const DeviceEvent& event) {
    const Vector2 place(event.place);
    switch (event.kind) {
        case Kind::TouchDown:
            wasTouchedLast = true;
            Begin(event.number, place);
            break;
        case Kind::TouchMove:
        case Kind::TouchUp:
            if (Touch* pointer = FindPointer(event.number)) {
                // The last stretch is added before the phase is set, as moving would turn Ended
                // back into Moved.
                MovePointer(*pointer, place);
                if (event.kind == Kind::TouchUp) End(event.number, TouchPhase::Ended);
            }
            break;
        case Kind::TouchCancel: End(event.number, TouchPhase::Cancelled); break;
        case Kind::MouseMove:
            hasMouse = true;
            MoveMouse(place);
            // One that was pressed in this frame stays where it was pressed until the next.
            if (Touch* pointer = FindPointer(MOUSE_FINGER);
                pointer && !pointer->IsOver() && pointer->phase != TouchPhase::Began)
                MovePointer(*pointer, place);
            break;
        case Kind::MouseShift:
            hasMouse = true;
            // Only the movement grows; the position of a captured pointer stays.
            mouseMovement += place;
            break;
        case Kind::MouseDown:
            hasMouse = true;
            wasTouchedLast = false;
            mouse.Press(event.number);
            // While the pointer is captured, a click counts as a button but starts no pointer.
            if (event.number == 0 && !isPointerCaptured) Begin(MOUSE_FINGER, mousePosition);
            break;
        case Kind::MouseUp:
            mouse.Release(event.number);
            if (event.number == 0) End(MOUSE_FINGER, TouchPhase::Ended);
            break;
        case Kind::MouseWheel: wheel += event.number; break;
        case Kind::KeyDown: keys.Press(event.number); break;
        case Kind::KeyUp: keys.Release(event.number); break;
        case Kind::Type: typed += event.text; break;
        case Kind::Tilt: acceleration = event.place; break;
        case Kind::LoseFocus: LiftAll(); break;
    }
}

void Devices::Begin(int finger, const Vector2& position) {
    // A second start of a finger that is already down is dropped, so a finger has one entry at
    // most.
    if (!FindPointer(finger)) pointers.push_back({finger, TouchPhase::Began, position, {}});
}

void Devices::End(int finger, TouchPhase phase) {
    if (Touch* pointer = FindPointer(finger)) pointer->phase = phase;
}

/// What went down in this very frame is lifted in the next one.
void Devices::LiftAll() {
    bool isAllUp = true;
    for (Touch& pointer : pointers) {
        if (pointer.phase == TouchPhase::Began) {
            isAllUp = false;
        } else if (!pointer.IsOver()) {
            pointer.phase = TouchPhase::Cancelled;
        }
    }
    for (Buttons* buttons : {&keys, &mouse}) {
        // Walks over a copy, because `Release` erases from `held`.
        for (int number : std::set<int>(buttons->held)) {
            if (buttons->HasChanged(number)) {
                isAllUp = false;
            } else {
                buttons->Release(number);
            }
        }
    }
    // Queued again for what had to stay down. By then `StartFrame` has cleared the marks of this
    // frame, so those can be lifted.
    if (!isAllUp) waiting.push_back({Kind::LoseFocus});
}

void Devices::MoveMouse(const Vector2& position) {
    mouseMovement += position - mousePosition;
    mousePosition = position;
}

void Devices::FollowFinger() {
    if (mouseFinger) {
        const Touch* pointer = FindPointer(*mouseFinger);
        // Also done in the frame the finger lifts, so that the button is released at the finger's
        // last place.
        if (pointer) MoveMouse(pointer->position);
        if (!pointer || pointer->IsOver() || !touchEmulatesMouse) {
            mouse.Release(0);
            mouseFinger.reset();
        }
    } else if (touchEmulatesMouse && !touches.empty() && touches.front().phase == TouchPhase::Began) {
        mouseFinger = touches.front().finger;
        // Set directly instead of through `MoveMouse`: the jump to a new finger must not count as
        // mouse movement.
        mousePosition = touches.front().position;
        mouse.Press(0);
    }
}

} // namespace engine
