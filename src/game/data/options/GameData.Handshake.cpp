/*
 * Takes the game from its start to the point where the server's data is in place. One coroutine
 * waits for the texts and the profile, has the options requested until there is an answer, judges
 * the reply, and stores the version, time, account and options in shared fields. After that come
 * the server's translations, the clock and the session, and last the event that tells the rest of
 * the game. `timeGettingError` stays true from the beginning until `InitTime` has accepted the
 * server's time.
 */
#include "game/data/options/GameData.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/text/Case.h"
#include "engine/text/Redact.h"
#include "engine/value/Json.h"
#include "game/boot/bundles/AssetBundleDownloader.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/profile/DeviceId.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/SessionsCounter.h"
#include "game/localization/Localizer.h"
#include "game/net/server/BattleServer.h"
#include "game/net/server/HttpManager.h"
#include "game/net/server/KnownServers.h"
#include "game/ui/MessageBox.h"
#include "rules/ContentFormat.h"

namespace game {

using namespace engine;

namespace {

constexpr double ATTEMPT_LIMIT = 10; // seconds
constexpr int BAD_GATEWAY = 502;
constexpr int SERVICE_UNAVAILABLE = 503;

void ShowServerDataError(const std::string& message, const Http::Response& reply) {
    // The reply also carries the session token, so its text goes through `Redact` before it is
    // logged.
    Log::Error("{}, options: {}", message, Redact(reply.text()));
    GameData::CriticalError("Server data error");
}

/// A server under maintenance may say so in its own words.
void ShowUnavailable(const Http::Response& reply) {
    const JsonPrefs body(reply.text());
    const std::string message = body.ValueString("message");
    // An absent `status` or `error` reads as -1 and fails the test, so a body in some other form
    // leads to the localized text and not to a stray message.
    const bool isMeant = body.ValueInt("status", -1) == 0 && body.ValueInt("error", -1) >= 1 && !message.empty();
    GameData::CriticalError(isMeant ? message : Localizer::GetText("ServerUnavailable"));
}

/// True when the reply holds what the game needs; otherwise the player was told.
bool IsUsable(const Http::Response& reply) {
    if (reply.HttpStatusCode() == BAD_GATEWAY) {
        GameData::CriticalError(Localizer::GetText("ServerUnavailable"));
    } else if (reply.HttpStatusCode() == SERVICE_UNAVAILABLE) {
        ShowUnavailable(reply);
    } else if (reply.ServerError() == Http::Error::PlayerBanned) {
        GameData::CriticalError(Localizer::GetText("lblBannedMsg"));
    } else if (reply.HaveErrors()) {
        // The general case comes last, so that maintenance and a ban are shown in their own words.
        GameData::CriticalError(Localizer::GetText("NTPConnectionError"));
    } else {
        return true;
    }
    return false;
}

} // namespace

void GameData::StartInit() { StartTask(ReceiveServerData()); }

Task<> GameData::ReceiveServerData() {
    // `exchange` tests and sets the flag in one step, so a second call made while the first still
    // waits ends here.
    if (*ServerDataReceived || std::exchange(isReceivingServerData, true)) {
        Log::Warning("Server data already received! Break double loading!");
        co_return;
    }
    while (!Localizer::Loaded()) co_yield NextFrame;
    *timeGettingError = true;
    const auto profile = StartTask(ProfileInfo::Load());
    co_yield Until(profile);

    const auto exchange = StartTask(AskForOptions());
    try {
        co_yield Until(exchange);
    } catch (...) { // logged where it happened
        CriticalError(Localizer::GetText("NTPConnectionError"));
        co_return;
    }
    const std::shared_ptr<Http::Request> request = exchange.Result();
    // A null request means that the player quit or the game goes on elsewhere, so nothing is
    // shown. In the other case `IsUsable` has already shown its message.
    if (!request || !IsUsable(request->GetResponse())) co_return;
    try {
        if (!ApplyServerData(request->GetResponse())) co_return;
    } catch (const std::exception& exception) {
        Http::Manager::ReportException("GameData.ReceiveServerData", exception);
        LogCaught("GameData.ReceiveServerData");
    }
    // `ApplyServerData` stopped after the version in this case, so there is no server time to
    // start the clock from, and the event is not sent.
    if (*ProfileInfo::ImportantUpdate) {
        *ServerDataReceived = true;
        co_return;
    }

    if (request->GetResponse().Prefs().ValueBool("isShutOut")) { // he goes on as another player
        const auto news =
            StartTask(MessageBox::ShowAndWait(MessageBox::Type::Info, Localizer::GetText("msgPasswordChanged")));
        co_yield Until(news);
    }
    if (const Ref downloader = Object().Get<AssetBundleDownloader>()) { // the content server was away
        const auto hasOthers = StartTask(downloader->HasServerOtherBundles());
        co_yield Until(hasOthers);
        if (hasOthers.Result()) {
            Log::Info("[GameData] The server has other bundles by now: the game begins anew");
            Device::Restart();
            co_return;
        }
        Destroy(*downloader);
    }
    const auto translations = StartTask(Localizer::LoadServerLocalization());
    co_yield Until(translations);
    // Must precede the timer: it sets `timeStamp`, from which `GameTimerTick` counts.
    InitTime();
    SessionsCounter::RegisterNewSession();
    Every(0, 1, On<&GameData::GameTimerTick>(this));
    // Called directly as well, so that `currentTimeStamp` is right before the event's receivers
    // read it, whenever the timer first fires.
    GameTimerTick();
    *ServerDataReceived = true;
    Dispatcher::Send(EventId::ServerDataReceived);
}

/// Asks until the server has answered; none when the player gave up, or the game begins anew.
Task<std::shared_ptr<Http::Request>> GameData::AskForOptions() {
    // `mayBeKnown` holds until `GoOnElsewhere` has declined. From then on the request goes out
    // without the known servers' part, and whatever answer it brings is returned.
    for (bool mayBeKnown = true;;) {
        Log::Info("[GameData] /options/load");
        const std::shared_ptr<Http::Request> request = Http::Manager::CreateRequest("/options/load");
        request->Form.Add("SystemInfo", WriteJson(CollectSystemInfo()));
        request->Form.Add("contentFormat", std::to_string(rules::CONTENT_FORMAT));
        if (const std::string id = DeviceId::Previous(); !id.empty()) request->Form.Add("previousDevice", id);
        request->Form.Add("owedBattle", std::to_string(BattleServer::OwedByLastRun()));
        if (mayBeKnown) KnownServers::Current().AskIn(request->Form);
        const Transfer transfer = request->CreateWWW();
        // The time is summed from unscaled frame times, so a slowed or stopped game clock does not
        // lengthen the wait.
        for (double waited = 0; !transfer.Done() && waited <= ATTEMPT_LIMIT; waited += Time::UnscaledDelta()) {
            co_yield NextFrame;
        }
        // A network error that came with headers still counts as an answer, and `IsUsable` judges
        // it later. Only a failure without headers, or no end within the limit, leads to the
        // question below.
        const bool hasAnswered = transfer.Done() && !(transfer.IsNetworkError() && !transfer.Headers());
        if (hasAnswered) {
            if (!mayBeKnown || !KnownServers::HasAnswered(*request)) co_return request;
            const auto isElsewhere = StartTask(KnownServers::GoOnElsewhere(request));
            co_yield Until(isElsewhere);
            if (isElsewhere.Result()) co_return nullptr;
            mayBeKnown = false; // the next request makes him a new player
            continue;
        }
        Log::Error("{}", transfer.Done() ? transfer.Error() : "No answer within 10 seconds");
        // A retry creates a new request, so the old transfer is ended first.
        transfer.Abort();
        const auto answer =
            StartTask(MessageBox::ShowAndWait(MessageBox::Type::Question, Localizer::GetText("RetryConnectQuestion")));
        co_yield Until(answer);
        if (answer.Result()) continue;
        QuitGame();
        co_return nullptr;
    }
}

// False means that the player has been told what is missing. Each key is demanded just before it
// is read, so the fields stored up to then keep their new values.
bool GameData::ApplyServerData(const Http::Response& reply) {
    JsonPrefs data = reply.Prefs();
    const auto require = [&](const char* key, const char* shown) {
        const bool isThere = data.Contains(key);
        if (!isThere) ShowServerDataError(fmt::format("'{}' key in loaded options not found", shown), reply);
        return isThere;
    };

    if (!require("version", "Version")) return false;
    // A version of "0" is stored as an empty string.
    const std::string newest = data.ValueString("version/version");
    *ProfileInfo::Version = newest == "0" ? std::string() : newest;
    *ProfileInfo::ImportantUpdate = data.ValueInt("version/important") == 1;
    *ProfileInfo::MarketURL = data.ValueString("version/market");
    if (*ProfileInfo::ImportantUpdate) return true; // nothing else counts before the update

    // The time and the moment of its receipt belong together: if the server's clock was 1000 at
    // real time 20, a tick at 25 gives 1005.
    if (!require("time", "time")) return false;
    *ServerTime = Date::FromUnix(data.ValueDouble("time"));
    *serverTimeReceiveSinceStart = Time::RealNow();
    *TimeLoaded = true;
    if (!require("location", "location")) return false;
    // In lower case, and before the options are loaded, because `ReadMatchmaker` looks the code up
    // among lowered ones.
    ProfileInfo::SetCountryCode(Lower(data.ValueString("location/country_code")));
    if (!require("playerId", "playerId")) return false;
    *ProfileInfo::profileId = data.ValueInt("playerId");
    *ProfileInfo::PlayerPrivilege = static_cast<ProfileInfo::PlayerPrivileges>(data.ValueInt("playerPrivilege"));
    *Http::Manager::sessionToken = data.ValueString("token");
    *creditsTestPurchases = data.ValueBool("creditsTestPurchases", true);
    if (!require("options", "options")) return false;
    // From here on keys are relative to "options", so everything at the top level has to be read
    // before this.
    data.BeginGroup("options");
    if (LoadServerOptions(data)) return true;
    ShowServerDataError("'options' load error", reply);
    return false;
}

} // namespace game
