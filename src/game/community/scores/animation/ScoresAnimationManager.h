#pragma once
#include <map>
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "game/community/scores/animation/LeaderboardDelta.h"
#include "game/core/scene/Singleton.h"
#include "game/hangar/pages/IQueueablePage.h"

namespace game::Brimvale::Scores::Animation {

class ScoresAnimationController;

/// Compares the player's places with those of his last look at the boards, and has one climb replayed for each visit
/// to the hangar.
class ScoresAnimationManager : public engine::Component,
                               public IQueueablePage,
                               public Singleton<ScoresAnimationManager, SecondCopy::Replaces> {
public:
    static constexpr const char* PAGE = "ScoresAnimation";
    using Deltas = std::vector<LeaderboardDelta>;

    static bool Dbg() { return HasInstance() && Instance()->debug; }
    /// The climbs since the remembered places, that among friends last.
    static Deltas LeaderboardDeltas();
    /// Each with its animation, the best to show first: that of the box's preferred board, then those that pass other
    /// rows, then the rest; among equals the one that gained the greatest part of the way to the top.
    static Deltas GetDeltasToShow(const Deltas& deltas, const engine::Value& scoresData,
                                  const engine::Value::List& friendsRows);
    /// Whether its board has the rows that its animation needs.
    static bool CheckScoresDataForDelta(const LeaderboardDelta& delta, const engine::Value& scoresData,
                                        const engine::Value::List& friendsRows);

    void BeforeActivation() override {}
    void Activated() override;

    engine::Template<ScoresAnimationController> windowsTemplate = engine::needed;
    engine::Ref<engine::SceneObject> windowsAnchorPoint = engine::needed;
    bool debug = false; ///< logs every step as an error

    void OnCreated() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(ScoresAnimationManager, (engine::Component), (windowsTemplate, windowsAnchorPoint, debug), (),
                         ())

private:
    void OnScoresHighlightedItemsReady();
    void OnFriendsScoresHighlightedItemReady();
    bool OnlyRemembers() const;
    void CheckBothReady();
    static void SaveOldLeaderboardItems();
    static void SaveOldLeaderboardItemByAreaByTime();
    static void SaveOldFriendsLeaderboardItem();
    void Init();
    void Show();

    // They outlive the hangar.
    static inline engine::PerApp<std::map<std::string, std::map<std::string, LeaderboardItem>>>
        oldLeaderboardItemByAreaByTime;
    static inline engine::PerApp<std::optional<LeaderboardItem>> oldFriendsLeaderboardItem;

    std::optional<LeaderboardDelta> deltaToShow;
    engine::Ref<ScoresAnimationController> scoresAnimationController;
    bool scoresHighlightedItemsReady = false;
    bool friendsScoresHighlightedItemReady = false;
};

} // namespace game::Brimvale::Scores::Animation
