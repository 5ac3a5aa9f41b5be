#pragma once
#include <vector>

#include "engine/content/Describe.h"
#include "engine/core/Routine.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

class AimingFrameForTutorialAutoResize;
class AutoaimingTutorialSettingsClone;

/// Shows on the dimmed battle screen what the auto-aiming setting does. The walking robots' lessons leave it out.
class AutoaimingTutorial : public engine::Component {
public:
    static constexpr float BACKGROUND_MAX_ALPHA = 0.5f;
    static constexpr int DELTA_ORDER_FOR_SORT_FORWARD = 1000;

    engine::Ref<AimingFrameForTutorialAutoResize> frame = engine::needed;
    engine::Ref<AutoaimingTutorialSettingsClone> checkbox = engine::needed;
    engine::Ref<engine::Ui2dSprite> background = engine::needed;
    float backgroundShowHideTime = 0.5f;                                ///< seconds
    std::vector<engine::Ref<engine::Ui2dSprite>> objectsForSortForward; ///< are lifted above the dimming

    /// The vehicle takes no input meanwhile.
    engine::Routine AutoaimingLesson();

    BOOST_DESCRIBE_CLASS(AutoaimingTutorial, (engine::Component),
                         (frame, checkbox, background, backgroundShowHideTime, objectsForSortForward), (), ())

private:
    engine::Routine SetBackgroundVisibleState(bool isVisible, float durationTime);
    void SetDemonstrating(bool isOn);

    bool isSpecialObjectsSortedForward = false;
};

} // namespace game
