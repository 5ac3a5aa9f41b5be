#pragma once
#include "game/community/Player.h"
#include "game/community/StateMarks.h"
#include "game/community/scores/ScoresItem.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

class Avatar;
class ScoresMenuBehaviourPlayer;

/// A player on a leaderboard; a tap opens his menu.
class ScoresItemPlayer : public ScoredItem {
public:
    ScoresItemPlayer& Init(const Models::Player& shown, int newPlace, const std::string& countryCode,
                           ScoresMenuBehaviourPlayer* menuBehaviour);
    /// Takes his last activity, his social network and whether he is a VIP.
    void UpdateData(const Models::Player& fresh);
    PlayerVisualState GetPlayerState() const;
    /// An empty one hides the flag.
    void SetCountryCode(const std::string& code);

    void SetPlace(int newPlace) override;
    bool IsHighlightedItem() const override;
    void UpdateNameLabel(std::string name) override;

    engine::Ref<engine::Ui2dSprite> sprFlag = engine::needed;
    engine::Ref<Avatar> avatar = engine::needed;
    engine::Ref<PlayerStateVisualizer> playerStateVisualizer;

    BOOST_DESCRIBE_CLASS(ScoresItemPlayer, (ScoredItem), (sprFlag, avatar, playerStateVisualizer), (), ())

private:
    void ClickUIItemHandler() override;
    void ShowState();
    void ShowAvatar(const Models::Player& record);

    Models::Player player;
    engine::Ref<ScoresMenuBehaviourPlayer> scoresMenuBehaviourPlayer;
};

} // namespace game
