#pragma once
#include "game/community/scores/animation/LeaderboardDelta.h"
#include "game/rewards/tournament/BoardWindow.h"

namespace engine {
class Ui2dAnchor;
class Ui2dScrollArea;
} // namespace engine

namespace game {
class ActivatedUpDownButton;
class LabelLocalizationAgent;
class ScoresItem;
class ScoresMenuBehaviourClan;
class ScoresMenuBehaviourPlayer;
class ScoresPage;
} // namespace game

namespace game::Brimvale::Scores::Animation {

class NumbersTransition;
class PlaceChange;
class ScoresAnimation;

/// The window that replays a climb on a copy of its board. Nothing in it can be pressed until that is over.
class ScoresAnimationController : public BoardWindow {
public:
    /// False when the climb can't be shown.
    bool Init(const engine::Value& scoresData, const engine::Value::List& friendsRows, const LeaderboardDelta& climb);
    void Show();
    bool IsAnimating() const;

    void SharePlaceIncrease();
    static void OnOKButtonPress();

    engine::Ref<engine::Ui2dScrollArea> scrollableArea = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> leaderboardArea = engine::needed;
    engine::Ref<LabelLocalizationAgent> lblPlaceIncrease = engine::needed;
    engine::Ref<PlaceChange> changingPlaceAnimation = engine::needed;
    engine::Ref<NumbersTransition> transitionNumbersAnimation = engine::needed;
    engine::Ref<ScoresMenuBehaviourPlayer> playerMenuBehaviour = engine::needed;
    engine::Ref<ScoresMenuBehaviourClan> clanMenuBehaviour = engine::needed;
    std::vector<engine::Ref<engine::Ui2dAnchor>> anchors;
    engine::Ref<ActivatedUpDownButton> btnOk, btnShare;

    void OnStarted() override;
    /// Whoever comes back to a replay that he has left finds a way out.
    void OnDisabled() override { ActivateButtons(true); }

    BOOST_DESCRIBE_CLASS(ScoresAnimationController, (BoardWindow),
                         (scrollableArea, leaderboardArea, lblPlaceIncrease, changingPlaceAnimation,
                          transitionNumbersAnimation, playerMenuBehaviour, clanMenuBehaviour, anchors, btnOk, btnShare,
                          SharePlaceIncrease, OnOKButtonPress),
                         (), ())

private:
    void CopyBoard(const engine::Value::List& rows);
    ScoresItem* FindOwnRow() const;
    void ActivateButtons(bool areActive);
    void EnablePressEvents(bool areEnabled);
    engine::Routine LockWhileAnimating();

    LeaderboardDelta delta;
    engine::Ref<ScoresPage> scoresPage;
    engine::Ref<ScoresAnimation> scoresAnimation;
};

} // namespace game::Brimvale::Scores::Animation
