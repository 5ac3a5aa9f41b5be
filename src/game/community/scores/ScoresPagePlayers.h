#pragma once
#include "game/community/scores/ScoresPage.h"

namespace game {

class ScoresItemPlayer;

/// A leaderboard of players. Only the world's shows their flags.
class ScoresPagePlayers : public ScoresPage {
public:
    void Init() override;
    void AddItem(const engine::Value& row) override;
    void UpdatePlayer(const Models::Player& player) override;

    BOOST_DESCRIBE_CLASS(ScoresPagePlayers, (ScoresPage), (), (), ())

private:
    ScoresItemPlayer* RowOf(int playerId) const;
    void ChangePlayersNickName();
};

} // namespace game
