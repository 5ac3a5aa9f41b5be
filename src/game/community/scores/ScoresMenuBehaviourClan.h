#pragma once
#include "game/community/Clan.h"
#include "game/community/scores/ScoresMenuBehaviour.h"

namespace game {

/// The menu of a clan's row: its web page, and asking to join it.
class ScoresMenuBehaviourClan : public ScoresMenuBehaviour {
public:
    void ShowContextMenu(engine::Ui2dItem* item, engine::Ui2dLayout* layout, const Models::Clan& clan);

    void ShowClanInfo();
    void OnClanApplyToJoin(); ///< after a question

    BOOST_DESCRIBE_CLASS(ScoresMenuBehaviourClan, (ScoresMenuBehaviour), (ShowClanInfo, OnClanApplyToJoin), (), ())

private:
    void SetUpSpecialButtons();
    void ClanApplyToJoin();

    Models::Clan scoresClan;
};

} // namespace game
