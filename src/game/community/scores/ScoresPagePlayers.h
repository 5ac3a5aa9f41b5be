#pragma once
#include "game/community/scores/ScoresPage.h"

namespace game {

class ScoresPagePlayers : public ScoresPage {
public:
    void Init() override;
    void AddItem(const engine::Value& row) override;
    void UpdatePlayer(const Models::Player& player) override;

    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(ScoresPagePlayers, (ScoresPage), (), (), ())

private:
    void ChangePlayersNickName();
};

} // namespace game
