// The start of a game, the saved profile, and small things that a player sets.
#include <charconv>

#include "engine/core/Log.h"
#include "engine/text/Redact.h"
#include "engine/text/Utf8.h"
#include "engine/value/Json.h"
#include "server/Clans.h"
#include "server/Endpoints.h"
#include "server/PlayerText.h"
#include "server/Support.h"
#include "server/boards/Tournament.h"
#include "server/economy/ClockSetBack.h"
#include "server/economy/DailyGifts.h"
#include "server/economy/DailyTasks.h"
#include "server/economy/DoubleExperience.h"
#include "server/economy/FuelTank.h"
#include "server/economy/Garage.h"
#include "server/economy/Purchases.h"
#include "server/economy/SpecialOffers.h"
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

double FuelForInvite(const Call& call) { return RealNumber(call.Options("GameData")["fuelForInvite"]); }

/// What comes back once a day.
void StartDay(Call& call) {
    const std::int64_t day = call.Profile("NextDayServerTime").AsInt64();
    if (call.now < day) return;
    call.Change("DaysInARow", call.now < day + DAY ? call.Profile("DaysInARow").AsInt() + 1 : 1);
    call.Change("NextDayServerTime", NextDay(call.now));
    call.Change("IsFuelForInviteAvailable", FuelForInvite(call) > 0);
    AddDailyKitGold(call);
    DoubleExperience::Renew(call);
    RenewDailyGifts(call);
    DealDailyTasks(call);
    MakeSpecialOffer(call);
}

std::vector<int> PartsOf(std::string_view version) {
    std::vector<int> parts;
    const char* const end = version.data() + version.size();
    for (const char* at = version.data(); at < end; ++at) at = std::from_chars(at, end, parts.emplace_back()).ptr;
    return parts;
}

/// A game is told only of a newer version than its own.
Value NewsOfVersions(const Call& call) {
    Value news = call.content.options["version"];
    const std::string& newest = news["version"].AsText();
    if (newest == "0" || PartsOf(call.Field("version")) < PartsOf(newest)) return news;
    news.EditTable()["version"] = "0";
    news.EditTable()["important"] = 0;
    return news;
}

void LoadOptions(Call& call) {
    ForgetTheFuture(call);
    StartDay(call);
    InstallKnownVehicle(call);
    DeliverNotifications(call);
    OfferKits(call);
    call.reply.erase("profileChanges"); // the first save brings the whole profile
    const Value& options = call.content.options;
    call.reply["version"] = NewsOfVersions(call);
    call.reply["location"] = options["location"];
    call.reply["playerId"] = call.account.id;
    call.reply["playerPrivilege"] = call.Profile("PlayerPrivilege").AsInt();
    call.reply["token"] = call.accounts.StartSession(call.account);
    call.reply["device"] = call.account.device;
    call.reply["options"] = call.content.OptionsAt(call.now);
}

bool IsDeeperThan(const Value& value, int levels) {
    if (!value.IsList() && !value.IsTable()) return false;
    const auto isTooDeep = [&](const Value& part) { return IsDeeperThan(part, levels - 1); };
    return levels == 0 || std::ranges::any_of(value.AsList(), isTooDeep) ||
           std::ranges::any_of(value.AsTable(), [&](const auto& entry) { return isTooDeep(entry.second); });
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
    constexpr std::size_t MOST_BYTES = 32 << 10; // of all values: others' games wait while a profile is read
    constexpr int MOST_LEVELS = 8;
    ForgetTheFuture(call);
    StartDay(call);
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
    std::size_t bytes = 0;
    for (const std::string_view key : OWNED_BY_THE_GAME) {
        const Value& sent = json.value[key];
        const Value& kept = call.Profile(key);
        bytes += WriteJson(sent.IsNone() ? kept : sent).size();
        if (IsDeeperThan(sent, MOST_LEVELS) || bytes > MOST_BYTES) return call.Fail(ServerError::InvalidParameters);
        const bool isAlike = kept.IsNone() || (kept.IsNumber() ? sent.IsNumber() : kept.Kind() == sent.Kind());
        if (!sent.IsNone() && isAlike) profile[key] = sent;
    }
    FuelTank::Correct(call, json.value);
    call.account.timestamp = call.Number("timestamp");
    const bool isNewlyLinked = RewardFirstLink(call);
    if (knowsAnotherClan || isNewlyLinked) ReplyWithProfile(call);
}

void AcceptAgreement(Call& call) { call.Change("EULA", true); }

void RateGame(Call& call) {
    const Value& award = call.Options("GameData")["rateGame"];
    if (award["enabled"].AsBool() && !call.Profile("RatedForBonus").AsBool()) call.Give(award["price"]);
    call.Change("RatedForBonus", true);
    call.Change("IsGameRated", true);
}

/// The game asks after each won battle as long as the reward is open, so that lapses with the third no.
void DeclineRating(Call& call) {
    constexpr int MOST_REFUSALS = 3;
    const int refusals = call.Profile("RatingRefusals").AsInt() + 1;
    call.account.profile["RatingRefusals"] = refusals;
    call.Change("IsGameRated", true);
    if (refusals >= MOST_REFUSALS) call.Change("RatedForBonus", true);
}

void GiveFuelForInvite(Call& call) {
    if (!call.Profile("IsFuelForInviteAvailable").AsBool()) return call.Fail(ServerError::InvalidParameters);
    FuelTank::Add(call, FuelForInvite(call));
    call.Change("IsFuelForInviteAvailable", false);
}

/// Each action counts once. Linking a network has a reward of its own; the others are paid together, with the last.
void ReportSocialActivity(Call& call) {
    constexpr std::string_view PAID_TOGETHER[] = {"bookmarked", "joined", "shared", "invited"};
    const std::string action = call.Field("action");
    const bool isActivation = action == "activated";
    if (!isActivation && std::ranges::count(PAID_TOGETHER, action) == 0)
        return call.Fail(ServerError::InvalidParameters);
    Value::List done = call.Profile("SocialActivity").AsList();
    const auto isDone = [&](std::string_view name) { return std::ranges::count(done, Value(name)) > 0; };
    if (isDone(action)) return;
    done.emplace_back(action);
    call.account.profile["SocialActivity"] = done; // the game adds it by itself

    const Value& options = call.Options("GameData");
    if (isActivation) {
        call.Give(options["socialActivationReward"]);
    } else if (options["bonusForSocialActivity"]["enabled"].AsBool() && std::ranges::all_of(PAID_TOGETHER, isDone)) {
        call.Give(options["bonusForSocialActivity"]["price"]);
    }
}

void WriteLog(Call& call) {
    constexpr std::size_t MOST_FIELDS = 40, LONGEST_NAME = 64, LONGEST_VALUE = 2000, LONGEST_LINE = 8000;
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
        {"/player/rateGame", {}, RateGame},
        {"/player/rateGameCancel", {}, DeclineRating},
        {"/shop/fuelForInvite", {}, GiveFuelForInvite},
        {"/player/socialActivity", {"action"}, ReportSocialActivity},
        {"/player/log", {"location", "action", "timestamp"}, WriteLog},
    };
}

} // namespace server
