// The pages of the box: building them from the server's reply, and turning to another one.
#include "game/community/scores/ScoresController.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/community/scores/FriendsScoresPage.h"
#include "game/community/scores/ScoresItem.h"
#include "game/community/scores/ScoresMenuBehaviourClan.h"
#include "game/community/scores/ScoresMenuBehaviourPlayer.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/JsonPrefs.h"
#include "game/rewards/tournament/WeeklyAwardsInfo.h"
#include "game/ui/panels/PanelSwitch.h"

namespace game {

using namespace engine;

// Fills the pages one after another, each finished before the next begins. A reply of {"w":
// {"world": {...}}} fills the page with the key "w_world". Choosing the first board comes after
// that, since it needs the player's rows of all boards.
Task<> ScoresController::ScoresReceived(Value stats) {
    *ScoresData = stats;
    // The old rows go out of use as EmptyPageFor clears their pages.
    highlightedItemByAreaByTime.clear();
    for (const auto& span : stats.AsTable()) {
        if (!span.second.IsTable()) continue;
        // The span is entered even if it has no areas, because GetPreferredScoresPage looks for
        // its key.
        highlightedItemByAreaByTime.try_emplace(span.first);
        for (const auto& area : span.second.AsTable()) {
            const auto filling = StartTask(UpdatePage({span.first, area.first}, area.second));
            co_yield Until(filling);
        }
    }
    HideEmptyAreas();
    Dispatcher::Send(EventId::ScoresHighlightedItemsReady);
    HideAwardsWhereNoneAre();

    // At the call from OnStarted the pages did not exist yet, so the board under the switches is
    // looked up again.
    PanelChanged();
    const Board preferred = GetPreferredScoresPage();
    topSwitcher->switchTo(preferred.area);
    leftSwitcher->switchTo(preferred.time);
    ScoresWeeklyBonus();
    // Must precede UpdateVisibility, which keeps the box hidden while this is false.
    IsScoresReceived = true;
    UpdateVisibility();
    Dispatcher::Send(EventId::ScoresBoxActivated);
}

// Board and data are taken by value, as the task outlives the loop step that started it.
Task<> ScoresController::UpdatePage(Board board, Value data) {
    // Without a table neither a page nor an own row is entered, so OwnRowOn reports that there is
    // no such board.
    if (!data.IsTable()) {
        Log::Error("Data is null");
        co_return;
    }
    topSwitcher->SetSecondLabelForKey(board.area, JsonPrefs(data).ValueString("name", "Unknown"));
    const Ref<ScoresPage> page = &EmptyPageFor(board);
    const Value rows = data["leaderBoard"];
    if (!rows.IsList()) Log::Error("Can't get leaderboard for {} - {}", board.time, board.area);
    for (const Value& row : rows.AsList()) {
        page->AddItem(row);
        co_yield NextFrame;
    }
    // Without a list the board is still entered, with no row for the player.
    highlightedItemByAreaByTime[board.time][board.area] = rows.IsList() ? page->Reposition() : nullptr;
}

// Reuses the page of an earlier reply, so a page that is on show stays the same object. A new one
// stays inactive until PanelChanged turns to it.
ScoresPage& ScoresController::EmptyPageFor(const Board& board) {
    // A reference into the map: a new key gets an empty entry here, which the assignment below
    // fills.
    Ref<ScoresPage>& page = pages[board.Key()];
    if (page) {
        page->Clear();
    } else {
        page = &ScoresPage::Create(board.Key(), *scrollableArea, board.area == CLANS, *playerMenuBehaviour,
                                   *clanMenuBehaviour);
        page->PlaceKey = board.area;
        page->Object().SetActive(false);
    }
    return *page;
}

void ScoresController::HideEmptyAreas() {
    for (const PanelSwitch::PanelOpts& area : topSwitcher->panels) {
        const bool isUnknown = area.secondLabel == "UNKNOWN" && (area.key == "city" || area.key == "region");
        // One span with a page is enough to keep the area. Friends are exempt below, because their
        // page is not kept in `pages`.
        const bool hasPage = std::ranges::any_of(leftSwitcher->panels, [&](const PanelSwitch::PanelOpts& time) {
            return pages.contains(Board{time.key, area.key}.Key());
        });
        if (isUnknown || (!hasPage && area.key != FRIENDS)) topSwitcher->hide(area.key);
    }
}

void ScoresController::HideAwardsWhereNoneAre() {
    const Ref<SceneObject> awards = topSwitcher->advancedPanel.panel;
    for (PanelSwitch::PanelOpts& panel : topSwitcher->panels) {
        const auto area = WeeklyAwardsInfo::WeeklyAwardAreaFromKey(panel.key);
        // A key that belongs to no award area is treated like an area without an award.
        if (panel.isHided || (area && WeeklyAwardsInfo::WeeklyAwards().contains(*area))) continue;
        // This runs after every reply, so the check keeps the awards from being listed twice.
        if (std::ranges::count(panel.hideOnOpen, awards) == 0) panel.hideOnOpen.push_back(awards);
    }
}

std::optional<int> ScoresController::MyPlace() const {
    const Ref<ScoresItem>* row = OwnRowOn({leftSwitcher->CurrentPanel().key, topSwitcher->CurrentPanel().key});
    return row && *row ? std::optional((*row)->Place()) : std::nullopt;
}

// Runs for either switch and after new boards arrive. It puts away the old page, finds the one for
// both keys and restores its scroll position.
void ScoresController::PanelChanged() {
    if (currentPage) {
        // Saved while currentKey still names the page being left.
        options[currentKey].position = scrollableArea->Value();
        currentPage->Object().SetActive(false);
    }
    const Board board{leftSwitcher->CurrentPanel().key, topSwitcher->CurrentPanel().key};
    const bool isFriends = board.area == FRIENDS;
    // Friends have one key for all time spans and so share one scroll position.
    currentKey = isFriends ? FRIENDS : board.Key();
    friendsScores->Object().SetActive(isFriends);
    const auto found = pages.find(currentKey);
    currentPage = isFriends ? friendsScores.Get() : found != pages.end() ? found->second.Get() : nullptr;
    // No page for these keys: nothing is shown, and isFirstOpen stays set for when the page
    // exists.
    if (!currentPage) return;

    PageOptions& shown = options[currentKey];
    // Only the first opening asks for a scroll to the highlighted row; later ones return to where
    // the player left the page.
    if (std::exchange(shown.isFirstOpen, false)) {
        if (isFriends) currentPage->Reposition();
        currentPage->scrollToHighlightedItem = true;
    }
    currentPage->Object().SetActive(true);
    // Content and length come before the value, so that the stored position applies to this page
    // and not to the previous one.
    scrollableArea->SetContent(&currentPage->Object());
    scrollableArea->SetContentLength(currentPage->ContentLength());
    scrollableArea->SetValue(shown.position);
}

// A player may have rows on several boards, so every page is told; the friends page is not in the
// map and needs its own call.
void ScoresController::UpdatePlayer(const Models::Player& player) {
    for (const auto& [key, page] : pages) page->UpdatePlayer(player);
    friendsScores->UpdatePlayer(player);
}

} // namespace game
