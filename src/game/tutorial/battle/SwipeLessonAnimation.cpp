/*
 * Plays an endless hint: arrows, hand and circle fade in one after another, the hand slides right,
 * then circle and hand fade out and the hand goes back. Play and Stop share one routine handle and
 * the wrapper, and the skip event ends the hint through Stop. Fades and the slide advance by
 * frames, the pauses by seconds.
 */
#include "game/tutorial/battle/SwipeLessonAnimation.h"

#include "engine/math/Scalars.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

void SwipeLessonAnimation::OnCreated() {
    Dispatcher::Subscribe(EventId::BattleTutorialSkipping, On<&SwipeLessonAnimation::Stop>(this));
}

void SwipeLessonAnimation::Play() {
    wrapper->SetActive(true);
    animationRoutine.Stop();
    animationRoutine = Start(Animation());
}

void SwipeLessonAnimation::Stop() {
    animationRoutine.Stop();
    wrapper->SetActive(false);
}

bool SwipeLessonAnimation::Fade(Ui2dSprite& sprite, float goal, float ratio) const {
    // With goal 1 and a share of 0.1, alpha goes 0, 0.1, 0.19 and is within 0.01 of the goal after
    // 44 steps.
    if (std::abs(goal - sprite.color.a) <= 1 - THRESHOLD) return false;
    sprite.color.a = Lerp(sprite.color.a, goal, fadingSpeed * ratio);
    return true;
}

Routine SwipeLessonAnimation::Animation() {
    constexpr float PAUSE = 0.5f;
    while (true) {
        while (Fade(*sprArrowLeft, 1, 1)) {
            Fade(*sprArrowRight, 1, 1);
            co_yield NextFrame;
        }
        co_yield Seconds(PAUSE);
        while (Fade(*sprHand, 1, handFadingRatio)) co_yield NextFrame;
        co_yield Seconds(PAUSE);
        while (Fade(*sprCircle, 1, circleFadingRatio)) co_yield NextFrame;
        co_yield Seconds(PAUSE);
        // Measured from where the hand stands; 400 units at 1.25 a frame take 320 frames.
        const float end = handWrapper->LocalPosition().x + HAND_MOVE_LENGTH;
        while (handWrapper->LocalPosition().x < end) {
            handWrapper->Translate(RIGHT * moveSpeed);
            co_yield NextFrame;
        }
        co_yield Seconds(PAUSE);
        while (Fade(*sprCircle, 0, circleFadingRatio)) co_yield NextFrame;
        while (Fade(*sprHand, 0, handFadingRatio)) co_yield NextFrame;
        handWrapper->SetLocalPosition(Vector3(0));
    }
}

} // namespace game
