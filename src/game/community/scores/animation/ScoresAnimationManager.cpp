// Whether a climb is shown, and which one. How it looks stands in PlaceChange.cpp and NumbersTransition.cpp.
#include "game/community/scores/animation/ScoresAnimationManager.h"

#include "engine/content/Content.h"
#include "game/audio/VoiceEventKey.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/community/Clan.h"
#include "game/community/scores/FriendsManager.h"
#include "game/community/scores/FriendsScoresPage.h"
#include "game/community/scores/ScoresController.h"
#include "game/community/scores/ScoresItem.h"
#include "game/community/scores/animation/ScoresAnimationController.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"

namespace game::Brimvale::Scores::Animation {

using namespace engine;

namespace {

LeaderboardItem StandingOf(const ScoresItem& row) {
    const auto* scored = dynamic_cast<const ICanHazScore*>(&row);
    // A row without a score counts as 0, and so does a player without a clan. The clan is the
    // player's at this moment, whatever board the row is on.
    return {row.Place(), scored ? scored->Score().value_or(0) : 0, ProfileInfo::Clan() ? ProfileInfo::Clan()->Id : 0};
}

/// Not when the place before was that of another clan.
bool IsClimb(const LeaderboardDelta& delta) {
    // Moving from a clan at place 40 to another at place 5 is no climb. On the other boards the
    // clan plays no part.
    const bool isSame =
        delta.area != ScoresController::CLANS || delta.oldLeaderboardItem.clan == delta.newLeaderboardItem.clan;
    return isSame && delta.PlaceDelta() >= 1;
}

const ScoresItem* OwnRowAmongFriends() {
    const ScoresController* box = ScoresController::Instance();
    // Null when there is no box, or when the player has no row among his friends; the callers test
    // for it.
    return box ? box->friendsScores->HighlightedItem() : nullptr;
}

void Trace(const char* step, const std::string& what = "") {
    if (ScoresAnimationManager::Dbg()) Log::Error("ScoresAnimationManager.{} {}", step, what);
}

} // namespace

void ScoresAnimationManager::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::ScoresHighlightedItemsReady,
                          On<&ScoresAnimationManager::OnScoresHighlightedItemsReady>(this));
    Dispatcher::Subscribe(EventId::FriendsScoresHighlightedItemsReady,
                          On<&ScoresAnimationManager::OnFriendsScoresHighlightedItemReady>(this));
}

// On the first entry there is nothing to compare with yet, and once a climb is chosen, this
// manager takes no second one.
bool ScoresAnimationManager::OnlyRemembers() const { return HangarController::FirstEnter() || deltaToShow; }

void ScoresAnimationManager::OnScoresHighlightedItemsReady() {
    scoresHighlightedItemsReady = true;
    // The two events may come in either order. When only remembering, each saves its own boards
    // and doesn't wait for the other; otherwise the one that comes second gets through
    // CheckBothReady.
    OnlyRemembers() ? SaveOldLeaderboardItemByAreaByTime() : CheckBothReady();
}

void ScoresAnimationManager::OnFriendsScoresHighlightedItemReady() {
    friendsScoresHighlightedItemReady = true;
    OnlyRemembers() ? SaveOldFriendsLeaderboardItem() : CheckBothReady();
}

void ScoresAnimationManager::SaveOldLeaderboardItems() {
    SaveOldLeaderboardItemByAreaByTime();
    SaveOldFriendsLeaderboardItem();
}

void ScoresAnimationManager::SaveOldLeaderboardItemByAreaByTime() {
    if (!ScoresController::HasInstance()) return;
    Trace("SaveOldLeaderboardItemByAreaByTime");
    // A board on which the player no longer has a row is forgotten too, so a later return to it
    // doesn't count as a climb from the old place.
    oldLeaderboardItemByAreaByTime->clear();
    for (const auto& [time, rows] : ScoresController::Instance()->HighlightedItemByAreaByTime()) {
        for (const auto& [area, row] : rows) {
            const bool isStillOwn = row && row->IsHighlightedItem(); // the clan may have changed since
            if (isStillOwn) (*oldLeaderboardItemByAreaByTime)[time][area] = StandingOf(*row);
        }
    }
}

void ScoresAnimationManager::SaveOldFriendsLeaderboardItem() {
    Trace("SaveOldFriendsLeaderboardItem");
    // Here the remembered standing stays when there is no row now, unlike on the other boards.
    if (const ScoresItem* row = OwnRowAmongFriends()) *oldFriendsLeaderboardItem = StandingOf(*row);
}

void ScoresAnimationManager::CheckBothReady() {
    if (!scoresHighlightedItemsReady || !friendsScoresHighlightedItemReady || !ScoresController::HasInstance()) return;
    // Must come before the saving, which overwrites the old standings: afterwards old and new
    // would be equal and no climb would be left. The saving happens even if nothing gets shown, so
    // the next comparison starts from today's places.
    const Deltas deltas = LeaderboardDeltas();
    SaveOldLeaderboardItems();
    const Value& boards = *ScoresController::ScoresData;
    const Value::List& friends = *FriendsManager::FriendsScoresData;
    for (const LeaderboardDelta& delta : GetDeltasToShow(deltas, boards, friends)) {
        Trace("CheckScoresDataForDelta", delta.ToString());
        // A climb whose board lacks the rows gives way to the next best; the first that passes
        // ends the loop.
        if (!CheckScoresDataForDelta(delta, boards, friends)) continue;
        // Set before the connection is looked at. After a failed one the page isn't queued, but
        // the climb counts as chosen, and later events only remember.
        deltaToShow = delta;
        if (BattleStatisticsManager::BattleStats["ConnectionFailed"] == 1) return;
        const auto voice =
            ProfileInfo::IsPlayerVIP() ? VoiceEventKey::LeaderBoardWindowVIP : VoiceEventKey::LeaderBoardWindow;
        return GUIPager::EnqueuePage(PAGE, false, static_cast<int>(voice));
    }
}

