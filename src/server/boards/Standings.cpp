// Score and id make one number, the rank, by which the database keeps its order. It can't tell how many ranks lie above
// one without walking them, so they are also counted in groups: all ranks that are equal but for their last 6, 12, …
// bits. Those above a rank are then, at each of these levels, the up to 63 groups that follow its own.
#include "server/boards/Standings.h"

#include <algorithm>

namespace server {

namespace {

// Six bits make 64 groups of one level fill a single group of the next. The loops use the levels
// 6, 12, … 60; at 60 only the prefixes 0 to 7 are left, so one step covers them all.
constexpr int LEVEL_BITS = 6;
constexpr std::int64_t LAST_OF_GROUP = (1 << LEVEL_BITS) - 1;
constexpr int RANK_BITS = 63;
constexpr int ID_BITS = 32;

// The score fills the high half, so it decides first; among equal scores the smaller id leaves the
// larger remainder and ranks higher. Score 5 and id 7 give 5 * 2^32 + 2147483640. Both must lie
// within 0 and INT32_MAX, or the halves would run into each other.
std::int64_t RankOf(int id, std::int64_t score) { return score << ID_BITS | (INT32_MAX - id); }

Standings::Entry EntryOf(const Database::Row& row, int place) {
    return {row[0].AsInt(), static_cast<int>(row[1].AsInt64() >> ID_BITS), place};
}

} // namespace

// Boards 0 and 1 are those of all time, so the rest belong to weeks. Halving drops the bit that
// tells players from clans.
UnixSecond Standings::EarliestWeek(Database& database) {
    return UnixSecond(database.Run("SELECT MIN(board) FROM standings WHERE board > 1")[0][0].AsInt64() / 2);
}

int Standings::Score(int id) const {
    const auto rows = database.Run("SELECT entrant, rank FROM standings WHERE board = ? AND entrant = ?", {board, id});
    return rows.empty() ? 0 : EntryOf(rows[0], 0).score;
}

// The clamp keeps the rank within 63 bits. A score of 0 is never stored, so it reads the same as a
// missing entrant. The old rank has to be counted out by the old score, before the new one is
// counted in.
void Standings::SetScore(int id, std::int64_t score) {
    score = std::clamp<std::int64_t>(score, 0, INT32_MAX);
    const int before = Score(id);
    if (score == before) return;
    if (before > 0) {
        database.Run("DELETE FROM standings WHERE board = ? AND entrant = ?", {board, id});
        Count(RankOf(id, before), -1);
    }
    if (score > 0) {
        database.Run("INSERT INTO standings (board, entrant, rank) VALUES (?, ?, ?)", {board, id, RankOf(id, score)});
        Count(RankOf(id, score), 1);
    }
}

// Keeps each group's size equal to the number of stored ranks with its prefix, so every insertion
// or deletion in `standings` needs one call with the same rank.
void Standings::Count(std::int64_t rank, int change) {
    for (int level = LEVEL_BITS; level < RANK_BITS; level += LEVEL_BITS) {
        database.Run(
            "INSERT INTO rankGroups (board, level, prefix, size) VALUES (?1, ?2, ?3, ?4) "
            "ON CONFLICT DO UPDATE SET size = size + ?4",
            {board, level, rank >> level, change});
        if (change > 0) continue;
        database.Run("DELETE FROM rankGroups WHERE board = ? AND level = ? AND prefix = ? AND size = 0",
                     {board, level, rank >> level});
    }
}

// The ranges join without overlapping. For rank 130 the rows 131 to 191 are counted singly, then
// the groups 3 to 63 of level 6, which hold 192 to 4095, then level 12 from 4096 on. The rank
// itself need not be stored.
int Standings::PlaceOf(std::int64_t rank) const {
    int above = database
                    .Run("SELECT COUNT(*) FROM standings WHERE board = ? AND rank > ? AND rank <= ?",
                         {board, rank, rank | LAST_OF_GROUP})[0][0]
                    .AsInt();
    for (int level = LEVEL_BITS; level < RANK_BITS; level += LEVEL_BITS) {
        const std::int64_t prefix = rank >> level;
        above +=
            database
                .Run("SELECT SUM(size) FROM rankGroups WHERE board = ? AND level = ? AND prefix > ? AND prefix <= ?",
                     {board, level, prefix, prefix | LAST_OF_GROUP})[0][0]
                .AsInt();
    }
    return above + 1;
}

std::vector<Standings::Entry> Standings::Top(int count) const {
    std::vector<Entry> entries;
    for (const Database::Row& row :
         database.Run("SELECT entrant, rank FROM standings WHERE board = ? ORDER BY rank DESC LIMIT ?", {board, count}))
        entries.push_back(EntryOf(row, static_cast<int>(entries.size()) + 1));
    return entries;
}

std::vector<Standings::Entry> Standings::Around(int id, int neighbours) const {
    const int score = Score(id);
    // With score 0 this lies below 2^32 and so below every stored rank.
    const std::int64_t rank = RankOf(id, score);
    std::vector<Entry> entries{{id, score, PlaceOf(rank)}};
    // The nearest rank above comes first, so each further one goes to the front with a place one
    // less: from place 5 come 4, then 3.
    for (const Database::Row& row :
         database.Run("SELECT entrant, rank FROM standings WHERE board = ? AND rank > ? ORDER BY rank LIMIT ?",
                      {board, rank, neighbours}))
        entries.insert(entries.begin(), EntryOf(row, entries.front().place - 1));
    for (const Database::Row& row :
         database.Run("SELECT entrant, rank FROM standings WHERE board = ? AND rank < ? ORDER BY rank DESC LIMIT ?",
                      {board, rank, neighbours}))
        entries.push_back(EntryOf(row, entries.back().place + 1));
    return entries;
}

// Both tables must be emptied together, or the groups would go on counting ranks that are gone. A
// cleared week also drops out of `EarliestWeek`, which lets the closing of weeks move on.
void Standings::Clear() {
    database.Run("DELETE FROM standings WHERE board = ?", {board});
    database.Run("DELETE FROM rankGroups WHERE board = ?", {board});
}

} // namespace server
