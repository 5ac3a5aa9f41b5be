#pragma once
#include "game/community/scores/animation/ScoresAnimation.h"

namespace game::Brimvale::Scores::Animation {

/// For a row that is the last of its page and has no way to go: the page scrolls down to it, and its place and score
/// count to their new values.
class NumbersTransition : public ScoresAnimation {
public:
    bool Setup(engine::Ui2dScrollArea& area, ScoresPage& page, const LeaderboardDelta& climb, ScoresItem& row) override;
    engine::Routine Show() override;

    // Seconds.
    float scrollDuration = 2;
    float transitionNumbersAnimationDuration = 5;

    BOOST_DESCRIBE_CLASS(NumbersTransition, (ScoresAnimation), (scrollDuration, transitionNumbersAnimationDuration), (),
                         ())

private:
    engine::Routine MoveScroll(float duration);
    engine::Routine ScoreTransitioning(float duration);
    engine::Routine PlaceTransitioning(float duration);
};

} // namespace game::Brimvale::Scores::Animation
