#pragma once
#include "game/community/scores/ScoresPage.h"

namespace game {

/// Below the clans, a player who may found one finds a row that leads there.
class ScoresPageClans : public ScoresPage {
public:
    void AddItem(const engine::Value& row) override;
    ScoresItem* Reposition() override;
};

} // namespace game
