/*
 * Fills a clan's row from a clan record and keeps its label, emblem and mark in step with it. Init
 * takes the record first, and SetPlace, SetScore and UpdateData then work from it. A tap passes
 * the stored clan to the menu or, in the row for creating one, opens the clans' web page.
 */
#include "game/community/scores/ScoresItemClan.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/community/ClansManager.h"
#include "game/community/Verbatim.h"
#include "game/community/scores/ScoresMenuBehaviourClan.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

ScoresItemClan& ScoresItemClan::Init(const Models::Clan& shown, int newPlace, ScoresMenuBehaviourClan* menuBehaviour) {
    clan = shown;
    scoresMenuBehaviourClan = menuBehaviour;
    SetPlace(newPlace);
    SetScore(clan.Score);
    UpdateData(clan);
    return *this;
}

// Only the emblem is taken from the fresh record. The mark, like the name and score, still rests
// on the clan stored by Init.
void ScoresItemClan::UpdateData(const Models::Clan& fresh) {
    if (clanStateVisualizer) clanStateVisualizer->SetState(GetClanState());
    ShowClanEmblem(*sprClanImage, fresh);
}

bool ScoresItemClan::IsHighlightedItem() const { return ProfileInfo::Clan() && *ProfileInfo::Clan() == clan; }

void ScoresItemClan::SetPlace(int newPlace) {
    ScoresItem::SetPlace(newPlace);
    UpdateNameLabel(clan.Name);
}

void ScoresItemClan::UpdateNameLabel(std::string name) {
    nameLabel->SetText(fmt::format("{}. {}{}", ColoredPlace(), NameColor(), Verbatim(name, NameColor())));
}

void ScoresItemClan::ClickUIItemHandler() {
    if (scoresMenuBehaviourClan) scoresMenuBehaviourClan->ShowContextMenu(UiItem(), Layout(), clan);
}

void ScoresItemCreateClan::ClickUIItemHandler() {
    if (ClansManager* clans = ClansManager::Instance()) clans->OpenClansWebPage();
}

} // namespace game
