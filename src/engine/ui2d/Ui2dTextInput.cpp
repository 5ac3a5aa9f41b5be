/*
 * Lets the player type into one input at a time. The focus, the input awaited next and the frame
 * in which a focus last ended are shared by all inputs of an app. In each frame `OnFrame` first
 * lets an input without focus claim it through `ListenToTyping`, then feeds the screen keyboard's
 * text or the typed keys into `SetText`, the one place that stores, shows and announces a change.
 * `TellTypingPlace` keeps the devices informed where typing happens.
 */
#include "engine/ui2d/Ui2dTextInput.h"

#include "engine/core/App.h"
#include "engine/core/Time.h"
#include "engine/input/DeviceInput.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/text/Utf8.h"
#include "engine/ui2d/Ui2dTouches.h"

namespace engine {

namespace {
constexpr char CURSOR = '|'; ///< stands behind the text that is being typed

bool IsEntered() { return DeviceInput::KeyDown(Key::Return) || DeviceInput::KeyDown(Key::KeypadEnter); }
} // namespace

void Ui2dTextInput::OnCreated() {
    Ui2dItemControl::OnCreated();
    if (uiItem) uiItem->OnClick.Add(On<&Ui2dTextInput::TakeFocus>(this));
    ShowText();
}

void Ui2dTextInput::SetText(std::string_view newText) {
    if (maxLength > 0) newText = Cut(newText, static_cast<std::size_t>(maxLength));
    if (newText == text) return;
    text = newText;
    ShowText();
    // Otherwise `OnFrame` would see the keyboard's older text as new input and undo a change made
    // by code.
    if (keyboard) keyboard->text = text;
    // A nested call from a handler or listener ends here with its text stored and shown; only the
    // outermost call goes on and clears the flag.
    if (std::exchange(isTelling, true)) return;
    changeHandler(*this);
    OnTextChange.Raise(*this);
    isTelling = false;
}

void Ui2dTextInput::SetHint(std::string newHint) {
    if (hint) hint->SetText(std::move(newHint));
}

bool Ui2dTextInput::HasFocus() const { return *focused == this; }
bool Ui2dTextInput::IsTyping() { return *focused || *leftInFrame == Time::Frame(); }

void Ui2dTextInput::SetFocus(bool on) {
    if (on == HasFocus()) return;
    isLeaving = false;
    if (on) {
        // This also marks the frame as one in which a focus ended, so an `OnFrame` still to come
        // in it takes no keys.
        if (*focused) (*focused)->SetFocus(false);
        *focused = this;
        *awaited = nullptr;
        keyboard = HomeApp().Use<Devices>().OpenKeyboard(text);
        TellTypingPlace();
    } else {
        *focused = nullptr;
        *leftInFrame = Time::Frame();
        TellTypingPlace();
        if (keyboard && !keyboard->isDone) keyboard->isCancelled = true;
    }
    ShowText();
}

void Ui2dTextInput::OnDisabled() {
    if (*awaited == this) *awaited = nullptr;
    const bool wasListening = std::exchange(isListening, false);
    SetFocus(false);
    // `SetFocus` returns early for an input that merely listened, so its typing place has to be
    // withdrawn here.
    if (wasListening) TellTypingPlace();
}

void Ui2dTextInput::ListenToTyping() {
    const Devices& devices = HomeApp().Use<Devices>();
    const bool wasListening = isListening;
    isListening =
        (*awaited ? *awaited == this : takesTyping) && !*focused && !devices.hasScreenKeyboard && !IsBehindWindow();
    // An input that stops listening withdraws its place, unless another has the focus: the place
    // is that one's by then.
    if (isListening || (wasListening && !*focused)) TellTypingPlace();
    if (!isListening) return;
    // The key that closes the window before it is not meant for this one.
    if (wasListening && *awaited == this && returnHandler && IsEntered()) return returnHandler(*this);
    const auto changesText = [this](char c) {
        // Bytes of characters beyond ASCII may be negative as plain `char`; the cast lets them
        // count as text.
        return c == '\b' ? !text.empty() : static_cast<unsigned char>(c) >= ' ';
    };
    // `OnFrame` goes on after this with the focus set, so the key that woke the input is also
    // typed into it.
    if (std::ranges::any_of(devices.TypedText(), changesText)) SetFocus(true);
}

bool Ui2dTextInput::IsBehindWindow() const {
    const auto* field = uiItem ? uiItem->Object().Get<BoxCollider>() : nullptr;
    const auto sees = [this](const Camera* camera) { return camera->layerMask.Has(Object().Layer()); };
    const std::vector<Camera*> cameras = Camera::All();
    const auto camera = std::find_if(cameras.rbegin(), cameras.rend(), sees); // the uppermost
    if (!field || camera == cameras.rend()) return false;
    const Vector3 middle = (*camera)->WorldToScreen(field->Bounds().center);
    // A touch on the middle of the field would reach another item, so something lies over it.
    return HomeApp().Use<Ui2dTouches>().ItemAt(Vector2(middle)) != uiItem.Get();
}

void Ui2dTextInput::OnFrame() {
    if (*leftInFrame == Time::Frame()) return; // this frame's keys were meant for the one that had the focus
    ListenToTyping();
    if (!HasFocus()) return;
    const Devices& devices = HomeApp().Use<Devices>();
    if (keyboard) {
        // With `maxLength` 3 and text "abc", a keyboard text "abcd" is cut to "abc" and `SetText`
        // changes nothing. Writing it back below still removes the "d" from the keyboard.
        if (keyboard->text != text) SetText(keyboard->text);
        keyboard->text = text; // cut to the longest
        if (keyboard->isDone || keyboard->isCancelled) SetFocus(false);
    } else {
        const std::string_view typed = devices.TypedText();
        const std::size_t tab = next ? typed.find('\t') : typed.npos;
        Type(typed.substr(0, tab));
        if (tab != typed.npos) {
            next->SetFocus(true);
            // The next input's own `OnFrame` skips this frame, so the rest is handed over here.
            // "ab\tcd" leaves "ab" here and gives "cd" to the next; `Type` drops the tab itself.
            return next->Type(typed.substr(tab));
        }
        if (returnHandler && IsEntered()) {
            SetFocus(false);
            AwaitTyping();
            // Called last, after this frame's characters are in the text, so a focus that the
            // handler sets is not taken away again.
            return returnHandler(*this);
        }
    }
    const std::vector<Touch>& pointers = devices.Pointers();
    const bool isHeld = uiItem && uiItem->IsHeld();
    isLeaving =
        isLeaving ||
        (!isHeld && std::ranges::any_of(pointers, [](const Touch& touch) { return touch.phase == TouchPhase::Began; }));
    // Until the last touch has ended the input keeps its focus and still takes text.
    if (isLeaving && std::ranges::all_of(pointers, &Touch::IsOver)) SetFocus(false);
    if (HasFocus()) TellTypingPlace();
}

void Ui2dTextInput::TellTypingPlace() const {
    std::optional<TypingPlace>& place = HomeApp().Use<Devices>().typingPlace;
    place.reset();
    if (!(HasFocus() || isListening) || isLeaving || keyboard) return;
    // Set even if no camera shows the field: typing goes on, only its position stays at the
    // default.
    place.emplace();
    const auto* field = uiItem ? uiItem->Object().Get<BoxCollider>() : nullptr;
    for (const Camera* camera : Camera::All()) {
        if (!field || !label || !camera->layerMask.Has(Object().Layer())) continue;
        const float end = label->WorldBounds().Max().x;
        const Bounds line = field->Bounds();
        *place = {camera->WorldToScreen({end, line.Min().y, 0}), camera->WorldToScreen({end, line.Max().y, 0})};
    }
}

void Ui2dTextInput::Type(std::string_view typed) {
    std::string changed = text;
    for (const Character character : Characters(typed)) {
        if (character.code == '\b') {
            changed = DropLast(changed);
        } else if (character.code >= ' ') {
            changed += character.bytes;
        }
    }
    // One call for all keys of the frame, so "ab" with a backspace and "cd" becomes "acd" in a
    // single change.
    SetText(changed);
}

void Ui2dTextInput::ShowText() {
    const std::string shown = isPassword ? std::string(Length(text), '*') : text;
    if (label) label->SetText(HasFocus() && !keyboard ? shown + CURSOR : shown);
    if (hint) hint->Object().SetActive(text.empty() && !HasFocus());
}

} // namespace engine
