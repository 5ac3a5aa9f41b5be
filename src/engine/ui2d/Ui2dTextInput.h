#pragma once
#include "engine/core/PerApp.h"
#include "engine/input/Devices.h"
#include "engine/ui2d/Ui2dItemControl.h"
#include "engine/ui2d/Ui2dTextMesh.h"

namespace engine {

/// A line of text that the player types, with keys or on the screen's keyboard.
class Ui2dTextInput : public Ui2dItemControl {
public:
    std::string text;         ///< written by `SetText`
    Ref<Ui2dTextMesh> label;  ///< shows the text
    Ref<Ui2dTextMesh> hint;   ///< shown while there is no text and no focus
    int maxLength = 0;        ///< characters; 0: none
    bool isPassword = false;  ///< shown as stars
    bool takesTyping = false; ///< what is typed with keys while no input has the focus gives it to this one
    Ref<Ui2dTextInput> next;  ///< gets the focus by the Tab key
    Call changeHandler;
    Call returnHandler; ///< for the Return key, which also takes the focus until something is typed again

    /// For every change, typed or written by code. What its listeners write into the text raises nothing.
    Event<Ui2dTextInput&> OnTextChange;

    void SetText(std::string_view newText);
    void SetHint(std::string newHint);

    bool HasFocus() const;
    /// Whether one has had the focus in this frame: its keys mean nothing else.
    static bool IsTyping();
    /// A click gives it. A touch elsewhere takes it when it ends, and so does the end of the screen's keyboard.
    void SetFocus(bool on);
    /// What is typed next is meant for this one, whichever `takesTyping`.
    void AwaitTyping() { *awaited = this; }
    /// Open while it has the focus on a device with one; after that as it was closed, until the next focus.
    const std::shared_ptr<ScreenKeyboard>& Keyboard() const { return keyboard; }

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(Ui2dTextInput, (Ui2dItemControl),
                         (text, label, hint, maxLength, isPassword, takesTyping, next, changeHandler, returnHandler),
                         (), ())

private:
    static inline PerApp<Ref<Ui2dTextInput>> focused;
    static inline PerApp<Ref<Ui2dTextInput>> awaited;
    static inline PerApp<std::int64_t> leftInFrame;

    void TakeFocus() { SetFocus(true); }
    void ListenToTyping();
    bool IsBehindWindow() const;
    void Type(std::string_view typed);
    void ShowText();
    void TellTypingPlace() const;

    std::shared_ptr<ScreenKeyboard> keyboard;
    bool isTelling = false;
    bool isListening = false; ///< for what would give it the focus
    bool isLeaving = false;   ///< it still takes what an input method had composed
};

} // namespace engine
