/*
 * Answers the game's requests from accounts, content and bundles, one at a time under `mutex`.
 * `Attempt` locks and calls `Route`, which applies a staged fault, tries the web pages and goes on
 * to `AnswerPost` or `AnswerGet`; a post must carry the right signature before `Run` performs it
 * in a transaction, and its reply is signed in turn. Work on passwords and the reading of bundles
 * are handed back as `later`, for the caller to run once the mutex is free. `CreateAccount` and
 * `ActFor` change accounts under the same mutex and their own transaction, without a request.
 */
#include "server/GameServer.h"

#include <filesystem>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/http/Signature.h"
#include "engine/text/Digest.h"
#include "engine/value/Json.h"
#include "server/NumberedRequest.h"
#include "server/Recognition.h"
#include "server/Secrets.h"
#include "server/boards/Leaderboards.h"
#include "server/economy/Gifts.h"
#include "server/economy/StorePurchases.h"
#include "server/endpoints/Battle.h"
#include "server/endpoints/SocialNetworks.h"
#include "server/web/WebPages.h"

namespace server {

using engine::Value;
using Kind = StagedFault::Kind;

namespace {

constexpr std::string_view START = "/options/load";
constexpr std::ptrdiff_t MOST_FIELDS = 20'000; ///< of a request: a short one costs more than its bytes
constexpr double DELAY_OF_THROTTLED = 1;       ///< seconds
constexpr const char* PLAIN_PAGE = "text/plain; charset=utf-8";

HttpAnswer Refuse(int code, const char* why) { return {.code = code, .type = "text/plain", .body = why}; }

HttpAnswer FileAnswer(std::string_view path, std::optional<std::string> file) {
    if (!file) return Refuse(404, "No such file");
    return {.type = path.ends_with(".json") ? "application/json" : "application/octet-stream",
            .body = *std::move(file)};
}

Value::Table Refusal(int error) { return {{"status", 0}, {"error", error}}; }
Value::Table Refusal(ServerError error) { return Refusal(static_cast<int>(error)); }

std::vector<Endpoint> AllEndpoints() {
    std::vector<Endpoint> all;
    for (const auto& table : {AccountEndpoints(), BankPurchaseEndpoints(), BattleEndpoints(), BoardEndpoints(),
                              CamouflagePurchaseEndpoints(), ChatBansAndBlacklistEndpoints(), ChatEndpoints(),
                              ClanRequestEndpoints(), ConsumablePurchaseEndpoints(), ModulePurchaseEndpoints(),
                              NicknameEndpoints(), NotificationEndpoints(), ProfileEndpoints(), RewardEndpoints(),
                              SocialNetworkEndpoints(), VehiclePurchaseEndpoints(), VideoRewardEndpoints()})
        all.insert(all.end(), table.begin(), table.end());
    return all;
}

/// Whatever gives experience counts on the leaderboards.
void Perform(Call& call, const std::function<void(Call&)>& deed) {
    const std::int64_t experience = call.Profile("Experience").AsInt64();
    deed(call);
    const std::int64_t gained = call.Profile("Experience").AsInt64() - experience;
    if (gained != 0) RecordExperience(call, gained);
}

std::size_t LongestBody(std::string_view path) {
    if (path.starts_with("/upload/")) return 2 << 20;
    if (path == "/battle/events") return 1 << 20; // all of a battle's, when the line was down
    return HttpLimits().longestBody(path);
}

/// The file of the database, in a folder that other users of the machine can't enter.
std::string PrivateDatabase(const std::string& folder) {
    // This runs before the file is opened, being part of the argument for `database`. It throws
    // when there is no such folder.
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all);
    return folder + "/server.db";
}

ServerOptions Checked(ServerOptions options) {
    if (options.signatureKey.empty()) throw std::runtime_error("The server has no signature key");
    return options;
}

/// The rest of `path` after so many of its parts: "/assets/gathmor/1.0/Android/x" after 3 is "Android/x".
std::string After(std::string_view path, int parts) {
    // One round more than `parts`, for the leading slash: the example loses "/", "assets/",
    // "gathmor/" and "1.0/". A path with too few parts ends empty: without a slash, all that is
    // left goes.
    for (; parts >= 0 && !path.empty(); --parts) path.remove_prefix(std::min(path.find('/'), path.size() - 1) + 1);
    return std::string(path);
}

} // namespace

