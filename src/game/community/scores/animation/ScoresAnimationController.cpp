/*
 * Fills a window with a fresh copy of one board and runs one of two animations on it. Init builds
 * the page, finds the player's row, writes the header and lets the chosen animation turn the page
 * back. Show may follow only when Init gave true, as it uses scoresAnimation unchecked. Rows and
 * background are locked while an animation reports that it runs; the buttons are already off from
 * Init on, and come back when the lock ends or the window is disabled.
 */
#include "game/community/scores/animation/ScoresAnimationController.h"

#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/community/ContextMenu.h"
#include "game/community/scores/ScoresController.h"
#include "game/community/scores/ScoresItem.h"
#include "game/community/scores/ScoresMenuBehaviourClan.h"
#include "game/community/scores/ScoresMenuBehaviourPlayer.h"
#include "game/community/scores/ScoresPage.h"
#include "game/community/scores/animation/NumbersTransition.h"
#include "game/community/scores/animation/PlaceChange.h"
#include "game/community/scores/animation/ScoresAnimationManager.h"
#include "game/core/json/JsonPrefs.h"
#include "game/core/scene/TransformExtensions.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"

namespace game::Brimvale::Scores::Animation {

using namespace engine;

void ScoresAnimationController::OnStarted() {
    const HangarController* hangar = HangarController::Instance();
    for (const auto& anchor : anchors) {
        if (anchor && hangar && hangar->GuiCamera()) anchor->SetCamera(hangar->GuiCamera());
    }
}

bool ScoresAnimationController::Init(const Value& scoresData, const Value::List& friendsRows,
                                     const LeaderboardDelta& climb) {
    delta = climb;
    CopyBoard(delta.Rows(scoresData, friendsRows));
    ScoresItem* ownRow = FindOwnRow();
    // Without the player's row there is nothing to move, and the caller has to leave the page.
    if (!ownRow) return false;

    const JsonPrefs board(scoresData[delta.time][delta.area]);
    ShowHeader(*leaderboardArea, delta.area, board.ValueString("name", "Unknown"));
    lblPlaceIncrease->SetParameter(std::to_string(delta.PlaceDelta()));
    ActivateButtons(false);
    // The choice comes with the delta: GetDeltasToShow of the manager fills in its animation, so a
    // delta has to go through there first.
    if (delta.animation == Animation::ChangePlace) scoresAnimation = changingPlaceAnimation.Get();
    if (delta.animation == Animation::TransitionNumbers) scoresAnimation = transitionNumbersAnimation.Get();
    return scoresAnimation && scoresAnimation->Setup(*scrollableArea, *scoresPage, delta, *ownRow);
}

void ScoresAnimationController::CopyBoard(const Value::List& rows) {
    // The page of an earlier replay goes as a whole, and with it the places, scales and sorting
    // orders that the animation changed on its rows.
    Destroy(scrollableArea->content);
    scoresPage = &ScoresPage::Create(ScoresController::Board{delta.time, delta.area}.Key(), *scrollableArea,
                                     delta.area == ScoresController::CLANS, *playerMenuBehaviour, *clanMenuBehaviour);
    for (const Value& row : rows) scoresPage->AddItem(row);
    scoresPage->Reposition();
    // The animation drives the scroll itself, from the old slot or from the top.
    scoresPage->scrollToHighlightedItem = false;
    scrollableArea->SetContent(&scoresPage->Object());
    scrollableArea->SetContentLength(scoresPage->ContentLength());
}

ScoresItem* ScoresAnimationController::FindOwnRow() const {
    if (ScoresItem* row = scoresPage->HighlightedItem()) return row;
    Log::Error("ScoresAnimationController.Init: scoresPage.HighlightedItem == null");
    // With debug on, the row at the new place stands in for the missing highlighted one, so that a
    // replay can still be tried out.
    if (!ScoresAnimationManager::Dbg()) return nullptr;
    for (const auto& [id, row] : scoresPage->PageItems()) {
        if (row->Place() == delta.newLeaderboardItem.place) return row.Get();
    }
    return nullptr;
}

void ScoresAnimationController::Show() {
    // More than the 10 that ScoresAnimation::Setup adds to the player's row.
    constexpr int ABOVE_THE_CLIMBER = 20;
    for (const auto& menu : {playerMenuBehaviour->contextMenu, clanMenuBehaviour->contextMenu})
        TransformExtensions::AddToSortingOrderRecursively(&menu->Object(), ABOVE_THE_CLIMBER, true, true, false);
    // The replay goes first, because its first step sets isAnimating. The other way round, the
    // lock could find nothing running and open again at once.
    Start(scoresAnimation->Show());
    Start(LockWhileAnimating());
}

bool ScoresAnimationController::IsAnimating() const {
    return changingPlaceAnimation->isAnimating || transitionNumbersAnimation->isAnimating;
}

Routine ScoresAnimationController::LockWhileAnimating() {
    EnablePressEvents(false);
    while (IsAnimating()) co_yield NextFrame;
    EnablePressEvents(true);
    ActivateButtons(true);
}

void ScoresAnimationController::ActivateButtons(bool areActive) {
    // The buttons are optional, and are switched only as a pair.
    if (!btnOk || !btnShare) return;
    btnOk->SetActivated(areActive);
    btnShare->SetActivated(areActive);
}

void ScoresAnimationController::EnablePressEvents(bool areEnabled) {
    // Walks the rows of the copied page, so CopyBoard must have run before.
    for (const auto& [id, row] : scoresPage->PageItems()) row->UiItem()->SetEnabled(areEnabled);
    if (scrollableArea->backgroundItem) scrollableArea->backgroundItem->SetEnabled(areEnabled);
}

void ScoresAnimationController::SharePlaceIncrease() {
    // The text is given the number of places gained, the same that lblPlaceIncrease shows.
    Start(Share(Localizer::GetText("textSharePlaceIncrease", delta.PlaceDelta())));
}

void ScoresAnimationController::OnOKButtonPress() { GUIPager::ToMainMenu(); }

} // namespace game::Brimvale::Scores::Animation
