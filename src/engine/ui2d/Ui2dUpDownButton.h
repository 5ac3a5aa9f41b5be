#pragma once
#include "engine/ui2d/Ui2dItemControl.h"

namespace engine {

/// Shows its "down" object while pressed.
class Ui2dUpDownButton : public Ui2dItemControl {
public:
    Ref<SceneObject> upObject; ///< shown while it is not pressed
    Ref<SceneObject> downObject;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(Ui2dUpDownButton, (Ui2dItemControl), (upObject, downObject), (), ())

protected:
    /// One that looks the same while pressed only shows a state.
    bool NeedsItem() const override { return upObject || downObject; }

private:
    void ShowState();
};

} // namespace engine
