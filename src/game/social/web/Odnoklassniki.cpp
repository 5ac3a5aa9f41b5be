/*
 * Talks to Odnoklassniki through the web page around the game. Queries are written as JSON and
 * sent with `CallByCallbackAndParams`; answers reach either the callback given with the query or
 * the entry points that the page calls by name. The routines here wait for an answer by polling,
 * without blocking the game. A picture goes up in two rounds, the first for an upload address and
 * the second for the photo's token.
 */
#include "game/social/web/Odnoklassniki.h"

#include <fmt/format.h>

#include "engine/value/Json.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/social/AwaitedAnswer.h"
#include "game/social/InvitationReward.h"
#include "game/social/WebTools.h"
#include "game/social/networks/OkMobile.h"

namespace game::SocialNetworks {

using namespace engine;

namespace {

/// The page puts quotation marks around the objects inside an answer.
std::string UnquoteObjects(std::string_view text) {
    // `{"data":"{"a":1}"}` becomes `{"data":{"a":1}}`: a quotation mark is dropped when a brace
    // opens right after it or closes right before it. The marks inside aren't escaped, so this has
    // to come before parsing.
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // For the first character `i - 1` would wrap round and `substr` would throw, hence the
        // check of `i`.
        const bool isAroundObject =
            text.substr(i).starts_with("\"{") || (i > 0 && text.substr(i - 1).starts_with("}\""));
        if (!isAroundObject) plain += text[i];
    }
    return plain;
}

std::string MembershipQuery(const std::string& user, const std::string& group) {
    return Odnoklassniki::StringDictionaryToJSON(
        {{"method", "group.getUserGroupsByIds"}, {"uids", user}, {"group_id", group}});
}

} // namespace

std::string OdnoklassnikiWebGLPlayerAPI::StringDictionaryToJSON(const OrderedMap<std::string, std::string>& pairs) {
    Value::Table table;
    // Values stay texts: an id of 5 is written as "5".
    for (const auto& [key, value] : pairs) table[key] = value;
    return WriteJson(table);
}

void OdnoklassnikiWebGLPlayerAPI::APIMethodCallback(const std::string& text) {
    WebTools::LogToConsole("API callback: " + text);
}

void OdnoklassnikiWebGLPlayerAPI::JSMethodCallback(const std::string& text) {
    WebTools::LogToConsole("JS callback: " + text);
}

void OdnoklassnikiWebGLPlayerAPI::PublishCallback(const std::string& text) {
    WebTools::LogToConsole("Publish callback: " + text);
}

void Odnoklassniki::OnCreated() {
    WebSocialService::OnCreated();
    Start(LogIn(Seconds(1)));
}

void Odnoklassniki::GetAppParametersCallback(const std::string& text) {
    WebTools::LogToConsole("GetAppParametersCallback response");
    TakeAppParameters(text);
}

void Odnoklassniki::GetProfileInfoCallback(const std::string& text) {
    WebTools::LogToConsole("GetProfileInfoCallback response: " + text);
    if (const Value answer = Parsed(text); answer.AsTable().contains("data")) profileInfo = answer["data"];
    // Set even when there was no `data`, so a set flag doesn't prove that `profileInfo` was
    // filled.
    profileLoaded = true;
}

void Odnoklassniki::FriendInviteCallback(const std::string& text) {
    WebTools::LogToConsole("FriendInviteCallback parameters: " + text);
    const std::string result = Text(Parsed(text)["result"]);
    // An empty result is treated like a cancelled invitation, and no reward is claimed.
    if (result.empty() || result == "cancel") return WebTools::LogToConsole("Error while friends invite");
    InvitationReward::Claim(GAEvent::Action::GotViaOdnoklassnikiInvitation, InvitationReward::LogToPage);
}

void Odnoklassniki::APIMethodCallback(const std::string& text) {
    WebTools::LogToConsole("OKAPIExample APICALLBACK: " + text);
}

