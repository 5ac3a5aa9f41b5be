// The button alone. What skipping does stands in BattleTutorial.Skipping.cpp.
#include "game/tutorial/battle/SkipLessonButton.h"

#include "engine/core/Time.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dUpDownButton.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/time/RoutineHelper.h"
#include "game/tutorial/BattleLessons.h"

namespace game {

using namespace engine;

void SkipLessonButton::OnCreated() {
    SceneObject& button = btnSkipLesson->Object();
    button.SetLocalPosition({button.LocalPosition().x, -140, 0});
    Dispatcher::Subscribe(EventId::BattleLessonStarted, On<&SkipLessonButton::OnLessonStarted>(this));
    Dispatcher::Subscribe(EventId::BattleTutorialSkipping, On<&SkipLessonButton::OnSkipping>(this));
}

// The fades run through RoutineHelper and are stopped by hand here; one that went on would reach
// for the button and its label through a component that is gone.
void SkipLessonButton::OnDestroyed() {
    RoutineHelper::Stop(showingRoutine);
    RoutineHelper::Stop(hidingRoutine);
}

void SkipLessonButton::OnLessonStarted(EventId /*id*/, const EventInfo* info) {
    if (As<EventInfo_I>(info).int1 != static_cast<int>(BattleLessons::killEnemies)) return;
    showingRoutine = RoutineHelper::Play(Showing());
}

void SkipLessonButton::OnSkipping() {
    RoutineHelper::Stop(hidingRoutine);
    hidingRoutine = RoutineHelper::Play(Hiding());
}

Routine SkipLessonButton::Showing() {
    co_yield Seconds(SHOW_DELAY);
    // The button can vanish during the delay, so it is tested before use.
    if (!btnSkipLesson) co_return;
    btnSkipLesson->Object().SetActive(true);
    // From 0 to 1 at 1.33 a second takes about 0.75 seconds, whatever the frame rate.
    for (float alpha = 0; alpha < 1; alpha += Time::Delta() * APPEARANCE_SPEED) {
        sprButtonUp->color.a = lblSkipLesson->color.a = alpha;
        co_yield NextFrame;
    }
}

Routine SkipLessonButton::Hiding() {
    co_yield Seconds(HIDE_DELAY);
    // Starts from the present alpha: at 0.5 the fade takes about 0.25 seconds and doesn't jump to
    // full first.
    for (float alpha = sprButtonUp->color.a; alpha > 0; alpha -= Time::Delta() * DISAPPEARING_SPEED) {
        sprButtonUp->color.a = lblSkipLesson->color.a = alpha;
        co_yield NextFrame;
    }
    // The loop ends without writing 0, so the switch-off is what removes the last trace.
    btnSkipLesson->Object().SetActive(false);
}

} // namespace game
