#pragma once
#include "engine/content/Describe.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// A copy of the auto-aiming setting's check box, whose tick the lesson sets and clears.
class AutoaimingTutorialSettingsClone : public engine::Component {
public:
    engine::Ref<engine::SceneObject> root = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> label; ///< not read
    engine::Ref<engine::Ui2dSprite> checkSprite = engine::needed;
    float checkBoxAnimateTime = 1; ///< seconds
    // Scale and colour of the tick while it comes and while it goes, from 0 to 1.
    engine::Curve checkBoxAnimateCurveOn;
    engine::Gradient checkBoxAnimateGradientOn;
    engine::Curve checkBoxAnimateCurveOff;
    engine::Gradient checkBoxAnimateGradientOff;

    void SetVisibleState(bool isVisible);
    void SetCheckBoxVisibleState(bool isVisible);

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(AutoaimingTutorialSettingsClone, (engine::Component),
                         (root, label, checkSprite, checkBoxAnimateTime, checkBoxAnimateCurveOn,
                          checkBoxAnimateGradientOn, checkBoxAnimateCurveOff, checkBoxAnimateGradientOff),
                         (), ())

private:
    bool needCheckBoxVisible = false;
    bool needAnimateCheckBox = false;
    float secondsSinceChange = 0;
};

} // namespace game
