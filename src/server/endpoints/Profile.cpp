// The start of a game, the saved profile, and small things that a player sets.
#include <charconv>

#include "engine/core/Log.h"
#include "engine/text/Redact.h"
#include "engine/text/Utf8.h"
#include "engine/value/Json.h"
#include "rules/ContentFormat.h"
#include "server/Clans.h"
#include "server/Endpoints.h"
#include "server/PlayerText.h"
#include "server/Support.h"
#include "server/boards/Tournament.h"
#include "server/economy/ClockSetBack.h"
#include "server/economy/FuelTank.h"
#include "server/economy/Garage.h"
#include "server/economy/NewDay.h"
#include "server/economy/NewbieKits.h"
#include "server/economy/StorePurchases.h"
#include "server/endpoints/Battle.h"
#include "server/endpoints/Notifications.h"
#include "server/endpoints/SocialNetworks.h"

namespace server {

using engine::Value;

namespace {

/// What the game may set by a save. Money, experience and all that is bought stay the server's.
constexpr std::string_view OWNED_BY_THE_GAME[] = {
    "CompletedTutorials",
    "InitialAcceleration",
    "OverallBattleStatisticsJson",
    "LaunchesCount",
    "Achievements",
    "ConsumableInventoryPanelItems",
    "Invert",
    "SliderControl",
    "SuperWeaponsInventoryPanelItems",
    "FireOnDoubleTap",
    "HideMyFlag",
    "PushForDailyBonus",
    "PushForUpgrade",
    "PushForFuel",
    "VoiceDisabled",
    "AvatarOption",
    "ControlOption",
    "AutoAimingType",
    "LanguageIndex",
    "LastMapId",
    "LastSessionVipStatus",
};

std::vector<int> PartsOf(std::string_view version) {
    std::vector<int> parts;
    const char* const end = version.data() + version.size();
    for (const char* at = version.data(); at < end; ++at) at = std::from_chars(at, end, parts.emplace_back()).ptr;
    return parts;
}

/// A game is told only of a newer version than its own, and must not go on with pages that are too new for it.
Value NewsOfVersions(const Call& call) {
    Value news = call.content.options["version"];
    if (call.Number("contentFormat") < rules::CONTENT_FORMAT) {
        if (call.mayLeaveMore())
            engine::Log::Info("The game of player {} is too old for the content of this server", call.account.id);
        news.EditTable()["important"] = 1;
        return news;
    }
    const std::string& newest = news["version"].AsText();
    if (newest == "0" || PartsOf(call.Field("version")) < PartsOf(newest)) return news;
    news.EditTable()["version"] = "0";
    news.EditTable()["important"] = 0;
    return news;
}

void LoadOptions(Call& call) {
    // Its session ends here, but a game that names it has its end to tell next.
    if (call.Number("owedBattle") != Value(call.account.battle)["id"].AsInt()) CloseLastBattle(call);
    ForgetTheFuture(call);
    StartNewDay(call);
    InstallKnownVehicle(call);
    DeliverNotifications(call);
    OfferNewbieKits(call);
    call.reply.erase("profileChanges"); // the first save brings the whole profile
    const Value& options = call.content.options;
    call.reply["version"] = NewsOfVersions(call);
    call.reply["location"] = options["location"];
    call.reply["creditsTestPurchases"] = call.allowsTestPurchases;
    call.reply["playerId"] = call.account.id;
    call.reply["playerPrivilege"] = call.Profile("PlayerPrivilege").AsInt();
    call.reply["token"] = call.accounts.StartSession(call.account);
    call.reply["device"] = call.account.device;
    call.reply["isShutOut"] = call.accounts.IsShutOut(call.Field("device"));
    call.reply["options"] = call.content.OptionsAt(call.now);
}

bool IsDeeperThan(const Value& value, int levels) {
    if (!value.IsList() && !value.IsTable()) return false;
    const auto isTooDeep = [&](const Value& part) { return IsDeeperThan(part, levels - 1); };
    return levels == 0 || std::ranges::any_of(value.AsList(), isTooDeep) ||
           std::ranges::any_of(value.AsTable(), [&](const auto& entry) { return isTooDeep(entry.second); });
}

/// Itself and all that it holds.
std::size_t CountValues(const Value& value) {
    std::size_t count = 1;
    for (const Value& part : value.AsList()) count += CountValues(part);
    for (const auto& [key, part] : value.AsTable()) count += CountValues(part);
    return count;
}

void ReplyWithProfile(Call& call) {
    call.reply.erase("profileChanges");
    call.reply["profile"] = call.account.Document();
}

/// The save builds on the stored profile. "lastTimestamp" is that of the last one that was answered, "unanswered" lists
/// those since: the stored one may be any of them.
bool IsUpToDate(const Call& call) {
    const std::int64_t stored = call.account.timestamp, last = call.Number("lastTimestamp");
    if (last == 0) return false;
    const Value unanswered = engine::ReadJson(call.Field("unanswered")).value;
    return last == stored ||
           std::ranges::any_of(unanswered.AsList(), [&](const Value& one) { return one.AsInt64() == stored; });
}

/// Only the whole profile tells of a change. A game that doesn't name the clan that it knows hears of it once.
bool KnowsAnotherClan(Call& call) {
    const bool hasChanged = Clans(call).UpdateProfile();
    return call.Field("clan").empty() ? hasChanged : call.Number("clan") != call.Profile("ClanInfo")["id"].AsInt();
}

/// A save that builds on another profile than the stored one is answered with that, like the first of each run, which
/// carries the defaults of the game. Any other is taken over, and answered with the profile too when the player's clan
/// is another one than his game knows.
void SaveProfile(Call& call) {
    // Of all that the game sets: others wait while a profile is read, for the boards and the chat too.
    constexpr std::size_t MOST_BYTES = 32 << 10, MOST_VALUES = 1000;
    constexpr int MOST_LEVELS = 8;
    ForgetTheFuture(call);
    StartNewDay(call);
    CreditPurchases(call);
    WithdrawOffersOfOwnedVehicles(call);
    FuelTank::FitSize(call);
    const Garage garage(call);
    const bool knowsAnotherClan = KnowsAnotherClan(call);
    if (!IsUpToDate(call)) {
        if (garage.HasMovedOn()) garage.SaveUntold();
        PayWeeklyAwards(call);
        return ReplyWithProfile(call);
    }
    call.account.profile.erase("weeklyAwards"); // his game knows them
    if (garage.HasMovedOn()) garage.Save();
    const engine::Json json = engine::ReadJson(call.Field("data"));
    if (!json.value.IsTable()) return call.Fail(ServerError::InvalidParameters);
    Value::Table& profile = call.account.profile;
    std::size_t bytes = 0, values = 0;
    for (const std::string_view key : OWNED_BY_THE_GAME) {
        const Value& sent = json.value[key];
        const Value& kept = call.Profile(key);
        const Value& next = sent.IsNone() ? kept : sent;
        bytes += WriteJson(next).size();
        values += CountValues(next);
        if (IsDeeperThan(sent, MOST_LEVELS) || bytes > MOST_BYTES || values > MOST_VALUES)
            return call.Fail(ServerError::InvalidParameters);
        const bool isAlike = kept.IsNone() || (kept.IsNumber() ? sent.IsNumber() : kept.Kind() == sent.Kind());
        if (!sent.IsNone() && isAlike) profile[key] = sent;
    }
    FuelTank::Correct(call, json.value);
    call.account.timestamp = call.Number("timestamp");
    const bool isNewlyLinked = RewardFirstLink(call);
    if (knowsAnotherClan || isNewlyLinked) ReplyWithProfile(call);
}

void AcceptAgreement(Call& call) { call.Change("EULA", true); }

void WriteLog(Call& call) {
    constexpr std::size_t MOST_FIELDS = 40, LONGEST_NAME = 64, LONGEST_VALUE = 2000, LONGEST_LINE = 8000;
    if (!call.mayLeaveMore()) return;
    Value::Table fields;
    for (const auto& [name, value] : call.form.Fields()) {
        if (fields.size() < MOST_FIELDS) fields[name.substr(0, LONGEST_NAME)] = value.substr(0, LONGEST_VALUE);
    }
    for (const char* key : {"device", "previousDevice"}) fields.erase(key); // they open the account
    const std::string line = engine::Redact(WriteJson(fields));
    engine::Log::Info("Player {} reports {}", call.account.id, engine::Cut(line, LONGEST_LINE));
}

} // namespace

std::vector<Endpoint> ProfileEndpoints() {
    return {
        {"/options/load", {"SystemInfo"}, LoadOptions},
        {"/player/save", {"data", "timestamp", "lastTimestamp"}, SaveProfile},
        {"/player/eula/accept", {}, AcceptAgreement},
        {"/player/feedback", {"message", "email"}, TakeFeedback},
        {"/player/log", {"location", "action", "timestamp"}, WriteLog},
    };
}

} // namespace server
