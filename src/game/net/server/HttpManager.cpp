/*
 * Chooses the server that requests go to and starts them as tasks. `SetRegion` copies an entry of
 * the deployment's list into the shared `server`, from which new requests take their address, so
 * it has to come before the first of them. `StartForPlayer` builds on `StartAsyncRequest` and adds
 * the time limit and a message about the connection. The component itself serves as the lasting
 * object that callbacks are bound to.
 */
#include "game/net/server/HttpManager.h"

#include "engine/core/App.h"
#include "engine/text/Utf8.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/ui/MessageBox.h"

namespace game::Http {

using namespace engine;

namespace {
constexpr double LONGEST_AWAITED = 10; ///< seconds
} // namespace

Manager& Manager::Instance() {
    // Adding the component runs `OnCreated`, where `ClaimInstance` fills `instance`; the return
    // below relies on that.
    if (!*instance) App::Current().Create("HttpManager").Add<Manager>();
    return **instance;
}

void Manager::OnCreated() {
    // A second copy stops here, so that only the claimed one outlives the scene.
    if (!ClaimInstance()) return;
    KeepAcrossScenes(Object());
}

void Manager::OnDestroyed() { ReleaseInstance(); }

// Null for another product's interface as well as for a region not in the list. The pointer leads
// into the deployment's own vector, so don't keep it across a `Configure`, which may move the
// entries.
const Server* Manager::GetServer(Interface iface, WorldRegion region) {
    const auto& servers = Deployment::Current().servers;
    const auto found = std::ranges::find(servers, region, &Server::region);
    return iface != GameFacts::CurInterface() || found == servers.end() ? nullptr : &*found;
}

void Manager::SetRegion(WorldRegion region) {
    if (const Server* found = GetServer(GameFacts::CurInterface(), region)) {
        *server = *found;
        return;
    }
    // Below, the wanted region is kept with empty texts, so `CurrentRegion` still tells it while
    // `Url()` gives just "://". The server chosen before is not used any longer.
    Log::Error("GetServer(). Cant get server with region {}", NameOf(region));
    Log::Error("GetNetworkPostfix(). Cant get postfix with region {}", NameOf(region));
    *server = {region, "", "", ""};
}

std::vector<Server> Manager::GetAvailableServers() {
    // A copy, so that erasing from it leaves the deployment's list whole.
    std::vector<Server> servers = Deployment::Current().servers;
    std::erase_if(servers, [](const Server& entry) { return entry.region == WorldRegion::Debug; });
    return servers;
}

std::shared_ptr<Request> Manager::CreateAwaitedRequest(const std::string& path) {
    const auto request = CreateRequest(path);
    request->longestWait = LONGEST_AWAITED;
    return request;
}

void Manager::StartAsyncRequest(const std::shared_ptr<Request>& request, Request::WWWResultCallback success,
                                Request::WWWResultCallback fail) {
    StartTask(request->Call(std::move(success), std::move(fail)));
}

void Manager::StartForPlayer(const std::shared_ptr<Request>& request, Request::WWWResultCallback success,
                             Request::WWWResultCallback fail) {
    const auto failed = [fail = std::move(fail)](const Response& reply) {
        // Goes first, for it may open a message box of its own, which the test below then finds.
        fail(reply);
        const bool isInHangar = GUIPager::HasInstance(); // a battle is not disturbed by what was asked before it
        // A refusal is an answer, so the connection worked and the message would be wrong.
        if (reply.IsRefusal() || !isInHangar || MessageBox::IsShown()) return;
        MessageBox::Show(MessageBox::Type::Info, Localizer::GetText("NTPConnectionError"));
    };
    // Set here too, for requests that were made by plain `CreateRequest`.
    request->longestWait = LONGEST_AWAITED;
    StartAsyncRequest(request, std::move(success), With(&Instance(), failed));
}

// Falls back in steps. For number 5 it gives "Error 5" before the texts are loaded, then the text
// of "serverErrCode_5" if there is one, else the general text with the number in it.
std::string Manager::LocalizeServerErrCode(Error error) {
    const std::string number = std::to_string(static_cast<int>(error));
    if (!Localizer::Loaded()) return "Error " + number;
    const std::string key = "serverErrCode_" + number;
    return Localizer::ContainsKey(key) ? Localizer::GetText(key) : Localizer::GetText("ApplicationError", number);
}

void Manager::WriteDebug(LogLevel level, const std::string& message) {
    // Either switch is enough to turn the lines on.
    if (!*useDebugOutput && !*ProfileInfo::isServerLogsEnabled) return;
    for (std::string_view rest = message; !rest.empty();) {
        // Each piece is a view into `message` and shortens `rest`, which is what ends the loop. A
        // plain ASCII text of 40000 characters becomes pieces of 16300, 16300 and 7400.
        const std::string_view piece = Cut(rest, DEBUG_MESSAGE_MAX_LENGTH);
        Log::Write(level, std::string(piece));
        rest.remove_prefix(piece.size());
    }
}

void Manager::dbg(const std::string& message) { WriteDebug(LogLevel::Info, message); }
void Manager::dbgWarn(const std::string& message) { WriteDebug(LogLevel::Warning, message); }

} // namespace game::Http
