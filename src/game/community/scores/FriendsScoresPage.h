#pragma once
#include "game/community/scores/ScoresPagePlayers.h"

namespace game {

/// The player among his friends, and below them a row that invites more.
class FriendsScoresPage : public ScoresPagePlayers {
public:
    bool CheckIfAlreadyFriends(int playerId) const { return PageItems().contains(playerId); }

    ScoresItem* Reposition() override;
    void Clear() override;

    engine::Template<engine::SceneObject> inviteTemplate = engine::needed;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(FriendsScoresPage, (ScoresPagePlayers), (inviteTemplate), (), ())

private:
    engine::Ref<engine::SceneObject> inviteItem;
};

} // namespace game
