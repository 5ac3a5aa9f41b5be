#pragma once
#include "game/community/Player.h"
#include "game/community/scores/ScoresMenuBehaviour.h"

namespace game {

/// The menu of a player's row: his card, and making or ending a friendship.
class ScoresMenuBehaviourPlayer : public ScoresMenuBehaviour {
public:
    void ShowContextMenu(engine::Ui2dItem* item, engine::Ui2dLayout* layout, const Models::Player& player);

    void OnAddToFriends();
    void OnRemoveFromFriends();
    void ShowPlayerInfo();

    BOOST_DESCRIBE_CLASS(ScoresMenuBehaviourPlayer, (ScoresMenuBehaviour),
                         (OnAddToFriends, OnRemoveFromFriends, ShowPlayerInfo), (), ())

private:
    Models::Player scoresPlayer;
};

} // namespace game