// Members are made in the order of the header, so a missing key stops it before any file is
// touched, and the folder is locked before its database is opened. The parameter has been moved
// from after the first line, hence `this->options`.
GameServer::GameServer(ServerOptions options)
    : options(Checked(std::move(options))),
      content(this->options.contentFolder, this->options.changedOptions, this->options.sibling),
      bundles(this->options.bundlesFolder),
      dataLock(this->options.dataFolder),
      database(PrivateDatabase(this->options.dataFolder)),
      accounts(database, this->options.dataFolder),
      endpoints(AllEndpoints()),
      luck(this->options.seed.value_or(std::stoull(NewSecret(8), nullptr, 16))) {
    CheckGifts(content);
    RememberCards(database, content);
    // Listening comes last, since a request may arrive at once on the thread of `http`. Without it
    // only `Answer` asks the server, and `Port` throws.
    if (!this->options.listens) return;
    http.emplace(
        this->options.address, this->options.port, [this](const HttpQuery& query) { return Attempt(query, {}); },
        HttpLimits{.connectionsPerAddress = this->options.connectionsPerAddress, .longestBody = LongestBody});
}

// Needs the mutex and an open transaction of the caller. The profile is filled only in memory, so
// it is lost unless the caller saves the account.
Account GameServer::NewAccount() {
    Account account = accounts.Create();
    account.profile = content.newProfile.AsTable();
    account.profile["NickName"] = fmt::format("Player{}", account.id);
    account.timestamp = ToClock(options.clock()).Whole();
    return account;
}

Account GameServer::CreateAccount(const Value::Table& changes) {
    std::lock_guard lock(mutex);
    Database::Transaction transaction(database);
    Account account = NewAccount();
    for (const auto& [key, value] : changes) account.profile[key] = value;
    const engine::Form none;
    Call call{content, database, accounts, account, none, options.clock()};
    RecordExperience(call, 0);
    accounts.Save(account);
    transaction.Commit();
    return account;
}

// The mutex is held while the deed runs, so it must not call this server again. An unknown id
// throws too, from `value()`. A refused deed throws before `Save` and `Commit`, and the
// transaction rolls back whatever it wrote.
void GameServer::ActFor(int id, const std::function<void(Call&)>& deed) {
    std::lock_guard lock(mutex);
    Database::Transaction transaction(database);
    Account account = accounts.FindById(id).value();
    const engine::Form none;
    Call call{content, database, accounts, account, none, options.clock()};
    Perform(call, deed);
    if (call.error != 0) throw std::runtime_error(fmt::format("Refused for player {}: error {}", id, call.error));
    accounts.Save(account);
    transaction.Commit();
}

std::optional<Account> GameServer::StoredAccount(int id) {
    std::lock_guard lock(mutex);
    return accounts.FindById(id);
}

std::string GameServer::Url() const { return fmt::format("http://{}:{}", options.address, Port()); }

void GameServer::Misbehave(StagedFault next) {
    std::lock_guard lock(mutex);
    stagedFault = std::move(next);
}

HttpAnswer GameServer::Answer(const HttpQuery& query) {
    HttpAnswer answer = Attempt(query, {});
    while (answer.later) answer = std::exchange(answer.later, {})();
    return answer;
}

// Works by repetition: where a password still has to be worked on, `Route` ends in `Pending`,
// which unwinds the transaction of `Run`, so nothing written in it is kept. The returned `later`
// does the work without the mutex and then runs the whole request anew, with the result in its
// copy of `passwords`. It holds copies because this call has returned by then.
HttpAnswer GameServer::Attempt(const HttpQuery& query, Passwords passwords) {
    std::lock_guard lock(mutex);
    try {
        return Route(query, passwords);
    } catch (const Passwords::Pending&) {
        // Counted only while no work was done, so the repetition isn't taken for a further
        // attempt.
        if (passwords.IsUntouched() &&
            !passwordAttempts.Allows(query.address, engine::Form::Read(query.body), options.clock())) {
            passwords.Refuse();
            HttpAnswer refusal = Route(query, passwords);
            refusal.delay = DELAY_OF_THROTTLED;
            return refusal;
        }
        return {.later = [this, query, passwords]() mutable {
            passwords.Work();
            return Attempt(query, passwords);
        }};
    }
}

