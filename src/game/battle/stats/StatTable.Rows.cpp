// The scoreboard's lines: made once, filled at every change. Whom the skull marks: BattleController.Revenge.cpp.
#include <algorithm>

#include "engine/content/Content.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/GoldRush.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/battle/stats/ScoreboardPlaces.h"
#include "game/battle/stats/StatTable.h"
#include "game/battle/stats/StatTableRow.h"
#include "game/core/DT.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

void FillRow(StatTableRow& row, PlayerStat& entry, int place) {
    row.Object().SetActive(true);
    row.SetPremium(entry.vip);
    row.SetFlag(&entry);
    row.SetPlayerName(entry.playerName);
    row.SetClanName(entry.clanName);
    row.SetRank(place);
    row.SetScore(entry.score);
    row.SetKills(entry.kills);
    row.SetDeaths(entry.deaths);
    row.SetIsOffender(entry.playerId == BattleController::LastOffender());
    row.SetGoldRushLeader(entry.playerId == GoldRush::Leader());
}

} // namespace

// Rows start switched off; FillRow switches on those that a player gets.
Ref<StatTableRow> StatTable::MakeRow(RowType type, SceneObject& parent) const {
    const Template<StatTableRow>& original = type == RowType::Own      ? ownRowTemplate
                                             : type == RowType::Friend ? friendRowTemplate
                                                                       : otherRowTemplate;
    StatTableRow& row = Content::Instantiate(*original, &parent);
    row.Object().SetActive(false);
    return &row;
}

void StatTable::MakeRows() {
    mainRow = MakeRow(RowType::Own, *tableBody);
    const auto* background = mainRow->Object().GetBelow<Ui2dSlicedSprite>(true);
    // The distance between lines is measured on the own row: the spacing plus its background's
    // scaled height, or the spacing alone when it has no such sprite.
    rowHeight = rowSpacing + (background ? background->dimensions.y * background->scale.y : 0);

    const int lines = PlacesOfSide();
    if (!BattleController::IsTeamMode()) {
        // A deathmatch has no friends' side: all others take enemy rows, and these share the first
        // body with the own row.
        for (int i = 0; i < lines; ++i) enemyRows.push_back(MakeRow(RowType::Enemy, *tableBody));
        return;
    }
    for (int i = 0; i <= lines; ++i) {
        friendRows.push_back(MakeRow(RowType::Friend, *tableBody));
        enemyRows.push_back(MakeRow(RowType::Enemy, *tableBody2));
    }
    for (int i = 0; i < lines; ++i) {
        // Placeholders are tied to their lines for good; FillRowsTeam only switches them on and
        // off.
        friendEmptyRows.emplace_back(&Content::Instantiate(*friendEmptyRow, tableBody.Get()))
            ->SetLocalPosition(PlaceOfLine(i));
        enemyEmptyRows.emplace_back(&Content::Instantiate(*enemyEmptyRow, tableBody2.Get()))
            ->SetLocalPosition(PlaceOfLine(i));
    }
}

// Starts from empty pools, so players who are gone leave no line behind. The own row belongs to
// neither pool and is not switched off here.
void StatTable::FillRows(const PlayerStats& statistics) {
    for (const Rows* pool : {&friendRows, &enemyRows}) {
        for (const Ref<StatTableRow>& row : *pool) {
            row->SetIsOffender(false);
            row->Object().SetActive(false);
        }
    }
    PlayerStatList sorted;
    for (const auto& [playerId, entry] : statistics) sorted.push_back(entry);
    SortByPlace(sorted, BattleController::IsTeamMode());
    if (BattleController::IsTeamMode()) {
        FillRowsTeam(sorted);
    } else {
        FillRowsDM(sorted);
    }
}

void StatTable::FillRowsTeam(const PlayerStatList& sorted) {
    const auto showFrom = [](const Objects& placeholders, int firstEmptyLine) {
        int line = 0;
        for (const Ref<SceneObject>& placeholder : placeholders) placeholder->SetActive(line++ >= firstEmptyLine);
    };
    const int lines = PlacesOfSide();
    const int friends = FillRowsSpecial(sorted, friendRows, lines, true);
    showFrom(friendEmptyRows, friends + (mainRow->Object().IsSwitchedOn() ? 1 : 0));
    showFrom(enemyEmptyRows, FillRowsSpecial(sorted, enemyRows, lines, false));
}

// All have team 0 in a deathmatch, so asking for the own team brings everybody, the own player
// included.
void StatTable::FillRowsDM(const PlayerStatList& sorted) { FillRowsSpecial(sorted, enemyRows, PlacesOfSide(), true); }

// Returns how many pool rows were used, without the own one. An exception is logged and counts as
// 0, so the caller then shows its placeholders from the top.
int StatTable::FillRowsSpecial(const PlayerStatList& sorted, const Rows& pool, int count, bool hasOwnStat) try {
    const VehicleController* vehicle = BattleController::MyVehicle();
    if (!vehicle || !vehicle->data) {
        DT::LogWarning(
            "FillRowsSpecial. Cant fill rows, because BattleController.MyVehicle or "
            "BattleController.MyVehicle.data may be null! Cant define team!");
        return 0;
    }
    const int team = hasOwnStat ? BattleController::MyPlayerTeamId() : 1 - BattleController::MyPlayerTeamId();
    // One line of the own side is kept free for the player himself.
    const int available = hasOwnStat ? count - 1 : count;
    int place = 0, used = 0, filled = 0;
    for (const std::shared_ptr<PlayerStat>& entry : sorted) {
        if (entry->teamId != team) continue;
        place = std::min(place + 1, count);
        const bool isOwn = entry->playerId == BattleController::MyPlayerId();
        if (!isOwn && used >= available) continue; // not shown, but the own row may still come: on the last line
        // Written only for the final table, so that refreshes during the battle leave the rank
        // alone.
        if (isOwn && state == TableState::BattleEnd) *MyVehicleRank = place;

        StatTableRow& row = isOwn ? *mainRow : *pool.at(static_cast<std::size_t>(used++));
        FillRow(row, *entry, place);
        row.Object().SetLocalPosition(PlaceOfLine(place - 1));
        // The own row keeps its background but still counts in `filled`, so the stripes go on in
        // step below it.
        if (entry->profileId != *ProfileInfo::profileId) row.SetupInterlacedBackgrounds(filled);
        ++filled;
    }
    return used;
} catch (const std::exception& error) {
    DT::LogError("FillRowsSpecial error! Message: {0}", error.what());
    return 0;
}

} // namespace game
