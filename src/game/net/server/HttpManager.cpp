#include "game/net/server/HttpManager.h"

#include "engine/core/App.h"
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

void Manager::SetRegion(WorldRegion region) {
    const auto& servers = Deployment::Current().servers;
    const auto found = std::ranges::find(servers, region, &Server::region);
    if (found == servers.end()) {
        Log::Error("GetServer(). Cant get server with region {}", NameOf(region));
        *server = {region, "", "", ""};
    } else {
        *server = *found;
    }
}

std::vector<Server> Manager::GetAvailableServers() {
    std::vector<Server> servers = Deployment::Current().servers;
    std::erase_if(servers, [](const Server& entry) { return entry.region == WorldRegion::Debug; });
    return servers;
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
    for (std::size_t start = 0; start < message.size(); start += DEBUG_MESSAGE_MAX_LENGTH) {
        Log::Write(level, message.substr(start, DEBUG_MESSAGE_MAX_LENGTH));
    }
}

void Manager::dbg(const std::string& message) { WriteDebug(LogLevel::Info, message); }
void Manager::dbgWarn(const std::string& message) { WriteDebug(LogLevel::Warning, message); }

} // namespace game::Http
