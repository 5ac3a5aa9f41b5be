#include "game/net/server/HttpManager.h"

#include "engine/core/App.h"
#include "engine/text/Utf8.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"

namespace game::Http {

using namespace engine;

Manager& Manager::Instance() {
    if (!*instance) App::Current().Create("HttpManager").Add<Manager>();
    return **instance;
}

void Manager::OnCreated() {
    if (!ClaimInstance()) return;
    KeepAcrossScenes(Object());
}

void Manager::OnDestroyed() { ReleaseInstance(); }

const Server* Manager::GetServer(Interface iface, WorldRegion region) {
    const auto& servers = Deployment::Current().servers;
    const auto found = std::ranges::find(servers, region, &Server::region);
    return iface != GameData::CurInterface() || found == servers.end() ? nullptr : &*found;
}

void Manager::SetRegion(WorldRegion region) {
    if (const Server* found = GetServer(GameData::CurInterface(), region)) {
        *server = *found;
        return;
    }
    Log::Error("GetServer(). Cant get server with region {}", NameOf(region));
    Log::Error("GetNetworkPostfix(). Cant get postfix with region {}", NameOf(region));
    *server = {region, "", "", ""};
}

std::vector<Server> Manager::GetAvailableServers() {
    std::vector<Server> servers = Deployment::Current().servers;
    std::erase_if(servers, [](const Server& entry) { return entry.region == WorldRegion::Debug; });
    return servers;
}

std::shared_ptr<Request> Manager::CreateAwaitedRequest(const std::string& path) {
    const auto request = CreateRequest(path);
    request->longestWait = 10;
    return request;
}

void Manager::StartAsyncRequest(const std::shared_ptr<Request>& request, Request::WWWResultCallback success,
                                Request::WWWResultCallback fail) {
    StartTask(request->Call(std::move(success), std::move(fail)));
}

std::string Manager::LocalizeServerErrCode(Error error) {
    const std::string number = std::to_string(static_cast<int>(error));
    if (!Localizer::Loaded()) return "Error " + number;
    const std::string key = "serverErrCode_" + number;
    return Localizer::ContainsKey(key) ? Localizer::GetText(key) : Localizer::GetText("ApplicationError", number);
}

void Manager::WriteDebug(LogLevel level, const std::string& message) {
    if (!*useDebugOutput && !*ProfileInfo::isServerLogsEnabled) return;
    for (std::string_view rest = message; !rest.empty();) {
        const std::string_view piece = Cut(rest, DEBUG_MESSAGE_MAX_LENGTH);
        Log::Write(level, std::string(piece));
        rest.remove_prefix(piece.size());
    }
}

void Manager::dbg(const std::string& message) { WriteDebug(LogLevel::Info, message); }
void Manager::dbgWarn(const std::string& message) { WriteDebug(LogLevel::Warning, message); }

} // namespace game::Http
