/*
 * Drives My.Mail from inside its web page. Requests go out as page functions, and answers come
 * back as JSON, either to entry points that the page calls by name or to callbacks. Posting a
 * picture runs through `Post`, `UploadImage`, `PutIntoAlbum`, `FindInAlbum` and `PostToStream`,
 * each later step started by the success of the one before. Listeners for page events stay
 * registered until the code here releases them.
 */
#include "game/social/web/Moimir.h"

#include <map>

#include "engine/device/Screen.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/Deployment.h"
#include "game/social/InvitationReward.h"
#include "game/social/WebTools.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* ALBUM = "_myphoto";

/// The page's dialogues can't be seen over a full screen.
void ReturnToPage() {
    // `Post` switches the indicator on, and its success and failure paths both come here to switch
    // it off.
    BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
    if (Screen::IsFullScreen()) Screen::SetResolution(960, 600, false);
}

} // namespace

void Moimir::OnCreated() {
    WebSocialService::OnCreated();
    // Pairs a page event with the name of the method here that takes it; all three are registered
    // before the login starts.
    InstallEventListener("app.incomingPayment", "PaymentCallback");
    InstallEventListener("app.friendsInvitation", "FriendInvitationCallback");
    InstallEventListener("app.paymentDialogStatus", "PaymentDialogStatus");
    Start(LogIn(NextFrame));
}

void Moimir::NotSupported(const char* operation) { Log::Warning("My.Mail does not support {}", operation); }

void Moimir::InstallEventListener(const char* event, const char* entryPoint) {
    WebPage::Call("InstallEventListener", {{"event", event}, {"entryPoint", entryPoint}});
}

// For a single answer: unlike with the permanent listener below, the receiver here releases
// nothing.
void Moimir::CallByCallbackAndParams(const std::string& function, PageCallback callback, Value::List parameters) {
    CallPage(function, {{"parameters", std::move(parameters)}}, std::move(callback));
}

void Moimir::CallMailruByObjectMailruListenerAndCallback(const std::string& function, Value::Table parameters,
                                                         const char* event, PageCallback callback) {
    // An event can come several times, so the callback is permanent and the receiver must release
    // it when it has heard enough.
    CallPage(function, {{"parameters", std::move(parameters)}, {"event", event}}, std::move(callback),
             CallbackType::PERMANENT);
}

Moimir::AuthParams Moimir::GetAuthParams() const {
    // The map sorts by name, so the text doesn't depend on the order in `appParams`. `sig` is
    // taken out because it is sent apart, as the signature. With `vid` 5, `app_id` 7 and a `sig`
    // the text is "app_id=7vid=5", without a separator between the pairs.
    std::map<std::string, std::string> sorted;
    for (const auto& [name, value] : appParams.AsTable()) sorted[name] = Text(value);
    sorted.erase("sig");
    std::string signedText;
    for (const auto& [name, value] : sorted) signedText += fmt::format("{}={}", name, value);
    return {{"mailru", UserId()}, {"signature", AuthSig()}, {"params", signedText}};
}

void Moimir::GetAppParametersCallback(const std::string& text) {
    WebTools::LogToConsole("GetAppParametersCallback result");
    TakeAppParameters(text);
}

void Moimir::GetProfileInfoCallback(const std::string& text) {
    WebTools::LogToConsole("GetProfileInfoCallback result\n" + text);
    const Value answer = Parsed(text);
    // An answer that isn't an object leaves the old profile and the flag as they were.
    if (!answer.IsTable()) return;
    Value::Table profile = answer.AsTable();
    if (!profile.contains("first_name")) profile["first_name"] = ProfileInfo::PlayerName();
    if (!profile.contains("pic_50")) profile["pic_50"] = "";
    profileInfo = std::move(profile);
    profileLoaded = true;
}

void Moimir::FriendInvitationCallback(const std::string& text) {
    WebTools::LogToConsole("FriendInvitationCallback " + text);
    // Only the presence of `data` counts; its content isn't looked at.
    if (!Parsed(text).AsTable().contains("data")) return;
    InvitationReward::Claim(GAEvent::Action::GotViaMoimirInvitation, InvitationReward::LogToPage);
}

void Moimir::Post(const std::string& text, const Picture& picture) {
    BrimvaleSplashScreen::SetActiveWaitingIndicator(true);
    Start(UploadImage(picture, With(this, [this, text](const std::string& address) { PostToStream(text, address); }),
                      [](const std::string& error) {
                          ReturnToPage();
                          WebTools::LogToConsole(error);
                      }));
}

// The picture and the callbacks are taken by value, because the routine goes on after its caller's
// arguments are gone.
Routine Moimir::UploadImage(Picture picture, TextCallback success, TextCallback fail) {
    const auto upload = StartTask(UploadToServer("/upload/screenshot", picture, ""));
    co_yield Until(upload);
    const std::string address = Text(Parsed(upload.Result().reply)["url"]);
    if (!upload.Result().success) {
        fail("/upload/screenshot failed? result - " + upload.Result().reply);
    } else if (address.empty()) {
        fail("Empty img_url");
    } else {
        PutIntoAlbum(address, success, fail);
    }
}

void Moimir::PutIntoAlbum(const std::string& address, const TextCallback& success, const TextCallback& fail) {
    const auto onEvent = [this, success, fail](const Value& answer, CallbackPool::Callback& listener) {
        const Value event = Parsed(answer);
        const std::string status = Text(event["status"]);
        // Any other status is passed over, and the listener stays for the next event.
        if (status != "uploadSuccess" && status != "closed") return;
        // Released before going on, so that a "closed" after "uploadSuccess" can't report a
        // failure as well.
        callbackPool->releasePermanentCallback(listener);
        if (status == "closed") return fail("Confirmation dialog closed by user");
        FindInAlbum(event["pid"], success, fail);
    };
    CallMailruByObjectMailruListenerAndCallback("mailru.common.photos.upload", {{"url", address}, {"aid", ALBUM}},
                                                "mailru.common.events.upload", With(this, onEvent));
}

void Moimir::FindInAlbum(const Value& photoId, const TextCallback& success, const TextCallback& fail) {
    const auto onPhotos = [success, fail](const Value& answer, CallbackPool::Callback&) {
        const std::string address = Text(Parsed(answer)[0]["src"]);
        if (address.empty()) return fail("img_url on mailru server is empty");
        success(address);
    };
    CallByCallbackAndParams("mailru.common.photos.get", With(this, onPhotos), {ALBUM, photoId});
}

void Moimir::PostToStream(const std::string& text, const std::string& pictureAddress) {
    ReturnToPage();
    const std::string gamePage = Deployment::ServiceSetting("mailruAppsAddress") + AppParameter("app_id");
    const auto onEvent = [this](const Value& event, CallbackPool::Callback& listener) {
        // "opened" only tells that the dialogue is there; any other status ends the wait and
        // releases the listener.
        if (Text(Parsed(event)["status"]) != "opened") callbackPool->releasePermanentCallback(listener);
    };
    CallMailruByObjectMailruListenerAndCallback(
        "mailru.common.stream.post",
        {{"title", Device::Facts().productName}, {"text", text + " " + gamePage}, {"img_url", pictureAddress}},
        "mailru.common.events.streamPublish", With(this, onEvent));
}

} // namespace game
