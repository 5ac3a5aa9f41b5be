/*
 * Carries one request from its form to its callback. `Call` lets `CreateWWW` add the common
 * fields, sign the body and post it, waits for the transfer, notes the outcome and calls one of
 * the two callbacks. Requests are tied together by the running number and by the shared list of
 * missed ones, which later requests repeat until a good reply clears them. An object is meant for
 * one sending: the fields are added to its form at that time, and the response is kept once built.
 */
#include "game/net/server/HttpRequest.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/http/Signature.h"
#include "engine/http/Web.h"
#include "engine/ports/GameServices.h"
#include "engine/text/Redact.h"
#include "engine/value/Json.h"
#include "game/data/Price.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/Deployment.h"
#include "game/net/server/HttpManager.h"
#include "game/social/SocialSettings.h"

namespace game::Http {

using namespace engine;

namespace {

/// The numbers of the requests that the server may have carried out unheard. Each request names them, and a good reply
/// brings what they have changed.
PerApp<std::vector<int>> missedRequests;
constexpr std::size_t MOST_MISSED_REQUESTS = 256;

// "google" also stands for each build that is neither of the two others.
const char* Market() {
    if (GameData::IsGame(Game::AmazonBuild)) return "amazon";
    return GameData::IsGame(Game::XiaomiBuild) ? "xiaomi" : "google";
}

// Redacts before the body is split into fields, so the lines for the log are made from the
// redacted text alone.
std::string PairsInLines(const std::string& body) {
    const Form shown = Form::Read(Redact(body));
    std::string lines;
    for (const auto& [name, value] : shown.Fields()) lines += fmt::format("\n{}={}", name, value);
    return lines;
}

// Takes the transfer by value, since the coroutine goes on after the caller's expression has
// ended. Real seconds keep a paused game from delaying the abort.
Task<> AbortAfter(double seconds, Transfer transfer) {
    co_yield RealSeconds(seconds);
    transfer.Abort();
}

} // namespace

// To be called before the request is started, for the body is built and signed in `CreateWWW`.
void Request::AddShownPrice(const Price& price) { Form.Add("price", WriteJson(price.ToDictionary())); }

void Request::AddCommonFields() {
    // Gathered in a map first, so that a later value replaces an earlier one of the same name. The
    // social service may thus replace the fields above it, but not platform, market, token, number
    // or missed list, which are set after it.
    OrderedMap<std::string, std::string> fields{{"application", GameData::GetBundleId()},
                                                {"version", GameData::GetBundleVersion()},
                                                {"device", ProfileInfo::AppGuid()}};
    if (GameServices::IsSignedIn() && !GameData::IsGame(Game::AmazonBuild))
        fields["googlePlus"] = GameServices::UserId();
    if (const auto service = SocialSettings::GetSocialService()) {
        for (const auto& [name, value] : service->GetAuthParams()) fields[name] = value;
    }
    fields["platform"] = "android";
    fields["market"] = Market();
    if (!Manager::sessionToken->empty()) fields["token"] = *Manager::sessionToken;
    // Numbered when sent, not when made, so the numbers follow the order of sending; the first
    // after a start at 0 is 1.
    number = ++*Manager::requestNum;
    fields["requestNum"] = std::to_string(number);
    // A copy, because the shared list can grow while this request is under way. If 4 and 7 were
    // told as "[4,7]" and 9 is missed meanwhile, a good reply strikes out 4 and 7 and leaves 9.
    toldAsMissed = *missedRequests;
    if (!toldAsMissed.empty()) fields["missed"] = fmt::format("[{}]", fmt::join(toldAsMissed, ","));
    for (const auto& [name, value] : fields) Form.Add(name, value);
}

// A refusal changes nothing: the server has answered, so this request is not missed, but the ones
// it told of stay listed.
void Request::NoteOutcome(const Response& reply) const {
    if (!reply.HaveErrors()) {
        std::erase_if(*missedRequests, [&](int one) { return std::ranges::count(toldAsMissed, one) > 0; });
    } else if (!reply.IsRefusal()) {
        CountAsMissed();
    }
}

// With 256 entries, the one at index 128 makes room for the new one. The oldest 128 therefore stay
// until a good reply, and the list never grows past 256.
void Request::CountAsMissed() const {
    std::vector<int>& missed = *missedRequests;
    // Those around a long time without the server are the ones that it may know.
    if (missed.size() == MOST_MISSED_REQUESTS) missed.erase(missed.begin() + MOST_MISSED_REQUESTS / 2);
    missed.push_back(number);
}

const Transfer& Request::CreateWWW() {
    AddCommonFields();
    const std::string& key = Deployment::Current().authenticationKey;
    if (key.empty()) Manager::dbgWarn("GameData.instance.AuthenticationKey == null");
    const std::string body = Form.Body();
    // Covers the body as it is now, so no field may be added between here and the post.
    signature = SignRequest(key, body);
    if (*Manager::useDebugOutput) Log::Info("Request {}:{}", url, PairsInLines(body));
    sentAt = Time::RealNow();
    transfer = Web::Post(url, Form, {{SIGNATURE_HEADER, signature}});
    return transfer;
}

// Built at the first call and then kept, so call it only after the transfer has ended.
const Response& Request::GetResponse() {
    if (!response) response.emplace(url, transfer, signature, sentAt);
    return *response;
}

Task<> Request::Call(WWWResultCallback success, WWWResultCallback fail) {
    CreateWWW();
    // Needs the transfer that `CreateWWW` has just made. Without a positive limit there is no
    // abort from here.
    if (longestWait > 0) StartTask(AbortAfter(longestWait, transfer));
    co_yield Until(transfer);
    Manager::dbg(fmt::format("WWW wait done for {}, completed for {} seconds", url, Time::RealNow() - sentAt));
    const Response& reply = GetResponse();
    // Before the callback, so that a request started from there already names this one if it was
    // missed.
    NoteOutcome(reply);
    const WWWResultCallback& answer = reply.HaveErrors() ? fail : success;
    if (answer) {
        answer(reply);
        co_return;
    }
    // Reached only without a fitting callback. The error is logged in any case, the line after it
    // only with debug output on.
    if (reply.HaveErrors()) Log::Error("Request for {} failed! Error: {}", url, reply.error());
    Manager::dbgWarn("No callback called for " + url);
}

} // namespace game::Http
