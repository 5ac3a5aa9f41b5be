/*
 * Turns server rows into clan rows and, after the base class has laid them out, adds one for
 * creating a clan below them if the player has no clan and has reached the minimum level.
 */
#include "game/community/scores/ScoresPageClans.h"

#include "engine/content/Content.h"
#include "game/community/scores/ScoresController.h"
#include "game/community/scores/ScoresItemClan.h"
#include "game/community/scores/ScoresMenuBehaviourClan.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/profile/ProfileInfo.h"
#include "rules/Levels.h"

namespace game {

using namespace engine;

void ScoresPageClans::AddItem(const Value& row) {
    const auto clan = Models::Clan::Create(JsonPrefs(row));
    dynamic_cast<ScoresItemClan&>(AddRow(clan.Id))
        .Init(clan, clan.Place, dynamic_cast<ScoresMenuBehaviourClan*>(scoresMenuBehaviour.Get()));
}

ScoresItem* ScoresPageClans::Reposition() {
    // The base class goes first: it sets the content length that AppendBelowRows adds to.
    ScoresItem* own = ScoresPage::Reposition();
    if (!ProfileInfo::Clan() && ProfileInfo::Level() >= rules::ACCOUNT_MANAGEMENT_MIN_LEVEL) {
        const auto& createClan = ScoresController::Instance()->createClanItemTemplate;
        AppendBelowRows(Content::Instantiate(*createClan, &Object()).Object());
    }
    return own;
}

} // namespace game
