/*
 * Fills the page of the player's own battle figures and decides which of its buttons are on.
 * ShowStatistics activates the page, writes the labels and then sets up the buttons, which depend
 * on the active page, the game and the player's level. A clan change only renews the clan button's
 * text, and the loss of the game services rearranges the buttons.
 */
#include "game/community/Statistics.h"

#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/community/ClansManager.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "rules/Levels.h"

namespace game {

using namespace engine;

void Statistics::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::ClanChanged, On<&Statistics::OnClanChanged>(this));
    Dispatcher::Subscribe(EventId::GameCenterDisabled, On<&Statistics::GameCenterDisabled>(this));
}

void Statistics::OnDestroyed() { ReleaseInstance(); }

void Statistics::ShowStatistics() {
    // Comes first, because SetupButtons asks for the name of the active page.
    GUIPager::SetActivePage("Statistics");
    const std::pair<Label, const char*> counters[] = {
        {battlesCount, "BattlesCount"}, {givenDamage, "TotalGivenDemage"},
        {shoots, "TotalShoots"},        {hits, "TotalHits"},
        {accuracy, "OverralAccuracy"},  {frags, "TotalFrags"},
        {mileage, "TotalMileage"},      {deaths, "TotalDeaths"},
    };
    for (const auto& [label, counter] : counters)
        label->SetText(BattleStatisticsManager::GetOverallBattleStatStringSafely(counter));
    SetupButtons();
}

void Statistics::SetupButtons() {
    // Without both of these buttons the rest, the clan button's text included, is left untouched.
    if (!btnAchievements || !btnRating) return;
    MiscTools::SetObjectsActivity(true, {btnAchievements, btnRating});
    // Reaching the minimum level exactly is enough.
    bool offersClans = ProfileInfo::Level() >= rules::ACCOUNT_MANAGEMENT_MIN_LEVEL;
    if (GameData::IsGame(Game::Polvrek)) {
        if (GUIPager::ActivePageName() != "CommonStat") {
            // On pages other than "CommonStat" the two buttons are looked up below this object,
            // and the clan button stays off whatever the level.
            btnOk = Object().FindBelow("btnOk");
            btnClans = Object().FindBelow("btnClans");
            offersClans = false;
        }
        MiscTools::SetObjectsActivity(true, {btnOk});
    }
    MiscTools::SetObjectsActivity(offersClans, {btnClans});
    UpdateL10NAgents();
}

void Statistics::UpdateL10NAgents() {
    if (!btnClans) return;
    std::vector<Ref<LabelLocalizationAgent>> agents = btnClansAgents;
    const SceneObject* label = btnClans->Child("lblClans");
    // With no agents listed, the one on the button's label is used. It goes into a local copy, so
    // the member stays empty and the label is looked up again next time.
    if (agents.empty() && label) agents.emplace_back(label->Get<LabelLocalizationAgent>());
    for (const Ref<LabelLocalizationAgent>& agent : agents) {
        if (!agent) continue;
        agent->key = ProfileInfo::Clan() ? "lblClan" : "lblClanJoin";
        // An agent not yet created gets only its key here.
        if (agent->WasCreated()) agent->LocalizeLabel();
    }
}

void Statistics::GameCenterDisabled() {
    MiscTools::SetObjectsActivity(false, {gameCenterButtonsWraper});
    if (!GameData::IsGame(Game::Polvrek) || !btnStatistics || !btnClans) return;
    // Both buttons take the x and z of the statistics button and stand 110 apart in height, at 74
    // and -36.
    const Vector3 place = btnStatistics->LocalPosition();
    btnStatistics->SetLocalPosition({place.x, 74, place.z});
    btnClans->SetLocalPosition({place.x, -36, place.z});
}

void Statistics::CloseStatistics() { GUIPager::Back(); }

void Statistics::OpenClansWebPageFromStatistics() {
    // Leaves the page first, even when there is no clans manager to open the next one.
    GUIPager::Back();
    if (ClansManager::HasInstance()) ClansManager::Instance()->OpenClansWebPage();
}

} // namespace game
