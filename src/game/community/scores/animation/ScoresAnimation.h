#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "game/community/scores/animation/LeaderboardDelta.h"

namespace engine {
class Ui2dScrollArea;
} // namespace engine

namespace game {
class ScoresItem;
class ScoresPage;
} // namespace game

namespace game::Brimvale::Scores::Animation {

/// Base of the two ways to replay a climb on a page. In both the player's row grows first, and shrinks at the end.
class ScoresAnimation : public engine::Component {
public:
    /// Turns the page back to before the climb; false when it can't be played.
    virtual bool Setup(engine::Ui2dScrollArea& area, ScoresPage& page, const LeaderboardDelta& climb, ScoresItem& row);
    virtual engine::Routine Show() = 0;

    bool isAnimating = false;
    float scaleMultiplier = 1.2f; ///< of the row's width and height

    BOOST_DESCRIBE_CLASS(ScoresAnimation, (engine::Component), (scaleMultiplier), (), ())

protected:
    /// How a row stands on its page.
    struct InitTransform {
        engine::Vector3 pos{};
        engine::Vector3 scale{1};
        float angle = 0; ///< degrees about the view axis
        float scrollPosition = 0;

        static InitTransform Of(const ScoresItem& row);
    };

    engine::Routine ScaleUp(float duration);
    engine::Routine ScaleDown(float duration);
    /// Ends exactly on the target.
    engine::Routine CoTweenTransformTo(engine::Ref<engine::SceneObject> object, float time, InitTransform target);
    /// The score that lies this part of the way from the old one to the new.
    void ShowScore(float part);

    engine::Ref<engine::Ui2dScrollArea> scrollableArea;
    engine::Ref<ScoresPage> scoresPage;
    engine::Ref<ScoresItem> scoresItemToMove; ///< the player's
    LeaderboardDelta delta;
};

/// 0 to 1, slow at both ends.
float SmoothPart(float time, float duration);
/// The whole part of the number that lies this part of the way.
int CountedTo(int from, int to, float part);

} // namespace game::Brimvale::Scores::Animation
