// The scoreboard's states and their lower parts.
#include "game/battle/stats/StatTable.h"

#include "engine/core/Time.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/ScoreCounter.h"
#include "game/battle/stats/BattleReports.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/battle/stats/ScoreboardPlaces.h"
#include "game/battle/ui/Counter.h"
#include "game/core/DT.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/input/Input.h"
#include "game/localization/Localizer.h"
#include "game/tutorial/battle/BattleTutorial.h"
#include "game/ui/MessageBox.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "rules/BattlePrices.h"

namespace game {

using namespace engine;

void StatTable::OnCreated() {
    ClaimInstance();
    // A body that the scene has not assigned is looked up among the children by name.
    if (!tableBody) tableBody = Object().Child("Body");
    if (!tableBody2) tableBody2 = Object().Child("Body2");
    Object().SetActive(false);
    MiscTools::SetObjectsActivity(objectsActivatedIfTeamMode, false);
    MiscTools::SetObjectsActivity(objectsActivatedIfDeathmatch, false);
    // The two countdowns end differently: the respawn one only passes the news on to its
    // listeners, the exit one leaves the battle.
    counter->OnStop.Add(On<&StatTable::StopRespawnCounter>(this));
    exitCounter->OnStop.Add(On<&StatTable::ExitToHangar>(this));

    Dispatcher::Subscribe(EventId::NetworkJoinedRoom, On<&StatTable::Prepare>(this));
    Dispatcher::Subscribe(EventId::MyTankRespawned, On<&StatTable::OnMyTankRespawned>(this));
    Dispatcher::Subscribe(EventId::BeforeReconnecting, On<&StatTable::OnConnectionLost>(this));
    Dispatcher::Subscribe(EventId::TroubleDisconnect, On<&StatTable::OnConnectionLost>(this));
    Dispatcher::Subscribe(EventId::BattleEnd, On<&StatTable::OnBattleEnd>(this));
    Dispatcher::Subscribe(EventId::TeamScoreChanged, On<&StatTable::ShowTeamScores>(this));
}

void StatTable::OnDestroyed() {
    // Asked before the instance is released: a second copy that goes away must not clear the
    // listeners of the real one.
    if (IsInstance()) OnStopRespawnCounter->Clear();
    ReleaseInstance();
}

void StatTable::OnFrame() {
    if (onScreen && state == TableState::AfterDeath) RefreshByTimeLeft();
    // The key press that opened the table is still down in the same frame and would close it at
    // once, so that frame is skipped. An open message box keeps the keys to itself.
    if (!onScreen || Time::Frame() == shownInFrame || MessageBox::TakesKeys()) return;
    if (state == TableState::AfterDeath && BattleController::IsEarlyRespawnFree() && btnHasten->Activated()) {
        if (Brimvale::Input::GetButtonDown("Hasten Respawn")) OnHasten();
    } else if (state == TableState::Quit && Brimvale::Input::GetButtonDown("Back")) {
        Hide();
    }
}

// Runs once, on joining the room or at the first need after it. Texts, prices and rows depend on
// the game mode, which has to be known by then; later calls return at once.
void StatTable::Prepare() {
    if (initiated) return;
    *MyVehicleRank = PLACE_LOST;
    currentBonusPrice = rules::BONUS_START_PRICE;
    buyAttack = {lblAttackBonusPrice, btnBuyBonusAttack, currentBonusPrice};
    buyReload = {lblReloadBonusPrice, btnBuyBonusReload, currentBonusPrice};
    MiscTools::ActivateObjectsIfCondition(objectsActivatedIfTeamMode, objectsActivatedIfDeathmatch,
                                          BattleController::IsTeamMode());
    if (lblHeader) lblHeader->SetText(Localizer::GetText(GameData::GameModeLocalizationKey()));
    if (lblHastenPrice) lblHastenPrice->SetText(std::to_string(*GameData::hastenPrice));
    MiscTools::ActivateObjectsIfCondition(objectsActivatedIfFreeRespawn, objectsDisactivatedIfFreeRespawn,
                                          BattleController::IsEarlyRespawnFree());
    MiscTools::CheckBtnVipState(objectsActivatedIfVip, objectsDisactivatedIfVip);
    // Comes after the mode is settled, because the pools are built differently for teams and for a
    // deathmatch.
    MakeRows();
    initiated = true;
}

void StatTable::Show(const PlayerStats& statistics, int /*ownId*/, TableState newState) {
    StatTable* table = Instance();
    if (!table) return;
    // Kept even when the exit countdown holds the screen: QuitCancel shows these statistics if the
    // player stays while his vehicle is still out.
    if (newState == TableState::AfterDeath) table->scheduledShow = statistics;
    if (!table->waitingForExit) table->ShowTable(statistics, newState);
}

void StatTable::Hide() {
    if (HasInstance()) Instance()->SetOnScreen(false);
}

void StatTable::Refresh(const PlayerStats& statistics) {
    StatTable* table = Instance();
    if (!table || !table->initiated) return;
    // A remembered table is brought up to date too, or a cancelled exit would show old scores.
    if (table->scheduledShow) table->scheduledShow = statistics;
    table->FillRows(statistics);
}

void StatTable::SetOnScreen(bool isShown) {
    onScreen = isShown;
    shownInFrame = Time::Frame();
    Object().SetActive(isShown);
    Dispatcher::Send(EventId::OnStatTableChangeVisibility, EventInfo_B(isShown));
}

void StatTable::ShowTable(const PlayerStats& statistics, TableState newState) {
    Object().SetActive(true);
    Prepare();
    // Has to be set before the rows are filled, since FillRowsSpecial stores the own rank only in
    // the BattleEnd state.
    state = newState;
    FillRows(statistics);
    ShowTeamScores();
    afterDeathPart->SetActive(state == TableState::AfterDeath);
    quitPart->SetActive(state == TableState::Quit);
    battleEndPart->SetActive(state == TableState::BattleEnd);
    waitingExitPart->SetActive(state == TableState::ExitWaiting);
    if (state == TableState::AfterDeath) ShowAfterDeathPart();
    if (state == TableState::BattleEnd) {
        // ShowOutcome reads IsEnoughPlayers, and in a deathmatch the rank from FillRows as well,
        // so both must be done before it.
        CheckEnoughPlayers(statistics.size());
        ShowOutcome();
    }
    // Sets waitingForExit, after which Show no longer replaces this table until the exit is
    // cancelled or the battle ends.
    if (state == TableState::ExitWaiting) StartExitCountdown();
    SetOnScreen(true);
}

void StatTable::ShowTeamScores() {
    const bool hasTeams = BattleController::IsTeamMode();
    lblMyTeamScore->SetText(hasTeams ? std::to_string(ScoreCounter::FriendTeamScore()) : "");
    lblEnemyTeamScore->SetText(hasTeams ? std::to_string(ScoreCounter::EnemyTeamScore()) : "");
}

/// He comes back to life by his return, and into the battle that he may have been about to leave.
void StatTable::OnConnectionLost() {
    counter->StopTimer();
    exitCounter->StopTimer();
    scheduledShow.reset();
    waitingForExit = false;
    state = TableState::None;
    Hide();
}

/// Who waited to leave sees the final table, too.
void StatTable::OnBattleEnd() {
    counter->StopTimer();
    exitCounter->StopTimer();
    // While this flag is set Show turns every table away, the final one included.
    waitingForExit = false;
}

void StatTable::ShowOutcome() {
    const bool hasTeams = BattleController::IsTeamMode();
    const bool isTraining = BattleTutorial::HasInstance(); // it has no time that could be fought out
    bool hasWon = false;
    const char* outcome = "lblBattleOver"; // a deathmatch has places, which the rows show
    // The first case that fits decides: a battle not fought out, then too few players, and only
    // then win or loss. In the first two nobody has won, so the win objects stay off.
    if (!isTraining && !BattleController::BattleAccomplished()) {
        outcome = "lblNotEndBattle";
    } else if (!*IsEnoughPlayers) {
        outcome = "lblNotEnoughPlayers";
    } else {
        hasWon = HasWonBattle();
        if (hasTeams) outcome = hasWon ? "lblTeamWin" : "lblTeamLoose";
    }
    MiscTools::SetObjectsActivity(winObjects, hasWon);
    if (lblOutcome) lblOutcome->SetText(Localizer::GetText(outcome));
}

void StatTable::StopRespawnCounter() { OnStopRespawnCounter->Raise(); }

void StatTable::OnMyTankRespawned() {
    counter->StopTimer();
    scheduledShow.reset();
    // Without a purchase there is nothing to unblock. After one, both bonuses open again at the
    // raised price, which is not reset here.
    if (std::exchange(bonusBought, false)) RefreshBonusButtons();
    // Put off rather than done at once, so that whatever else hides the table on this respawn can
    // finish first.
    if (waitingForExit) After(0, On<&StatTable::ShowExitWaitAgain>(this));
}

void StatTable::ShowExitWaitAgain() {
    // Tested again because the exit may have been cancelled, or the table shown, since the call
    // was scheduled.
    if (waitingForExit && !onScreen) SetOnScreen(true);
}

void StatTable::OnShareButtonPress() {
    DT::LogWarning("Share button pressed");
    Start(BattleReports::ShareScreen("textBattleRatingPost"));
}

} // namespace game
