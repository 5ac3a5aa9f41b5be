/*
 * Runs the menu of a clan's row: it offers joining where the player may, opens the clan's page,
 * and sends a request to join after a question. ShowContextMenu stores the clan before anything
 * else, because the buttons and the later actions read scoresClan.
 */
#include "game/community/scores/ScoresMenuBehaviourClan.h"

#include "game/community/ClansManager.h"
#include "game/community/ContextMenu.h"
#include "game/community/Verbatim.h"
#include "game/community/scores/ScoresItem.h"
#include "game/core/time/Clock.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/ui/MessageBox.h"
#include "rules/Levels.h"

namespace game {

using namespace engine;

void ScoresMenuBehaviourClan::ShowContextMenu(Ui2dItem* item, Ui2dLayout* layout, const Models::Clan& clan) {
    scoresClan = clan;
    SetUpSpecialButtons();
    MenuBehaviour::ShowContextMenu(item, layout);
}

void ScoresMenuBehaviourClan::SetUpSpecialButtons() {
    // Joining is offered only to a player without a clan, at or above the minimum level, and while
    // the clan has room: with a limit of 50, a clan of 49 shows the item and one of 50 hides it.
    if (!ProfileInfo::Clan() && scoresClan.MembersCount < *GameData::maxClanMembers &&
        ProfileInfo::Level() >= rules::ACCOUNT_MANAGEMENT_MIN_LEVEL) {
        contextMenu->ShowMenuItem("ClanJoin");
    } else {
        contextMenu->HideMenuItem("ClanJoin");
    }
}

void ScoresMenuBehaviourClan::ShowClanInfo() {
    if (ClansManager* clans = ClansManager::Instance()) clans->OpenParticularClanWebPage(scoresClan);
    contextMenu->HideContextMenu();
}

void ScoresMenuBehaviourClan::OnClanApplyToJoin() {
    contextMenu->HideContextMenu();
    MessageBox::Show(MessageBox::Type::Question, Localizer::GetText("lblClanApplyToJoin", Verbatim(scoresClan.Name)),
                     With(this, [this](MessageBox::Answer answer) {
                         if (answer == MessageBox::Answer::Yes) ClanApplyToJoin();
                     }));
}

void ScoresMenuBehaviourClan::ClanApplyToJoin() {
    const auto request = Http::Manager::CreateRequest("/player/addClanRequest");
    request->Form.Add("clanId", std::to_string(scoresClan.Id));
    // The name is copied into the handler, because scoresClan may hold another clan by the time
    // the reply comes.
    const auto onSuccess = [name = Verbatim(scoresClan.Name)] {
        const std::string wait = Clock::GetTimerString(*GameData::chatModeratorAvailableBanTime, true);
        MessageBox::Show(MessageBox::Type::Info, Localizer::GetText("lblClanAppliedToJoin", name, wait));
    };
    Http::Manager::StartForPlayer(request, With(this, onSuccess));
}

} // namespace game
