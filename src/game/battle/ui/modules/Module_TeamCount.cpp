/*
 * Writes both team scores into their labels, at the start and at each change of score, and decides
 * when the player's tank appears whether the module is shown at all.
 */
#include "game/battle/ui/modules/Module_TeamCount.h"

#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/ScoreCounter.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

void Module_TeamCount::OnStarted() {
    InterfaceModuleBase::OnStarted();
    // In the tutorial nothing is subscribed and the labels keep their text.
    if (!ProfileInfo::IsBattleTutorialCompleted()) return;
    Dispatcher::Subscribe(EventId::TeamScoreChanged, On<&Module_TeamCount::OnTeamScoreChanged>(this));
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&Module_TeamCount::OnMainTankAppeared>(this));
    if (hideIfStatTableAppears && BattleController::IsTeamMode()) MirrorStatTable();
    // Fills the labels now, without waiting for the first change of score.
    OnTeamScoreChanged();
}

void Module_TeamCount::OnTeamScoreChanged() {
    HelpTools::SetTextToAllLabelsInCollection(ourTeamCountLabels, std::to_string(ScoreCounter::FriendTeamScore()));
    HelpTools::SetTextToAllLabelsInCollection(enemyTeamCountLabels, std::to_string(ScoreCounter::EnemyTeamScore()));
}

void Module_TeamCount::OnMainTankAppeared() { SetActive(BattleController::IsTeamMode()); }

} // namespace game
