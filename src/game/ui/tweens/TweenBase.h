#pragma once
#include "engine/core/Component.h"

namespace game {

/// A small animation of interface objects, which puts them back afterwards.
class TweenBase : public engine::Component {
public:
    bool restartIfInProgress = false; ///< `Play` on a running one starts anew; otherwise it does nothing
    bool setToInitialStateAtStop = true;
    bool playOnEnable = false;

    virtual void Play();
    virtual void Stop();
    void SetActiveAnimation(bool on);
    void SetToInitialState();
    bool IsTweenInProgress() const { return tweenInProgress; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(TweenBase, (engine::Component), (restartIfInProgress, setToInitialStateAtStop, playOnEnable),
                         (), ())

protected:
    /// Remembers the state to which it returns; once.
    virtual void OnInit() {}
    virtual void OnSetToInitialState() {}
    /// Runs until it is over or stopped.
    virtual engine::Routine Animate();
    virtual bool IsParametersValid() const { return true; }

private:
    engine::Routine Run();

    engine::RoutineHandle animateRoutine;
    bool isInited = false;
    bool tweenInProgress = false;
};

} // namespace game