ScoresAnimationManager::Deltas ScoresAnimationManager::LeaderboardDeltas() {
    Deltas deltas;
    if (!ScoresController::HasInstance()) return deltas;
    for (const auto& [time, rows] : ScoresController::Instance()->HighlightedItemByAreaByTime()) {
        // The brackets add an empty entry for a time that was not remembered, so its boards find
        // no former place and give no delta.
        const auto& before = (*oldLeaderboardItemByAreaByTime)[time];
        for (const auto& [area, row] : rows) {
            if (row && before.contains(area)) deltas.push_back({time, area, before.at(area), StandingOf(*row)});
        }
    }
    if (const ScoresItem* row = OwnRowAmongFriends(); row && *oldFriendsLeaderboardItem)
        deltas.push_back({"", ScoresController::FRIENDS, **oldFriendsLeaderboardItem, StandingOf(*row)});
    // Works on boards and friends alike, so that what remains has gained at least one place.
    std::erase_if(deltas, [](const LeaderboardDelta& delta) { return !IsClimb(delta); });
    return deltas;
}

ScoresAnimationManager::Deltas ScoresAnimationManager::GetDeltasToShow(const Deltas& deltas, const Value& scoresData,
                                                                       const Value::List& friendsRows) {
    // Sorts by the order of the enumerators in Animation first, then by the negated ratio, which
    // puts the greater gain in front.
    std::map<std::pair<Animation, float>, LeaderboardDelta> byMerit;
    for (LeaderboardDelta delta : deltas) {
        const bool isOfClans = delta.area == ScoresController::CLANS;
        // Also keeps the next line from asking a missing clan for its id.
        if (delta.PlaceDelta() < 1 || (isOfClans && !ProfileInfo::Clan())) continue;
        const int ownId = isOfClans ? ProfileInfo::Clan()->Id : *ProfileInfo::profileId;
        const Value::List& rows = delta.Rows(scoresData, friendsRows);
        // The last row has none below it from which it could slide up, so only its numbers change.
        // The test for an empty list comes first, as back() needs a row.
        const bool isLast = rows.empty() || JsonPrefs(rows.back()).ValueInt("id") == ownId;
        delta.animation = isLast ? Animation::TransitionNumbers : Animation::ChangePlace;
        // From 20 to 15 gives 5 / 20 = 0.25, from 4 to 2 gives 0.5. The second sorts first, as
        // -0.5 is less than -0.25.
        const float ratio = static_cast<float>(delta.PlaceDelta()) / static_cast<float>(delta.oldLeaderboardItem.place);
        // Two climbs with the same animation and ratio share a key, and the later one replaces the
        // earlier. So the climb among friends, which LeaderboardDeltas puts last, wins such a tie.
        byMerit.insert_or_assign({*delta.animation, -ratio}, delta);
    }
    Deltas ordered;
    for (const auto& [merit, delta] : byMerit) ordered.push_back(delta);
    if (const ScoresController* box = ScoresController::Instance()) {
        const ScoresController::Board preferred = box->GetPreferredScoresPage();
        // Stable, so that behind the preferred board the order by merit stays as it was.
        std::stable_partition(ordered.begin(), ordered.end(), [&](const LeaderboardDelta& delta) {
            return preferred == ScoresController::Board{delta.time, delta.area};
        });
    }
    return ordered;
}

bool ScoresAnimationManager::CheckScoresDataForDelta(const LeaderboardDelta& delta, const Value& scoresData,
                                                     const Value::List& friendsRows) {
    // Sliding needs a second row to pass. Counting works with any number of rows.
    return delta.animation != Animation::ChangePlace || delta.Rows(scoresData, friendsRows).size() >= 2;
}

void ScoresAnimationManager::Activated() {
    // The page can be activated without a chosen climb; Init and Show rely on there being one.
    if (!deltaToShow) return;
    Init();
    Show();
}

void ScoresAnimationManager::Init() {
    // Created at the first replay and used again later. It stays inactive until Show has filled
    // it.
    if (!scoresAnimationController) {
        scoresAnimationController = &Content::Instantiate(*windowsTemplate);
        scoresAnimationController->Object().SetActive(false);
        scoresAnimationController->Object().SetParent(windowsAnchorPoint.Get(), Keep::Local);
    }
    // Routines that the window started for an earlier replay would otherwise run on beside the new
    // ones.
    scoresAnimationController->StopRoutines();
}

void ScoresAnimationManager::Show() {
    Trace("Show", deltaToShow->ToString());
    ScoresAnimationController& window = *scoresAnimationController;
    // Filled before it is activated, so that the page appears already turned back to the old
    // standing. If that fails, the player goes to the main menu and no replay starts.
    if (!window.Init(*ScoresController::ScoresData, *FriendsManager::FriendsScoresData, *deltaToShow))
        return GUIPager::ToMainMenu();
    window.Object().SetActive(true);
    window.Show();
}

} // namespace game::Brimvale::Scores::Animation
