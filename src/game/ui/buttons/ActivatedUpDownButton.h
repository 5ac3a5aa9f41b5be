#pragma once
#include <vector>

#include "engine/ui2d/Ui2dUpDownButton.h"
#include "game/ui/state/IActivated.h"

namespace game {

/// The standard button: deactivated, it cannot be clicked and looks faded or shows other objects.
class ActivatedUpDownButton : public engine::Ui2dUpDownButton, public IActivated {
public:
    using Objects = std::vector<engine::Ref<engine::SceneObject>>;

    engine::Ref<engine::SceneObject> activatedGO; ///< shown only while activated
    engine::Ref<engine::SceneObject> disactivatedGO;
    Objects activatedObjects; ///< shown only while activated
    Objects disactivatedObjects;
    Objects objectsToChangeAlpha; ///< drawn with one of the two alphas
    Objects objectsToHide;        ///< drawn with `activeAlpha` or not at all
    float activeAlpha = 1;
    float inactiveAlpha = 0.6f;
    bool alwaysActiveUIItem = false; ///< clickable while deactivated
    bool isActivated = true;

    bool Activated() const override { return isActivated; }
    void SetActivated(bool activated) override;
    int State() const override { return state; }
    void SetState(int newState) override { state = newState; }

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ActivatedUpDownButton, (engine::Ui2dUpDownButton),
                         (activatedGO, disactivatedGO, activatedObjects, disactivatedObjects, objectsToChangeAlpha,
                          objectsToHide, activeAlpha, inactiveAlpha, alwaysActiveUIItem, isActivated),
                         (), ())

protected:
    virtual void UseActivation(bool fromAwake);

private:
    int state = 0;
};

} // namespace game
