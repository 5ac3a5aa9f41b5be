/*
 * Connects the web services to the page and to the game's server. A call to the page carries the
 * id of a pool entry that holds the callback, so OnCreated must have fetched the pool before the
 * first CallPage. Uploads go to the server as a form, and their routine waits frame by frame for
 * the response. The static helpers turn answers into values and texts.
 */
#include "game/social/web/WebSocialService.h"

#include "engine/ports/WebPage.h"
#include "engine/render/Texture.h"
#include "engine/text/Encoding.h"
#include "engine/value/Json.h"
#include "game/core/json/JsonNumbers.h"
#include "game/net/server/HttpManager.h"
#include "game/social/AwaitedAnswer.h"

namespace game {

using namespace engine;

void WebSocialService::OnCreated() {
    callbackPool = &CallbackPool::instance();
    callbackPool->initialize();
}

void WebSocialService::CallPage(const std::string& function, Value::Table arguments, PageCallback callback,
                                CallbackType type) {
    CallbackPool::Callback& entry = callbackPool->getCallback(type);
    entry.action = std::move(callback);
    // Written after the caller's arguments, so it replaces an argument of the same name.
    arguments["callbackId"] = entry.id;
    WebPage::Call(function, std::move(arguments));
}

Value WebSocialService::Parsed(const Value& answer) {
    return answer.IsText() ? ReadJson(answer.AsText()).value : answer;
}

std::string WebSocialService::Text(const Value& value) { return value.IsNone() ? "" : ToText(value).value_or(""); }

std::vector<std::string> WebSocialService::Uids(const Value& users) {
    std::vector<std::string> uids;
    for (const Value& user : users.AsList()) uids.push_back(Text(user["uid"]));
    return uids;
}

Task<WebSocialService::Upload> WebSocialService::UploadToServer(std::string path, Picture picture,
                                                                std::string uploadUrl) {
    const auto request = Http::Manager::CreateRequest(path);
    if (!uploadUrl.empty()) request->Form.Add("uploadUrl", uploadUrl);
    // Without a picture the field is still sent, but empty.
    request->Form.Add("image", picture ? Base64(picture->EncodeJpg()) : "");
    const AwaitedAnswer<Http::Response> reply;
    // The same receiver serves both outcomes, so the wait ends on either, and HaveErrors tells
    // them apart afterwards.
    Http::Manager::StartAsyncRequest(request, reply.Receiver(this), reply.Receiver(this));
    while (!reply) co_yield NextFrame;
    Upload upload{!reply->HaveErrors(), reply->text()};
    co_return upload;
}

} // namespace game