HttpAnswer GameServer::Route(const HttpQuery& query, Passwords& passwords) {
    // 20,000 fields have 19,999 separators and pass; one more is refused, before anything is
    // parsed.
    if (std::ranges::count(query.body, '&') >= MOST_FIELDS) return Refuse(413, "Too many fields");
    const bool isConcerned = stagedFault.path.empty() || stagedFault.path == query.path;
    const Kind kind = isConcerned ? stagedFault.kind : Kind::None;
    if (kind == Kind::Silent) return {.isSilent = true};
    if (kind == Kind::BadGateway) return Refuse(502, "Bad gateway");
    if (kind == Kind::Unavailable) {
        Value::Table reply = Refusal(1503);
        reply["message"] = stagedFault.message;
        return {.code = 503, .body = WriteJson(reply)};
    }
    // Pages are tried before any signature is asked for, and the faults below don't touch them.
    if (auto page = AnswerWebPage(query, content, database, accounts, passwords, options.clock()))
        return *std::move(page);
    HttpAnswer answer = query.isPost ? AnswerPost(query, kind, passwords) : AnswerGet(query);
    if (kind != Kind::Late) return answer;
    // Run at once, still under the mutex. Only a bundle's `later` gets here, and it doesn't lock;
    // that of a password, which does, is made in `Attempt`.
    if (answer.later) answer = std::exchange(answer.later, {})();
    answer.delay = stagedFault.seconds;
    return answer;
}

HttpAnswer GameServer::AnswerPost(const HttpQuery& query, Kind fault, Passwords& passwords) {
    // A path that ends with a slash fits all that begin with it: for "/a/", a post to "/a/7"
    // arrives with "7" as its "id".
    const auto endpoint = std::ranges::find_if(endpoints, [&](const Endpoint& one) {
        return one.path.ends_with('/') ? query.path.starts_with(one.path) : query.path == one.path;
    });
    if (endpoint == endpoints.end()) return Refuse(404, "No such path");
    if (!AreSame(query.signature, engine::SignRequest(options.signatureKey, query.body))) {
        if (foreignKeys.Allows(query.address, options.clock())) {
            engine::Log::Warning("A game at {} is refused: its \"authenticationKey\" is not that of this server",
                                 query.address);
        }
        return Refuse(403, "Wrong signature");
    }

    Value::Table reply;
    // These two never reach `Run`, so nothing changes, yet the reply is signed like any other.
    if (fault == Kind::ErrorCode || fault == Kind::Banned) {
        reply = Refusal(fault == Kind::Banned ? static_cast<int>(ServerError::PlayerBanned) : stagedFault.error);
    } else {
        engine::Form form = engine::Form::Read(query.body);
        if (endpoint->path.ends_with('/')) form.Add("id", query.path.substr(endpoint->path.size()));
        reply = Run(*endpoint, query, form, passwords);
    }
    if (fault == Kind::ForcedUpdate && query.path == START) reply["version"].EditTable()["important"] = 1;
    // Set after `Run` has stored the reply, so a repeated one carries the present time and not the
    // first.
    reply["time"] = options.clock(); // running games follow it, also when it is set back

    std::string body = WriteJson(reply);
    // Cut before it is signed, so the signature fits and only the JSON is broken.
    if (fault == Kind::CutJson) body.resize(body.size() / 2);
    const std::string_view key = fault == Kind::WrongSignature ? "another key" : std::string_view(options.signatureKey);
    std::string signature = engine::SignReply(key, query.signature, body);
    return {.body = std::move(body), .headers = {{engine::SIGNATURE_HEADER, std::move(signature)}}};
}

