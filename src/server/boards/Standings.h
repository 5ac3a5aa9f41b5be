#pragma once
#include <cstdint>
#include <vector>

#include "server/Database.h"
#include "server/ServerClock.h"

namespace server {

/// One ranking of players or of clans. No two share a place: of equal scores the older entrant comes first. What a
/// question costs does not depend on how many are ranked.
class Standings {
public:
    static constexpr UnixSecond ALL_TIME{0};
    enum class Of { Players = 0, Clans = 1 };

    struct Entry {
        int id;
        int score;
        int place;
    };

    /// `span` is `ALL_TIME`, or the end of a week.
    Standings(Database& database, UnixSecond span, Of entrants)
        : database(database), board(span.Whole() * 2 + static_cast<int>(entrants)) {}
    /// The end of the earliest week that has standings; 0 when there is none.
    static UnixSecond EarliestWeek(Database& database);

    int Score(int id) const;
    /// With 0 he leaves the ranking.
    void SetScore(int id, std::int64_t score);
    std::vector<Entry> Top(int count) const;
    /// He and so many on either side of him. Without a score he stands behind all others.
    std::vector<Entry> Around(int id, int neighbours) const;
    void Clear();

private:
    int PlaceOf(std::int64_t rank) const;
    void Count(std::int64_t rank, int change);

    Database& database;
    std::int64_t board;
};

} // namespace server
