#pragma once
#include <vector>

#include "game/battle/ui/InterfaceModuleBase.h"

namespace engine {
class Ui2dItem;
class Ui2dSprite;
} // namespace engine

namespace game {

class ActivationScript;

/// Shows how the turret stands to the body: it appears when the two part, and fades some time after they are in line
/// again. A finger on it centres the turret. Not in the battle tutorial.
class Module_TurretRotationIndicator : public InterfaceModuleBase {
public:
    enum class AlphaState { Idle = 0, Wait = 1, Rise = 2, Fall = 3 };

    engine::Ref<engine::Ui2dSprite> sprTurret = engine::needed;
    engine::Ref<engine::Ui2dItem> uiitem = engine::needed;
    engine::Ref<ActivationScript> conditionHelper; ///< state 1 in the touch layout, else 0
    std::vector<engine::Ref<engine::SceneObject>> gameObjectsToChangeAlpha;
    float speedOfRisingAlfa = 3; ///< a second
    float speedOfFallingAlfa = 1;
    float waitingTime = 2; ///< seconds in line before it fades
    float idleAlpha = 0;
    float permissibleDeviation = 4; ///< degrees that still count as in line

    AlphaState State() const { return state; }

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(Module_TurretRotationIndicator, (InterfaceModuleBase),
                         (sprTurret, uiitem, conditionHelper, gameObjectsToChangeAlpha, speedOfRisingAlfa,
                          speedOfFallingAlfa, waitingTime, idleAlpha, permissibleDeviation),
                         (), ())

protected:
    void OnWrapperStateChanged(StateEventSender& sender, bool en) override;

private:
    AlphaState NextState(bool isTurned) const;
    void OnInputSourceUpdate();

    AlphaState state = AlphaState::Idle;
    float curAlpha = 0;
    float counter = 0; ///< seconds in line in this state
};

} // namespace game