// Two layers undo things. Returning before `Commit` rolls back the transaction, a new account
// included; the savepoint undoes just the call, so its refusal can still be remembered and
// committed.
Value::Table GameServer::Run(const Endpoint& endpoint, const HttpQuery& query, const engine::Form& form,
                             Passwords& passwords) try {
    Database::Transaction transaction(database);
    const auto field = [&](const char* name) { return form.Find(name) ? *form.Find(name) : ""; };
    const bool isStart = endpoint.path == START;
    auto account = isStart ? accounts.FindByDevice(field("device")) : accounts.FindByToken(field("token"));
    // After a backup was put back, the device's id may be of an account that was made since.
    if (!account && isStart) account = accounts.FindByDevice(field("previousDevice"));
    if (account && account->isBanned) return Refusal(ServerError::PlayerBanned);
    if (isStart && form.Find("known") && !accounts.IsShutOut(field("device"))) {
        if (auto proofs = ProveKnownDevices(database, accounts, query, *form.Find("known"), account))
            return *std::move(proofs);
    }
    if (!account && isStart) {
        if (!newcomers.Allows(query.address, options.clock())) return Refusal(ServerError::InternalServerError);
        account = NewAccount();
    }
    if (!account) return Refusal(ServerError::UnknownToken);
    if (isStart && starts.Allows(query.address, options.clock()))
        engine::Log::Info("Player {} starts the game", account->id);
    accounts.NoteRequest(account->id, options.clock());

    // A start begins a new count.
    if (isStart) NumberedRequest::ForgetAll(database, *account);
    const NumberedRequest request(database, *account, endpoint.path, form, !isStart && !endpoint.onlyReads);
    // Leaves before the handler, so a purchase sent again isn't paid twice.
    if (auto earlier = request.Answered(Refusal(ServerError::InvalidParameters))) return *earlier;

    database.Run("SAVEPOINT call");
    Call call{content,    database, accounts, *account, form, options.clock(), options.allowsTestPurchases,
              &passwords, &luck};
    call.isRepetition = request.RepeatsAMissedOne();
    call.missedChanges = request.MissedChanges();
    call.mayLeaveMore = [&] { return leavings.Allows(query.address, call.now); };
    const bool isWhole =
        std::ranges::all_of(endpoint.fields, [&](std::string_view name) { return form.Find(name) != nullptr; });
    if (isWhole) {
        // The last battle is closed inside `Perform`, so its experience is counted along with that
        // of the handler.
        Perform(call, [&](Call&) {
            if (request.HasMissedLastBattle()) CloseLastBattle(call); // its fuel is there for another one
            endpoint.handle(call);
        });
    } else {
        call.Fail(ServerError::InvalidParameters);
    }
    if (call.error == 0) {
        call.MakeUpForMissed();
        call.NumberChanges();
        accounts.Save(*account);
        call.reply["status"] = 1;
    } else {
        // Nothing is committed, so an account made above is gone again, and the next start begins
        // afresh.
        if (isStart) return Refusal(call.error);
        // This leaves the savepoint open; the commit ends it. The account in memory keeps its
        // changes, but isn't saved.
        database.Run("ROLLBACK TO call");
        call.reply = Refusal(call.error);
    }
    // Comes before the options are added, so these aren't stored with the reply.
    request.Remember(call.reply);
    transaction.Commit();
    // The game plays with those of an earlier start of the server.
    if (call.error == static_cast<int>(ServerError::PriceChanged)) call.reply["options"] = content.OptionsAt(call.now);
    return std::move(call.reply);
} catch (const Database::Failure& failure) {
    // By now the locals of the function are gone, and the transaction has rolled back.
    engine::Log::Error("{}: {}", endpoint.path, failure.what());
    return Refusal(ServerError::InternalServerError);
}

HttpAnswer GameServer::AnswerGet(const HttpQuery& query) {
    const std::string& path = query.path;
    if (path.starts_with("/public/pictures/")) { // of messages and web pages
        const auto picture = content.folder.Read("pictures/" + After(path, 2));
        if (picture) return {.type = "image/png", .body = *picture};
    }
    if (const auto address = AvatarAddress(content, path)) return {.type = PLAIN_PAGE, .body = *address};
    if (const auto picture = Screenshot(database, path)) return {.type = "image/jpeg", .body = *picture};
    if (path == "/realtime/region") return {.body = WriteJson(Value::Table{{"region", options.realtimeRegion}})};
    if (path.starts_with("/translations/")) {
        // The part in the middle is a stamp against old copies.
        return FileAnswer(path, content.Translations(After(path, 2)));
    }
    // `path` is copied into the function, as `query` may be gone when it runs. It may run without
    // the mutex, so it uses only `bundles`.
    if (path.starts_with("/assets/")) {
        // Game and version in the path are not looked at: a local server has the bundles of one build.
        return {.later = [this, path] { return FileAnswer(path, bundles.Read(After(path, 3))); }};
    }
    return FileAnswer(path, std::nullopt);
}

} // namespace server
