/*
 * Answers questions about the page's user through VK's API, with the identity and keys taken from
 * the query of the page's address. Init must read that address first: the user's id and the access
 * token come from urlVars and are empty until then. Queries go from Ask through Await to VKApiCall
 * and the page, and the routine that asked waits on the returned task for the parsed answer. The
 * user's record lands in the shared MyData, the ids of players in friendsAppUsers.
 */
#include "game/social/web/VKManager.h"

#include <sstream>

#include "engine/content/Scenes.h"
#include "engine/text/Utf8.h"
#include "engine/value/Json.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameFacts.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/social/AwaitedAnswer.h"
#include "game/social/InvitationReward.h"
#include "game/social/WebTools.h"

namespace game {

using namespace engine;

const std::string& VKData::FormatName() {
    if (!formatName) {
        const std::string name = FirstName + " " + LastName;
        // A name of 20 characters stays whole; one of 21 is cut to 17 plus three dots, which makes
        // 20 again.
        formatName = Length(name) > 20 ? std::string(Cut(name, 17)) + "..." : name;
    }
    return *formatName;
}

void VKManager::OnCreated() {
    ClaimInstance();
    WebSocialService::OnCreated();
    Scenes::Current().activeChanged.Add(On<&VKManager::OnSceneChanged>(this));
}

Routine VKManager::Init() {
    GetUrlVars();
    // The steps run one after the other, and LoginSucceed comes after both, so that its listeners
    // find MyData and the list of friends already written.
    RoutineHandle step = Start(GetUserInfo(UserId(), [](const VKData& data) { *MyData = data; }));
    co_yield Until(step);
    step = Start(GetFriendsList());
    co_yield Until(step);
    LoginSucceed.Raise(*this);
}

void VKManager::GetUrlVars() {
    const std::string address = WebTools::GetUrlVars();
    protocol = address.starts_with("https") ? "https" : "http";
    const std::size_t mark = address.find('?');
    if (mark == address.npos) return;
    // Takes what lies between the first '?' and a second one, if any: "a?x=1&y=2?z" gives
    // "x=1&y=2". Without a second one the count comes from npos and is larger than the rest, so
    // substr stops at the end.
    std::istringstream query(address.substr(mark + 1, address.find('?', mark + 1) - mark - 1));
    for (std::string piece; std::getline(query, piece, '&');) {
        const std::size_t sign = piece.find('=');
        if (sign == piece.npos) continue;
        // The value ends at a second '=': "a=b=c" stores "b" under "a". A name that comes twice
        // keeps its last value.
        urlVars[piece.substr(0, sign)] = piece.substr(sign + 1, piece.find('=', sign + 1) - sign - 1);
    }
}

void VKManager::OnSceneChanged() {
    if (GameFacts::IsHangarScene()) Start(GetFriendsList());
}

std::string VKManager::AvatarUrl() const {
    const std::string& photo = MyData->Photo;
    return photo.starts_with("http://") ? "https" + photo.substr(4) : photo;
}

VKManager::AuthParams VKManager::GetAuthParams() const {
    return {{"vkontakte", UserId()}, {"api_id", ApiId()}, {"signature", AuthKey()}};
}

void VKManager::VKApiCall(const std::string& functionName, const Value& parameters, PageCallback callback) {
    CallPage(functionName, parameters.AsTable(), std::move(callback));
}

// Both arguments are taken by value because the routine runs on after Ask has returned, when
// references to its locals would dangle.
Task<Value> VKManager::Await(std::string method, Value parameters) {
    const AwaitedAnswer<Value> answer;
    VKApiCall(method, parameters, answer.Receiver(this));
    while (!answer) co_yield NextFrame;
    co_return Parsed(*answer);
}

VKManager::Reply VKManager::Ask(const char* method, std::initializer_list<std::pair<const char*, Value>> parameters) {
    Value::Table table;
    for (const auto& [name, value] : parameters) table[name] = value;
    return StartTask(Await(method, std::move(table)));
}

Routine VKManager::GetUserInfo(std::string /*viewerId*/, Callback<const VKData&> done) {
    const Reply reply = Ask("users.get", {{"user_ids", UserId()}, {"fields", "first_name, photo, last_name"}});
    co_yield Until(reply);
    const Value& user = reply.Result()["response"][0];
    // Filled by position, in the order of VKData's fields. formatName stays empty, so assigning
    // this record to MyData also drops a name formatted earlier.
    done({Text(user["uid"]), Text(user["first_name"]), Text(user["last_name"]), Text(user["photo"])});
}

Routine VKManager::GetFriendsList() {
    const Reply reply = Ask("friends.getAppUsers");
    co_yield Until(reply);
    // Cleared only now that the answer is in, so the old list stays usable during the wait.
    friendsAppUsers.clear();
    for (const Value& id : reply.Result()["response"].AsList()) friendsAppUsers.push_back(Text(id));
    // Added even when no friend plays.
    friendsAppUsers.push_back(UserId());
}

Routine VKManager::GetFriendsAppUsersCount(Callback<int> done) {
    const Reply reply = Ask("friends.getAppUsers");
    co_yield Until(reply);
    // Friends alone, without the user's own id that GetFriendsList adds.
    done(static_cast<int>(reply.Result()["response"].AsList().size()));
}

Routine VKManager::CheckPermissions(int mask, Callback<bool> done) {
    const Reply reply = Ask("account.getAppPermissions");
    co_yield Until(reply);
    // Each bit of the mask must be granted: for mask 6 an answer of 4 gives false, and 7 gives
    // true.
    done((JsonPrefs(reply.Result()).ValueInt("response") & mask) == mask);
}

Routine VKManager::CheckGroupMembership(Callback<bool> done) {
    const Reply reply = Ask("groups.isMember", {{"user_id", UserId()}, {"group_id", GameGroupId("vk")}});
    co_yield Until(reply);
    done(JsonPrefs(reply.Result()).ValueBool("response"));
}

VKManager::Reply VKManager::GetUploadUrl() {
    return Ask("photos.getWallUploadServer", {{"access_token", AccessToken()}});
}

VKManager::Reply VKManager::CommitUpload(const Value& uploadResponse) {
    return Ask("photos.saveWallPhoto", {{"server", uploadResponse["server"]},
                                        {"photo", uploadResponse["photo"]},
                                        {"hash", uploadResponse["hash"]},
                                        {"access_token", AccessToken()}});
}

// Three steps: VK names an upload address, the game's server passes the picture on to it, and the
// values from that reply go back to VK to be saved. A step that yields nothing leaves its variable
// empty, which skips the steps after it and ends in `fail`.
Routine VKManager::UploadImage(Picture picture, TextCallback success, TextCallback fail) {
    const Reply server = GetUploadUrl();
    co_yield Until(server);
    const std::string uploadUrl = Text(server.Result()["response"]["upload_url"]);

    Value uploadResponse;
    if (!uploadUrl.empty()) {
        WebTools::LogToConsole("Upload, uploadUrl: " + uploadUrl);
        const auto upload = StartTask(UploadToServer("/upload/vk/wall", picture, uploadUrl));
        co_yield Until(upload);
        if (upload.Result().success) {
            WebTools::LogToConsole("Upload, response: " + upload.Result().reply);
            uploadResponse = Parsed(upload.Result().reply);
        }
    }
    Value photo;
    if (!Text(uploadResponse["photo"]).empty()) {
        const Reply saved = CommitUpload(uploadResponse);
        co_yield Until(saved);
        photo = saved.Result();
    }
    if (photo.IsNone()) {
        fail(UPLOAD_FAILED);
    } else {
        success(WriteJson(photo));
    }
}

void VKManager::FriendInviteCallback() {
    InvitationReward::Claim(GAEvent::Action::GotViaVKWebGLInvitation, [](bool success) {
        // The claim may be answered when no pager exists, hence the check before going back.
        if (success && GUIPager::HasInstance()) GUIPager::Back();
    });
}

} // namespace game
