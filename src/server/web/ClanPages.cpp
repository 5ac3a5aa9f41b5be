// Where clans are founded, found, run and left.
#include "engine/text/Encoding.h"
#include "rules/Levels.h"
#include "server/Clans.h"
#include "server/PlayerCard.h"
#include "server/economy/PlayerLevel.h"
#include "server/web/WebPages.h"

namespace server {

using engine::Value;

namespace {

// Also where ActOnSearch sends the founder of a clan, so the table below and that redirect stay
// the same.
constexpr const char* MY_CLAN = "/public/profile/myClan";

/// Empty for an account that is gone.
Value::Table PlayerRow(Call& call, int id) {
    const auto account = call.accounts.FindById(id);
    if (!account) return {};
    Value::Table row = PlayerSummary(call, *account);
    row["level"] = rules::LevelForExperience(row["score"].AsDouble());
    return row;
}

Value::Table ClanRow(Call& call, const Clan& clan) {
    Value::Table row = clan.Record();
    // Encoded for use in a link. AnswerWebPage decodes what follows the page's path and hands it
    // to ShowSearch as the name.
    row["address"] = engine::UrlEncode(clan.name);
    row["maxMembers"] = Clans(call).MaxMembers();
    row["hasApplied"] = Clans(call).HasApplied(clan.id);
    row["isOpen"] = !row["hasApplied"].AsBool() && clan.membersCount < Clans(call).MaxMembers();
    return row;
}

// Needs two passes over the members, since a share can be worked out only when the experience of
// the whole clan is summed up.
Value::Table ClanWithMembers(Call& call, const Clan& clan) {
    Value::List members;
    std::int64_t experience = 0;
    for (const int id : ClanMembers(call.database, clan.id)) {
        // A member whose account is gone still gets a row, as the empty table is filled on here.
        Value::Table member = PlayerRow(call, id);
        member["isCommander"] = id == clan.commander;
        experience += member["score"].AsInt64();
        members.emplace_back(std::move(member));
    }
    for (Value& member : members) {
        // Whole percents, cut: scores of 200 and 100 give 66 and 33, so the shares may add up to
        // less than 100. The lower bound of 1 avoids a division by zero in a clan without
        // experience.
        const std::int64_t share = member["score"].AsInt64() * 100 / std::max<std::int64_t>(experience, 1);
        member.EditTable()["share"] = share;
    }
    Value::Table row = ClanRow(call, clan);
    row["members"] = std::move(members);
    row["experience"] = experience;
    return row;
}

void ShowSearch(Call& call, const std::string& name) {
    call.reply["minLevel"] = Clans::MIN_LEVEL;
    call.reply["isTooLow"] = PlayerLevel(call) < Clans::MIN_LEVEL;
    call.reply["mayJoin"] = PlayerLevel(call) >= Clans::MIN_LEVEL && !ClanOf(call.database, call.account.id);
    // A name in the address that fits a clan shows that clan alone. Any other name becomes the
    // search text further down, ahead of the form's field.
    if (const auto clan = FindClanByName(call.database, name)) {
        call.reply["chosen"] = ClanWithMembers(call, *clan);
        return;
    }
    const std::string search = name.empty() ? call.Field("search") : name;
    call.reply["search"] = search;
    for (const Clan& clan : Clans(call).Search(search))
        call.reply["clans"].EditList().emplace_back(ClanRow(call, clan));
    call.reply["shortestName"] = Clans::SHORTEST_NAME;
    call.reply["longestName"] = Clans::LONGEST_NAME;
    call.reply["longestSlogan"] = Clans::LONGEST_SLOGAN;
    // A refused form comes back as it was filled in.
    call.reply["typedName"] = call.Field("name");
    call.reply["typedSlogan"] = call.Field("slogan");
    // The first emblem is preselected until the player has chosen one.
    const std::string image = call.Field("image").empty() ? std::string(Clans::EMBLEMS[0]) : call.Field("image");
    for (const std::string_view emblem : Clans::EMBLEMS)
        call.reply["emblems"].EditList().emplace_back(Value::Table{{"emblem", emblem}, {"isChecked", emblem == image}});
}

void ActOnSearch(Call& call) {
    // An application sets no `next`, so the player comes back to this page. Founding a clan leads
    // him to his own.
    if (call.form.Find("apply")) return Clans(call).Apply(call.Number("apply"));
    Clans(call).Found(call.Field("name"), call.Field("slogan"), call.Field("image"));
    // Read only if the call ended without an error. After a refused founding it has no effect, and
    // ShowSearch fills the form in again.
    call.reply["next"] = MY_CLAN;
}

void ShowOwnClan(Call& call, const std::string& /*name*/) {
    const auto clan = ClanOf(call.database, call.account.id);
    // Without `own` in the reply, the template can tell that he is in no clan.
    if (!clan) return;
    call.reply["own"] = ClanWithMembers(call, *clan);
    call.reply["commands"] = clan->commander == call.account.id;
    // A commander can leave only as the last member; with 2 members he has to stay.
    call.reply["mayLeave"] = clan->commander != call.account.id || clan->membersCount == 1;
    for (const ClanRequest& request : Clans(call).RequestsTo(clan->id)) {
        Value::Table row = PlayerRow(call, request.account);
        row["requestId"] = request.id;
        call.reply["requests"].EditList().emplace_back(std::move(row));
    }
}

// The first field found decides, in this order. A form with none of them is refused.
void ActOnOwnClan(Call& call) {
    Clans clans(call);
    if (call.form.Find("approve")) return clans.Approve(call.Number("approve"));
    if (call.form.Find("reject")) return clans.Reject(call.Number("reject"));
    if (call.form.Find("remove")) return clans.Remove(call.Number("remove"));
    if (call.form.Find("leave")) return clans.Leave();
    call.Fail(ServerError::InvalidParameters);
}

} // namespace

// The contribution page gets the same values as the player's own clan, through another template
// and without any form to post.
std::vector<WebPage> ClanPages() {
    return {
        {"/public/profile/searchClans", "searchClans", ShowSearch, ActOnSearch},
        {MY_CLAN, "myClan", ShowOwnClan, ActOnOwnClan},
        {"/public/profile/contribution", "contribution", ShowOwnClan},
    };
}

} // namespace server
