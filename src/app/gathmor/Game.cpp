#include "app/gathmor/Game.h"

#include "app/gathmor/TestStore.h"
#include "engine/content/Content.h"
#include "engine/content/Scenes.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/input/InputMapping.h"
#include "engine/rooms/EnetTransport.h"
#include "engine/rooms/Rooms.h"
#include "engine/storage/Prefs.h"
#include "game/RegisterGame.h"
#include "game/net/server/Deployment.h"
#include "game/net/server/ServerChooser.h"
#include "game/ui/ScreenExtensions.h"

namespace gathmor {

using namespace engine;

namespace {

/// Older versions offered one server as two regions, in each of which a device has an account of its own. It keeps the
/// one that was played last.
game::WorldRegion RegionOfDevice(game::WorldRegion first) {
    const auto hasAccount = [](game::WorldRegion region) { return Prefs::Has("GUID_" + NameOf(region)); };
    const auto last = game::WorldRegion(Prefs::Int(game::ServerChooser::PREFS_KEY, static_cast<int>(first)));
    for (const game::WorldRegion region : {last, first, game::WorldRegion::Asia}) {
        if (hasAccount(region)) return region;
    }
    return first;
}

void UseServers(const ServerAddresses& addresses) {
    auto& deployment = game::Deployment::Current();
    if (deployment.servers.empty()) return;
    deployment.servers.resize(1); // more would only be other names of the same one
    game::Http::Server& server = deployment.servers.front();
    server.domain = addresses.game;
    if (!addresses.protocol.empty()) server.protocol = addresses.protocol;
    server.region = RegionOfDevice(server.region);
    deployment.contentServer = server.Url() + "/";
}

std::string AsFileName(std::string host) {
    std::ranges::replace_if(
        host, [](char c) { return std::isalnum(static_cast<unsigned char>(c)) == 0 && c != '.' && c != '-'; }, '_');
    return host;
}

} // namespace

Destination ChooseDestination(const std::string& dataFolder, ServerAddresses named, const Value& ownSettings) {
    const std::string host = named.game.empty() ? ownSettings["servers"][0]["domain"].AsText() : named.game;
    if (host.empty()) return {dataFolder, {}, true};
    if (named.rooms.empty()) named.rooms = host.substr(0, host.find(':')) + ":17900";
    return {dataFolder + "/at-" + AsFileName(host), std::move(named)};
}

AppOptions GameOptions(const std::string& dataFolder) {
    AppOptions options;
    options.dataFolder = dataFolder;
    options.contentFolder = "content";
    options.hasBundles = true;
    options.hasNetwork = true;
    return options;
}

void OpenGame(const Value& settings, const ServerAddresses& addresses) {
    Value deployment = settings;
    deployment.EditTable().erase("device");
    Device::Configure(settings["device"]);
    Screen::Current().largestAspect = game::ScreenExtensions::THE_MOST_NARROW_RESOLUTION;
    game::Deployment::Configure(deployment);
    if (!addresses.game.empty()) UseServers(addresses);
    if (!addresses.rooms.empty()) Rooms::Settings().address = addresses.rooms;
    if (App::Current().options.hasNetwork) Rooms::SetTransport(std::make_shared<EnetTransport>());
    game::RegisterGame(App::Current().Use<Content>().types);
    OpenTestStore();
    Scenes::Load(0);
}

AppOptions DeveloperSceneOptions(const std::string& contentFolder) {
    AppOptions options;
    options.contentFolder = contentFolder;
    return options;
}

void OpenDeveloperScene(const std::string& name) {
    game::RegisterGame(App::Current().Use<Content>().types);
    Scenes::Load("dev/" + name);
    App::Current().Frame();
    if (Scenes::ActiveName() != name) throw std::runtime_error("there is no scene " + name);
}

} // namespace gathmor
