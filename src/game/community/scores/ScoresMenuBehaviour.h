#pragma once
#include "game/community/MenuBehaviour.h"

namespace game {

/// Opens the menu of a leaderboard's row at that row, and keeps it within the height of the box.
class ScoresMenuBehaviour : public MenuBehaviour {
public:
    void SetContextMenuPosition(engine::Ui2dItem* item, engine::Ui2dLayout* layout) override;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ScoresMenuBehaviour, (MenuBehaviour), (), (), ())

private:
    engine::Ref<engine::Ui2dLayout> scoresScrollAreaUILayout;
};

} // namespace game
