/*
 * Records experience on the boards for players and clans, and builds the tables that a game shows.
 * A gain goes into the all-time and the weekly standings of the player, and then into those of his
 * clan. When a board is read, banned players found in the chosen part are set to 0 and the part is
 * chosen again. Each span, the week and all time, gets its own set of areas.
 */
#include "server/boards/Leaderboards.h"

#include "server/Clans.h"
#include "server/PlayerCard.h"
#include "server/boards/Tournament.h"

namespace server {

using engine::Value;

namespace {

constexpr int LEADERS_SHOWN = 10;
constexpr int NEIGHBOURS_SHOWN = 3; ///< on either side

/// `own` is 0 for one who is not among the entrants.
std::vector<Standings::Entry> ShownOf(const Standings& standings, int own) {
    // The leaders come first, then those neighbours who stand below the last one shown. For a
    // player at place 12, places 9 to 15 are around him and 11 to 15 are added; for one at place 4
    // nothing is.
    std::vector<Standings::Entry> shown = standings.Top(LEADERS_SHOWN);
    if (own == 0) return shown;
    for (const Standings::Entry& entry : standings.Around(own, NEIGHBOURS_SHOWN)) {
        if (shown.empty() || entry.place > shown.back().place) shown.push_back(entry);
    }
    return shown;
}

Value::List PlayerRows(Call& call, UnixSecond span) {
    Standings standings(call.database, span, Standings::Of::Players);
    Value::List rows;
    for (const auto& entry : WithoutBanned(call, standings, [&] { return ShownOf(standings, call.account.id); })) {
        if (const auto player = call.accounts.FindById(entry.id))
            rows.emplace_back(PlayerRow(call, *player, entry.score, entry.place));
    }
    return rows;
}

Value::List ClanRows(Call& call, UnixSecond span) {
    const auto own = ClanOf(call.database, call.account.id);
    Value::List rows;
    // A caller without a clan passes 0 and sees only the leading clans.
    for (const auto& entry : ShownOf({call.database, span, Standings::Of::Clans}, own ? own->id : 0)) {
        const auto clan = FindClan(call.database, entry.id);
        if (!clan) continue;
        Value::Table row = clan->Record();
        row["score"] = entry.score;
        row["place"] = entry.place;
        rows.emplace_back(std::move(row));
    }
    return rows;
}

} // namespace

std::vector<Area> AreasOf(const ServerContent& content) {
    const Value& location = content.options["location"];
    std::vector<Area> areas{{"world", "World"}};
    // With the country code "xx" only the world is left. Otherwise a country or region is listed
    // only if it has a name.
    if (location["country_code"].AsText() == "xx") return areas;
    for (const std::string key : {"country", "region"}) {
        if (const std::string& name = location[key + "_name"].AsText(); !name.empty()) areas.push_back({key, name});
    }
    return areas;
}

// The all-time score is copied from the profile, so the gain must already be in there; `gained`
// itself counts only for the week.
void RecordExperience(Call& call, std::int64_t gained) {
    const auto addToWeek = [&](Standings::Of entrants, int id) {
        Standings week(call.database, EndOfWeek(call.now), entrants);
        if (gained > 0) week.SetScore(id, week.Score(id) + gained);
    };
    Standings(call.database, Standings::ALL_TIME, Standings::Of::Players)
        .SetScore(call.account.id, call.Profile("Experience").AsInt64());
    addToWeek(Standings::Of::Players, call.account.id);
    if (const auto clan = ClanOf(call.database, call.account.id)) {
        // Must follow the player's own SetScore above, because the clan's sum is read from the
        // players' all-time standings.
        RecountClan(call, clan->id);
        addToWeek(Standings::Of::Clans, clan->id);
    }
}

void RecountClan(Call& call, int clan) {
    const Standings players(call.database, Standings::ALL_TIME, Standings::Of::Players);
    const std::vector<int> members = ClanMembers(call.database, clan);
    std::int64_t sum = 0;
    for (const int member : members) sum += players.Score(member);
    Standings(call.database, Standings::ALL_TIME, Standings::Of::Clans).SetScore(clan, sum);
    // A clan's weekly score is collected gain by gain and not summed from its members, so it is
    // left alone here until nobody is in the clan.
    if (members.empty()) Standings(call.database, EndOfWeek(call.now), Standings::Of::Clans).SetScore(clan, 0);
}

// `choose` must read from `players`. Setting a banned one to 0 lets others move up, who may be
// banned too, so it runs again until none is found: with a banned player at place 3 of ten, the
// former eleventh comes into view and is checked as well. The test for a score above 0 ends the
// loop, since an entry already cleared no longer counts.
std::vector<Standings::Entry> WithoutBanned(Call& call, Standings& players,
                                            const std::function<std::vector<Standings::Entry>()>& choose) {
    const auto isBanned = [&](const Standings::Entry& entry) {
        return entry.score > 0 &&
               !call.database.Run("SELECT 1 FROM accounts WHERE id = ? AND isBanned", {entry.id}).empty();
    };
    for (;;) {
        std::vector<Standings::Entry> chosen = choose();
        const auto banned = std::ranges::find_if(chosen, isBanned);
        if (banned == chosen.end()) return chosen;
        players.SetScore(banned->id, 0);
        if (const auto clan = ClanOf(call.database, banned->id)) RecountClan(call, clan->id);
    }
}

Value::Table Leaderboards(Call& call) {
    Value::Table boards;
    for (const auto& [key, span] :
         {std::pair("week", EndOfWeek(call.now)), std::pair("allTime", Standings::ALL_TIME)}) {
        Value::Table areas;
        // Read before the clans, because dropping a banned player can recount his clan, and
        // ClanRows then sees the new sum. All areas but "clans" share this one list.
        const Value players = PlayerRows(call, span);
        for (const Area& area : AreasOf(call.content))
            areas[area.key] = Value::Table{{"name", area.name}, {"leaderBoard", players}};
        areas["clans"] = Value::Table{{"name", "Clans"}, {"leaderBoard", ClanRows(call, span)}};
        boards[key] = std::move(areas);
    }
    return boards;
}

} // namespace server
