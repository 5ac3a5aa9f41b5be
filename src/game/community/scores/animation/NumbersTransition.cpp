/*
 * Replays a climb by counting alone, while the row keeps its slot. Setup writes the old place on
 * the row and puts the page at scroll value 0. Show then runs its steps as routines and waits for
 * them: scroll to the row, grow and count, shrink. isAnimating holds true over the whole run, and
 * the window's lock watches it.
 */
#include "game/community/scores/animation/NumbersTransition.h"

#include "engine/core/Time.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/community/scores/ScoresItem.h"

namespace game::Brimvale::Scores::Animation {

using namespace engine;

bool NumbersTransition::Setup(Ui2dScrollArea& area, ScoresPage& page, const LeaderboardDelta& climb, ScoresItem& row) {
    ScoresAnimation::Setup(area, page, climb, row);
    area.SetValue(0);
    row.SetPlace(delta.oldLeaderboardItem.place);
    return true;
}

Routine NumbersTransition::Show() {
    constexpr float SCALE_DOWN_DURATION = 0.3f;
    isAnimating = true;
    const RoutineHandle scrolling = Start(MoveScroll(scrollDuration));
    co_yield Until(scrolling);

    const RoutineHandle growing = Start(ScaleUp(transitionNumbersAnimationDuration));
    const RoutineHandle score = Start(ScoreTransitioning(transitionNumbersAnimationDuration));
    const RoutineHandle place = Start(PlaceTransitioning(transitionNumbersAnimationDuration));
    // The three run side by side, so these waits last as long as the slowest. ScaleDown must come
    // after them, as it divides the scale that the row has at the moment of the call.
    co_yield Until(growing);
    co_yield Until(score);
    co_yield Until(place);

    const RoutineHandle shrinking = Start(ScaleDown(SCALE_DOWN_DURATION));
    co_yield Until(shrinking);
    isAnimating = false;
}

Routine NumbersTransition::MoveScroll(float duration) {
    // Stops short of part 1 without a closing step: ScaleUp follows and sets the scroll to the
    // row's position in its first frame.
    for (float time = 0; time < duration; time += Time::Delta()) {
        scrollableArea->SetValue(scoresItemToMove->ScrollPosition() * SmoothPart(time, duration));
        co_yield NextFrame;
    }
}

Routine NumbersTransition::ScoreTransitioning(float duration) {
    for (float time = 0; time < duration; time += Time::Delta()) {
        ShowScore(SmoothPart(time, duration));
        co_yield NextFrame;
    }
    // The last frame of the loop lies before part 1, where a score that counts up can still be
    // below its new value.
    ShowScore(1);
}

Routine NumbersTransition::PlaceTransitioning(float duration) {
    const int from = delta.oldLeaderboardItem.place, to = delta.newLeaderboardItem.place;
    for (float time = 0; time < duration; time += Time::Delta()) {
        scoresItemToMove->SetPlace(CountedTo(from, to, SmoothPart(time, duration)));
        co_yield NextFrame;
    }
    scoresItemToMove->SetPlace(to);
}

} // namespace game::Brimvale::Scores::Animation
