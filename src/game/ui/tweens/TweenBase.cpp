/*
 * Runs one animation at a time for the derived tweens, which supply the remembered state, its
 * restoring and the routine itself.
 */
#include "game/ui/tweens/TweenBase.h"

#include "engine/core/SceneObject.h"

namespace game {

using namespace engine;

void TweenBase::OnCreated() {
    OnInit();
    isInited = true;
}

void TweenBase::OnEnabled() {
    OnSetToInitialState();
    if (playOnEnable) Play();
}

void TweenBase::OnDisabled() { Stop(); }

void TweenBase::Play() {
    if (!isInited || !Object().IsActive() || !IsParametersValid()) return;
    if (tweenInProgress && !restartIfInProgress) return;
    // Puts the object back first, if so set, so that a restart doesn't begin from a half-played
    // state.
    Stop();
    tweenInProgress = true;
    animateRoutine = Start(Run());
}

Routine TweenBase::Run() {
    // Stepped by hand, so that the code below runs once the animation ends by itself.
    Routine animation = Animate();
    while (animation.Step()) co_yield animation.Pending();
    tweenInProgress = false;
    if (setToInitialStateAtStop) OnSetToInitialState();
}

Routine TweenBase::Animate() { co_yield NextFrame; }

void TweenBase::Stop() {
    // Before OnInit there is no remembered state to restore.
    if (!isInited) return;
    tweenInProgress = false;
    animateRoutine.Stop();
    if (setToInitialStateAtStop) OnSetToInitialState();
}

void TweenBase::SetActiveAnimation(bool on) {
    if (on) {
        Play();
    } else {
        Stop();
    }
}

void TweenBase::SetToInitialState() {
    if (isInited) OnSetToInitialState();
}

} // namespace game
