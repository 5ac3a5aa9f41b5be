/*
 * Makes the account and service calls to the game's server. Each call builds its request from a
 * path and a few named fields through `MakeRequest`, which also gives it the time limit of awaited
 * requests. What the player asked for then goes through `StartForPlayer`, which may show a message
 * on failure; ratings and log lines go through `StartAsyncRequest`, which shows none. Token,
 * request number and signature are added later, when the request is sent.
 */
#include "game/net/server/HttpManager.h"
#include "engine/core/TypeName.h"
#include "engine/device/Device.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"

namespace game::Http {

using namespace engine;

namespace {

using Fields = std::vector<std::pair<const char*, std::string>>;

// Adds the call's own fields only. The request is not started yet, so a caller can still add more,
// as `ChangeNickName` does with the price.
std::shared_ptr<Request> MakeRequest(const std::string& path, const Fields& fields) {
    auto request = Manager::CreateAwaitedRequest(path);
    for (const auto& [name, value] : fields) request->Form.Add(name, value);
    return request;
}

} // namespace

// A refusal by the server and a failed connection both arrive as false; `IsRefusal` on the reply
// tells them apart. `result` is called without a test, so give one that can be called.
void Manager::Send(const std::string& path, const Fields& fields, const OutcomeCallback& result) {
    StartForPlayer(MakeRequest(path, fields),
                   With(&Instance(), [result](const Response& reply) { result(true, reply); }),
                   With(&Instance(), [result](const Response& reply) { result(false, reply); }));
}

void Manager::Register(const std::string& email, const OutcomeCallback& result) {
    Send("/player/registration/register", {{"email", email}}, result);
}
void Manager::Login(const std::string& email, const std::string& password, const OutcomeCallback& result) {
    // The session stays with the present account until this game has ended: the reply may get lost.
    Send("/player/login", {{"email", email}, {"password", password}, {"keepsSession", "1"}}, result);
}
void Manager::RejectNickName(const OutcomeCallback& result) { Send("/player/rejectNickName", {}, result); }
void Manager::FuelForInvite(const OutcomeCallback& result) { Send("/shop/fuelForInvite", {}, result); }

void Manager::RateThisGame(Request::WWWResultCallback success, Request::WWWResultCallback fail) {
    StartAsyncRequest(MakeRequest("/player/rateGame", {}), std::move(success), std::move(fail));
}
void Manager::RateThisGameCancel(Request::WWWResultCallback success, Request::WWWResultCallback fail) {
    StartAsyncRequest(MakeRequest("/player/rateGameCancel", {}), std::move(success), std::move(fail));
}
void Manager::ChangeNickName(const std::string& newNickName, Request::WWWResultCallback success,
                             Request::WWWResultCallback fail) {
    const auto request = MakeRequest("/player/changeNickName", {{"nick", newNickName}});
    // The price goes along only when a nickname was entered before and a price is there; otherwise
    // the form has no "price" field. The second star is reached only after that test.
    if (*ProfileInfo::nickEntered && *GameData::changeNickPrice) request->AddShownPrice(**GameData::changeNickPrice);
    StartForPlayer(request, std::move(success), std::move(fail));
}

void Manager::ReportStats(const std::string& location, const std::string& action,
                          const std::vector<std::pair<std::string, std::string>>& query) {
    // The time of the report, not of its sending or arrival.
    const auto now = GameData::CurrentTimeStamp().Whole();
    const auto request =
        MakeRequest("/player/log", {{"location", location}, {"action", action}, {"timestamp", std::to_string(now)}});
    // These join the three fixed fields in one form, so choose names other than "location",
    // "action" and "timestamp".
    for (const auto& [name, value] : query) request->Form.Add(name, value);
    // Without callbacks the outcome shows up only in the log, written by `Request::Call`.
    StartAsyncRequest(request);
}

void Manager::ReportException(const std::string& action, const std::exception& exception) {
    // `typeid` on a reference to a polymorphic class names the class actually thrown, such as
    // `std::out_of_range`, not `std::exception`.
    ReportStats("Exception", action, {{"Message", exception.what()}, {"Source", ReadableTypeName(typeid(exception))}});
}

void Manager::OpenURL(const std::string& path) {
    // Logs the address without the token, which must not get into the log.
    dbg("Opening URL: " + CurrentServer() + path);
    // The token is appended as the first query parameter, so `path` must not bring a "?" of its
    // own.
    Device::OpenUrl(CurrentServer() + path + "?token=" + *sessionToken);
}

} // namespace game::Http