void Odnoklassniki::JSMethodCallback(const std::string& text) {
    WebTools::LogToConsole("JSMethodCallback parameters: " + text);
    const Value answer = Parsed(text);
    if (Text(answer["method"]) != "showPayment") return;
    WebTools::LogToConsole("Payment response received");
    if (Text(answer["result"]) == "ok") ProfileInfo::SaveToServer();
}

void Odnoklassniki::CallByCallbackAndParams(const std::string& parameters, PageCallback callback) {
    WebTools::LogToConsole(fmt::format("CallByCallbackAndParams({}, callback);", parameters));
    CallPage("CallByCallbackAndParams", {{"parameters", parameters}}, std::move(callback));
}

void Odnoklassniki::GetUserInfo(const std::vector<std::string>& uids, const std::vector<std::string>& fields,
                                const Callback<const Value::List&, bool>& done) {
    // Lists travel as one text: the ids 1 and 2 become "1,2".
    const std::string query = StringDictionaryToJSON({{"method", "users.getInfo"},
                                                      {"uids", fmt::format("{}", fmt::join(uids, ","))},
                                                      {"fields", fmt::format("{}", fmt::join(fields, ","))}});
    CallByCallbackAndParams(
        query, With(this, [done](const Value& text, CallbackPool::Callback&) {
            const Value answer = Parsed(text);
            WebTools::LogToConsole("GetUserInfo CallByCallbackAndParams action: " + WriteJson(answer));
            if (Text(answer["status"]) != "ok") {
                return WebTools::LogToConsole("GetUserInfo error: " + Text(answer["error"]));
            }
            for (const Value& user : answer["data"].AsList()) WebTools::LogToConsole(WriteJson(user));
            done(answer["data"].AsList(), true);
        }));
}

Routine Odnoklassniki::CheckGroupMembership(Callback<bool> done) {
    const AwaitedAnswer<Value> answer;
    // The receiver fills `answer`, which the loop below looks at once a frame; `done` has to wait
    // until then.
    CallByCallbackAndParams(MembershipQuery(UserId(), GameGroupId("ok")), answer.Receiver(this));
    while (!answer) co_yield NextFrame;
    // The test is the mobile service's own, so both judge membership alike.
    done(OkMobile::IsMember(Parsed(*answer)["data"]));
}

void Odnoklassniki::UpdateSocialActivity() {
    // Saves the query once the joining was reported; until then each call asks again.
    if (WasJoiningReported()) return;
    Start(CheckGroupMembership([](bool isMember) {
        if (isMember) ReportJoining();
    }));
}

Routine Odnoklassniki::UploadImage(Picture picture, TextCallback success, TextCallback fail) {
    BrimvaleSplashScreen::SetActiveWaitingIndicator(true);
    const AwaitedAnswer<Value> answer;
    CallByCallbackAndParams(R"({"method":"photosV2.getUploadUrl","aid":"other"})", answer.Receiver(this));
    while (!answer) co_yield Seconds(0.1);
    // The address lies in a quoted object, so the marks are taken off before parsing.
    const std::string uploadUrl = Text(Parsed(UnquoteObjects(answer->AsText()))["data"]["upload_url"]);

    std::string token;
    // Without an address nothing is sent; the token stays empty, and the check at the end reports
    // the failure.
    if (!uploadUrl.empty()) {
        const auto upload = StartTask(UploadToServer("/upload/ok/wall", picture, uploadUrl));
        co_yield Until(upload);
        // A failed upload counts as an empty reply, so the loop finds no photo and the token stays
        // empty.
        const Value reply = upload.Result().success ? Parsed(upload.Result().reply) : Value();
        // Photos are keyed by id: `{"photos":{"7":{"token":"t"}}}` gives "t". Of several photos
        // the last one's token would be kept.
        for (const auto& [id, photo] : reply["photos"].AsTable()) token = Text(photo["token"]);
    }
    // Switched off before either callback runs, so neither has to do it.
    BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
    if (token.empty()) {
        fail(UPLOAD_FAILED);
    } else {
        success(token);
    }
}

} // namespace game::SocialNetworks
