#include "game/net/server/HttpRequest.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/http/Signature.h"
#include "engine/http/Web.h"
#include "engine/ports/GameServices.h"
#include "engine/text/Redact.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/Deployment.h"
#include "game/net/server/HttpManager.h"
#include "game/social/SocialSettings.h"

namespace game::Http {

using namespace engine;

namespace {

const char* Market() {
    if (GameData::IsGame(Game::AmazonBuild)) return "amazon";
    return GameData::IsGame(Game::XiaomiBuild) ? "xiaomi" : "google";
}

std::string PairsInLines(const std::string& body) {
    const Form shown = Form::Read(Redact(body));
    std::string lines;
    for (const auto& [name, value] : shown.Fields()) lines += fmt::format("\n{}={}", name, value);
    return lines;
}

} // namespace

void Request::AddCommonFields() {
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
    fields["requestNum"] = std::to_string(++*Manager::requestNum);
    for (const auto& [name, value] : fields) Form.Add(name, value);
}

const Transfer& Request::CreateWWW() {
    AddCommonFields();
    const std::string& key = Deployment::Current().authenticationKey;
    if (key.empty()) Manager::dbgWarn("GameData.instance.AuthenticationKey == null");
    const std::string body = Form.Body();
    signature = SignRequest(key, body);
    if (*Manager::useDebugOutput) Log::Info("Request {}:{}", url, PairsInLines(body));
    transfer = Web::Post(url, Form, {{SIGNATURE_HEADER, signature}});
    return transfer;
}

const Response& Request::GetResponse() {
    if (!response) response.emplace(url, transfer, signature);
    return *response;
}

Task<> Request::Call(WWWResultCallback success, WWWResultCallback fail) {
    const double start = Time::RealNow();
    CreateWWW();
    co_yield Until(transfer);
    Manager::dbg(fmt::format("WWW wait done for {}, completed for {} seconds", url, Time::RealNow() - start));
    const Response& reply = GetResponse();
    const WWWResultCallback& answer = reply.HaveErrors() ? fail : success;
    if (answer) {
        answer(reply);
        co_return;
    }
    if (reply.HaveErrors()) Log::Error("Request for {} failed! Error: {}", url, reply.error());
    Manager::dbgWarn("No callback called for " + url);
}

} // namespace game::Http
