#pragma once
#include <deque>

#include "engine/core/PerApp.h"
#include "game/core/scene/Singleton.h"
#include "game/hangar/pages/IQueueablePage.h"
#include "game/rewards/tournament/BoardWindow.h"
#include "game/rewards/tournament/WeeklyAward.h"

namespace game {

/// Announces the prizes that the player has won in the tournament, one after the other. The server has paid them.
class WeeklyAwards : public BoardWindow, public IQueueablePage, public Singleton<WeeklyAwards, SecondCopy::Replaces> {
public:
    static constexpr const char* PAGE = "WeeklyAwards";

    void BeforeActivation() override;
    void Activated() override { Realign(); }
    void ShowWeeklyAwardPage(const Models::WeeklyAward& award);

    static void TakeWeeklyAwardsBtn();
    void ShareWeeklyAwardsBtn();

    engine::Ref<engine::Ui2dTextMesh> awardLabel = engine::needed;
    Models::AwardForPlace awardForPlace;

    void OnCreated() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(WeeklyAwards, (BoardWindow),
                         (awardLabel, awardForPlace, TakeWeeklyAwardsBtn, ShareWeeklyAwardsBtn), (), ())

private:
    void EnqueueWeeklyAwards();
    void WeeklyAwardsChanged();
    void OnPageChanged();

    /// Not shown yet. The next hangar goes on with them.
    static inline engine::PerApp<std::deque<Models::WeeklyAward>> weeklyAwards;
    Models::WeeklyAwardsArea awardArea{}; ///< of the one shown
};

} // namespace game
