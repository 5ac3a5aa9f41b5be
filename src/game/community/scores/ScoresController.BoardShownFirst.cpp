/*
 * Chooses the board that the box shows first, from the player's own rows as the last reply left
 * them. Clan members get the clans, then the friends board is tried, then the other boards in the
 * order of the switches.
 */
#include "game/community/scores/ScoresController.h"
#include "game/community/scores/FriendsScoresPage.h"
#include "game/community/scores/ScoresItem.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/ui/panels/PanelSwitch.h"

namespace game {

using namespace engine;

// Null means that there is no such board, a pointer to an empty Ref that the player is not on it.
// The pointer leads into the map, which the next ScoresReceived clears.
const Ref<ScoresItem>* ScoresController::OwnRowOn(const Board& board) const {
    const auto span = highlightedItemByAreaByTime.find(board.time);
    if (span == highlightedItemByAreaByTime.end()) return nullptr;
    const auto area = span->second.find(board.area);
    return area == span->second.end() ? nullptr : &area->second;
}

ScoresController::Board ScoresController::GetPreferredScoresPage() const {
    // With the limit at 5, place 6 is behind and place 5 is not.
    const auto isBehind = [&](const ScoresItem& row) { return row.Place() > minPlaceForNextPanelSwitch; };
    if (ProfileInfo::Clan()) return {"", CLANS};
    if (const ScoresItem* row = friendsScores->HighlightedItem(); row && isBehind(*row)) return {"", FRIENDS};

    Board preferred;
    for (const PanelSwitch::PanelOpts& time : leftSwitcher->panels) {
        if (!highlightedItemByAreaByTime.contains(time.key)) continue;
        preferred.time = time.key;
        for (const PanelSwitch::PanelOpts& area : topSwitcher->panels) {
            const Ref<ScoresItem>* row = OwnRowOn({time.key, area.key});
            if (!row) continue;
            preferred.area = area.key;
            // Not being on a board counts like being behind on it.
            if (!*row || isBehind(**row)) return preferred;
        }
    }
    // Reached when the player is well placed everywhere: the keys are then those of the last span
    // and area found, or empty if there were none.
    return preferred;
}

} // namespace game
