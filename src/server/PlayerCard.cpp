// What a player sees of others: on the boards, in the chat and on their cards. Who hides his flag shows no country.
#include "server/PlayerCard.h"

#include "engine/value/Json.h"
#include "server/Clans.h"
#include "server/boards/Leaderboards.h"

namespace server {

using engine::Value;

Value::Table PlayerSummary(const Call& call, const Account& player) {
    const Value profile = player.profile;
    // The time of a save is his game's word.
    const UnixSecond lastSave = std::min(ToUnix(ClockSecond(player.timestamp)), call.now);
    Value::Table summary{
        {"id", player.id},
        {"nickName", profile["NickName"]},
        {"score", profile["Experience"].AsInt()},
        {"lastActiveTime", std::max(lastSave, std::min(call.accounts.LastRequest(player.id), call.now))},
        {"isVip", UnixSecond(profile["VipExpiration"]) > call.now},
    };
    if (const auto clan = ClanOf(call.database, player.id)) summary["clan"] = clan->Record();
    for (const Database::Row& link :
         call.database.Run("SELECT network, uid FROM socialLinks WHERE account = ?", {player.id}))
        summary[link[0].AsText()] = link[1];
    return summary;
}

Value::Table PlayerRow(const Call& call, const Account& player, int score, int place) {
    Value::Table row = PlayerSummary(call, player);
    row["score"] = score;
    row["place"] = place;
    const auto hidesFlag = player.profile.find("HideMyFlag");
    if (hidesFlag == player.profile.end() || !hidesFlag->second.AsBool())
        row["countryCode"] = call.content.options["location"]["country_code"];
    return row;
}

Value::Table PlayerCard(const Call& call, const Account& player) {
    // By the names of the card, and by those under which his game counts them.
    constexpr std::pair<const char*, const char*> FIGURES[] = {
        {"battlesCount", "BattlesCount"}, {"maxKillsInARow", "MaxKillsInARow"},   {"totalShoots", "TotalShoots"},
        {"totalHits", "TotalHits"},       {"overralAccuracy", "OverralAccuracy"}, {"totalFrags", "TotalFrags"},
        {"totalMileage", "TotalMileage"}, {"totalDeaths", "TotalDeaths"},
    };
    const Value profile = player.profile;
    Value::Table card = PlayerSummary(call, player);
    card["experience"] = profile["Experience"].AsInt();
    for (const Area& area : AreasOf(call.content)) {
        if (area.key != "world" && !profile["HideMyFlag"].AsBool()) card[area.key] = area.name;
    }
    card["tanks"] = Value::List();
    for (const auto& [id, vehicle] : profile["Tanks"].AsTable()) card["tanks"].EditList().push_back(vehicle["tankId"]);
    // His game wrote them: whatever they hold, only numbers are passed on.
    const Value counters = engine::ReadJson(profile["OverallBattleStatisticsJson"].AsText()).value;
    for (const auto& [name, counter] : FIGURES) card["battleStats"].EditTable()[name] = counters[counter].AsInt();
    return card;
}

} // namespace server
