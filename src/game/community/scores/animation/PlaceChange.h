#pragma once
#include <vector>

#include "game/community/scores/animation/ScoresAnimation.h"

namespace game::Brimvale::Scores::Animation {

/// The player's row slides up from its old slot, and pushes each row that it touches one slot down.
class PlaceChange : public ScoresAnimation {
public:
    bool Setup(engine::Ui2dScrollArea& area, ScoresPage& page, const LeaderboardDelta& climb, ScoresItem& row) override;
    engine::Routine Show() override;

    // Seconds.
    float scaleUpDuration = 1;
    float placeChangeAnimationDuration = 3;
    float scaleDownDuration = 0.3f;

    BOOST_DESCRIBE_CLASS(PlaceChange, (ScoresAnimation),
                         (scaleUpDuration, placeChangeAnimationDuration, scaleDownDuration), (), ())

private:
    /// Takes a row down the list; those that it leaves behind get their former slots and places.
    void MoveScoreItem(std::size_t oldIndex, std::size_t newIndex);
    engine::Routine ChangePlace(float duration);
    void OnPassBy(engine::Collider& other);
    /// Also all rows that a long frame has left out on the way there.
    void PassRowsUpTo(std::size_t index);

    std::vector<engine::Ref<ScoresItem>> pageItemsList; ///< as they stand at the start
    std::vector<InitTransform> initTransforms;          ///< of the slots
    std::size_t scoresItemToMovePosition = 0;           ///< the player's new slot
    std::size_t reachedSlot = 0;                        ///< the highest that he has cleared so far
};

} // namespace game::Brimvale::Scores::Animation
