#include "engine/ui2d/Ui2dTextInput.h"

#include "engine/core/App.h"
#include "engine/text/Utf8.h"

namespace engine {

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
    if (keyboard) keyboard->text = text;
    if (std::exchange(isTelling, true)) return;
    changeHandler(*this);
    OnTextChange.Raise(*this);
    isTelling = false;
}

void Ui2dTextInput::SetHint(std::string newHint) {
    if (hint) hint->SetText(std::move(newHint));
}

bool Ui2dTextInput::HasFocus() const { return *focused == this; }

void Ui2dTextInput::SetFocus(bool on) {
    if (on == HasFocus()) return;
    if (on) {
        if (*focused) (*focused)->SetFocus(false);
        *focused = this;
        keyboard = HomeApp().Use<Devices>().OpenKeyboard(text);
    } else {
        *focused = nullptr;
        if (keyboard && !keyboard->isDone) keyboard->isCancelled = true;
    }
    ShowText();
}

void Ui2dTextInput::OnFrame() {
    if (!HasFocus()) return;
    const Devices& devices = HomeApp().Use<Devices>();
    if (keyboard) {
        if (keyboard->text != text) SetText(keyboard->text);
        keyboard->text = text; // cut to the longest
        if (keyboard->isDone || keyboard->isCancelled) SetFocus(false);
    } else {
        Type(devices.TypedText());
    }
    const bool isTouchedElsewhere = std::any_of(devices.Pointers().begin(), devices.Pointers().end(),
                                                [](const Touch& touch) { return touch.phase == TouchPhase::Began; }) &&
                                    !(uiItem && uiItem->IsHeld());
    if (isTouchedElsewhere) SetFocus(false);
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
    SetText(changed);
}

void Ui2dTextInput::ShowText() {
    if (label) label->SetText(isPassword ? std::string(Length(text), '*') : text);
    if (hint) hint->Object().SetActive(text.empty() && !HasFocus());
}

} // namespace engine
