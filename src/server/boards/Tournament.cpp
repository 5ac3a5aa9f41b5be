// When the week's contest ends, and who wins its prizes: who has gained the most experience in it (Leaderboards.cpp).
// The first player who starts his game after the end closes the week: its standings become prizes, which wait for their
// winners.
#include "server/boards/Tournament.h"

#include "engine/value/Json.h"
#include "server/boards/Leaderboards.h"
#include "server/boards/Standings.h"

namespace server {

using engine::Value;

namespace {

constexpr std::size_t SHARED_PRIZE = 3; ///< the entry for all places behind the third

void PutAside(Call& call, int account, const Area& area, int place) {
    const Value::List& prizes = call.Options("TournamentAwards")[area.key].AsList();
    const std::size_t entry = std::min(static_cast<std::size_t>(place) - 1, SHARED_PRIZE);
    if (entry >= prizes.size()) return;
    const Value::Table award{{"place", place}, {"name", area.name}, {"price", prizes[entry]["price"]}};
    call.database.Run("INSERT INTO weeklyAwards (account, area, award) VALUES (?, ?, ?)",
                      {account, area.key, WriteJson(award)});
}

void CloseWeek(Call& call, UnixSecond end) {
    const int placesPaid = WholeNumber(call.Options("TournamentAwards")["placesPaid"], 10);
    Standings players(call.database, end, Standings::Of::Players);
    for (const Standings::Entry& winner : WithoutBanned(call, players, [&] { return players.Top(placesPaid); })) {
        for (const Area& area : AreasOf(call.content)) PutAside(call, winner.id, area, winner.place);
    }
    players.Clear();

    Standings clans(call.database, end, Standings::Of::Clans);
    for (const Standings::Entry& winner : clans.Top(placesPaid)) {
        for (const Database::Row& member :
             call.database.Run("SELECT account, name FROM clanMembers JOIN clans ON id = clan WHERE clan = ? "
                               "AND (joinedAt < ? OR joinedAt > ?)", // the latter by a clock that was ahead
                               {winner.id, end, call.now}))
            PutAside(call, member[0].AsInt(), {"clans", member[1].AsText()}, winner.place);
    }
    clans.Clear();
}

} // namespace

/// The next Monday, 0:00 UTC; 1970 began on a Thursday.
UnixSecond EndOfWeek(UnixSecond moment) { return UnixSecond(((moment.Whole() / DAY + 3) / 7 + 1) * 7 * DAY - 3 * DAY); }

void PayWeeklyAwards(Call& call) {
    for (UnixSecond end; (end = Standings::EarliestWeek(call.database)) != UnixSecond() && end <= call.now;)
        CloseWeek(call, end);
    Value::Table told = call.Profile("weeklyAwards").AsTable();
    for (const Database::Row& row :
         call.database.Run("DELETE FROM weeklyAwards WHERE account = ? RETURNING area, award", {call.account.id})) {
        const Value award = engine::ReadJson(row[1].AsText()).value;
        call.Give(award["price"]);
        told[row[0].AsText()].EditList().push_back(award);
    }
    if (!told.empty()) call.account.profile["weeklyAwards"] = told;
}

} // namespace server
