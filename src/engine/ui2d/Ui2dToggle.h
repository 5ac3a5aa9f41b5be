#pragma once
#include "engine/ui2d/Ui2dItemControl.h"

namespace engine {

/// A button that is on or off. The click handlers of its item still see the old state; then it flips.
class Ui2dToggle : public Ui2dItemControl {
public:
    bool isOn = false; ///< written by `SetIsOn`
    Ref<SceneObject> onObject;
    Ref<SceneObject> offObject;
    Call toggleHandler;
    bool isOneOfGroup = false; ///< a click only switches it on

    Event<Ui2dToggle&> OnToggled; ///< by a click

    void SetIsOn(bool on);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(Ui2dToggle, (Ui2dItemControl), (isOn, onObject, offObject, toggleHandler), (), ())

private:
    void Flip();
};

} // namespace engine
