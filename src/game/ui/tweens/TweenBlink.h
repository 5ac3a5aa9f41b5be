#pragma once
#include <vector>

#include "game/ui/tweens/TweenBase.h"

namespace game {

/// Switches objects on and off until it is stopped.
class TweenBlink : public TweenBase {
public:
    // Seconds.
    float showingTime = 0.4f;
    float pauseTime = 0.4f;
    std::vector<engine::Ref<engine::SceneObject>> objectsToAnimate;
    bool stateOnAwake = false; ///< shown while it doesn't run

    bool State() const { return isShown; }
    void SetState(bool shown);

    BOOST_DESCRIBE_CLASS(TweenBlink, (TweenBase), (showingTime, pauseTime, objectsToAnimate, stateOnAwake), (), ())

protected:
    void OnInit() override { SetState(stateOnAwake); }
    void OnSetToInitialState() override { SetState(stateOnAwake); }
    engine::Routine Animate() override;
    bool IsParametersValid() const override;

private:
    bool isShown = false;
};

} // namespace game
