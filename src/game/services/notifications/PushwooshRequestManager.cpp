#include "game/services/notifications/PushwooshRequestManager.h"

#include "engine/http/Web.h"
#include "engine/storage/Prefs.h"
#include "engine/value/Json.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/HttpManager.h"

namespace game {

using namespace engine;

namespace {

Value TextOrNull(const std::string& option) { return option.empty() ? Value() : Value(option); }

std::string PushBody(Value::Table request) { return WriteJson(Value::Table{{"request", std::move(request)}}); }

std::string TagsBody(const std::string& hwid) {
    const Value::Table tags{{"playerId", std::to_string(*ProfileInfo::profileId)},
                            {"playerLevel", ProfileInfo::Level()},
                            {"region", NameOf(Http::Manager::CurrentRegion())}};
    return PushBody({{"application", TextOrNull(*GameData::pushwooshAppCode)}, {"hwid", hwid}, {"tags", tags}});
}

std::string CreationBody(const Value::List& notifications) {
    return PushBody({{"application", TextOrNull(*GameData::pushwooshAppCode)},
                     {"auth", TextOrNull(*GameData::pushwooshApiToken)},
                     {"notifications", notifications}});
}

std::string DeletionBody(const std::string& message) {
    return PushBody({{"auth", TextOrNull(*GameData::pushwooshApiToken)}, {"message", message}});
}

/// None when nothing was sent.
Transfer PostToPushService(const char* path, const std::string& body) {
    const std::string address = Deployment::ServiceSetting(PushwooshRequestManager::ADDRESS_SETTING);
    if (address.starts_with("https://")) {
        return Web::PostBytes(address + path, body, {{"Content-Type", "text/json; charset=utf-8"}});
    }
    if (!address.empty()) Log::Error("The push service's address must begin with https://");
    return {};
}

} // namespace

Task<> PushwooshRequestManager::SetTagsAsync(std::string hwid) {
    const std::string body = TagsBody(hwid);
    const Transfer post = PostToPushService("/json/1.3/setTags", body);
    if (!post) co_return;
    Log::Info("Setting tags for {}, {}.\nTags: {}", *GameData::pushwooshAppCode, hwid, body);
    co_yield Until(post);
    Log::Info("pushwoosh setTags response: {}", post.Text());
    if (!post.Error().empty()) Log::Error("pushwoosh setTags error: {}", post.Error());
}

Routine PushwooshRequestManager::CreateMessage(Value::List notifications) {
    const Transfer post = PostToPushService("/json/1.3/createMessage", CreationBody(notifications));
    if (!post) co_return;
    Log::Info("pushwoosh creating message");
    co_yield Until(post);
    Log::Info("pushwoosh creating message, response: {}", post.Text());
    if (!post.Error().empty()) Log::Error("pushwoosh creating message, error: {}", post.Error());
    Prefs::SetText(RESPONSE_KEY, post.Text());
    Log::Info("saving pushwoosh response {}", post.Text());
}

Routine PushwooshRequestManager::DeleteMessageApiRequest(std::string message) {
    const Transfer post = PostToPushService("/json/1.3/deleteMessage", DeletionBody(message));
    if (!post) co_return;
    Log::Info("pushwoosh messageCode to delete: {}", message);
    co_yield Until(post);
    Log::Info("pushwoosh deleting message, response: {}", post.Text());
    if (!post.Error().empty()) Log::Error("pushwoosh deleting message, error: {}", post.Error());
}

} // namespace game
