/*
 * Decides where a start of the game leads and then opens the game or a developers' scene in the
 * current App. ChooseDestination works on names and folders alone, before there is an App: it
 * picks the server, the data folder that belongs to it and the other servers known from earlier
 * games. OpenGame takes that result once the App is current, sets up device, servers and rooms,
 * and loads the first scene last. Folder names and server addresses are turned into each other
 * here, so FolderOf and AddressOf must change together.
 */
#include "app/gathmor/Game.h"

#include <filesystem>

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
#include "game/data/profile/DeviceId.h"
#include "game/net/server/Deployment.h"
#include "game/net/server/ServerChooser.h"
#include "game/ui/ScreenExtensions.h"

namespace gathmor {

using namespace engine;
namespace fs = std::filesystem;

namespace {

/// Older versions offered one server as two regions, in each of which a device has an account of its own. It keeps the
/// one that was played last.
game::WorldRegion RegionOfDevice(game::WorldRegion first) {
    const auto hasAccount = [](game::WorldRegion region) { return Prefs::Has("GUID_" + NameOf(region)); };
    const auto last = game::WorldRegion(Prefs::Int(game::ServerChooser::PREFS_KEY, static_cast<int>(first)));
    // The first region with an account wins. If the last one played has none, the server's own is
    // tried, then Asia; if none has one, the server's own is used.
    for (const game::WorldRegion region : {last, first, game::WorldRegion::Asia}) {
        if (hasAccount(region)) return region;
    }
    return first;
}

void UseServers(const ServerAddresses& addresses) {
    auto& deployment = game::Deployment::Current();
    // Settings without servers have nothing to point elsewhere, and front() below needs at least
    // one.
    if (deployment.servers.empty()) return;
    deployment.servers.resize(1); // more would only be other names of the same one
    game::Http::Server& server = deployment.servers.front();
    server.domain = addresses.game;
    if (!addresses.protocol.empty()) server.protocol = addresses.protocol;
    // Looks into Prefs, so the App with this server's data folder must be current by now.
    server.region = RegionOfDevice(server.region);
    // Built from the server's address, so it has to follow the changes of domain and protocol.
    deployment.contentServer = server.Url() + "/";
}

constexpr std::string_view FOLDER_OF_SERVER = "at-";
constexpr const char* FOLDER_OF_LOCAL_SERVERS = "."; ///< the data folder itself

// Makes a host fit for a folder name: "localhost:8080" becomes "at-localhost_8080".
std::string FolderOf(const std::string& host) {
    std::string name = std::string(FOLDER_OF_SERVER) + host;
    std::ranges::replace_if(
        name, [](char c) { return std::isalnum(static_cast<unsigned char>(c)) == 0 && c != '.' && c != '-'; }, '_');
    return name;
}

/// The other way round, as far as a player needs it.
std::string AddressOf(std::string folder) {
    // Gives "localhost:8080" for "at-localhost_8080". The folder "." of the local servers is
    // erased whole and so has an empty address.
    folder.erase(0, FOLDER_OF_SERVER.size());
    const std::size_t port = folder.rfind('_');
    if (port != folder.npos) folder[port] = ':';
    return folder;
}

std::string PathOf(const std::string& dataFolder, const std::string& name) {
    return name == FOLDER_OF_LOCAL_SERVERS ? dataFolder : dataFolder + "/" + name;
}

/// The latest first.
std::vector<game::KnownServer> ServersKnownIn(const std::string& dataFolder) {
    std::vector<std::string> names{FOLDER_OF_LOCAL_SERVERS};
    // Takes up faults in place of exceptions: a data folder that doesn't exist yet simply has no
    // entries.
    std::error_code none;
    for (const auto& entry : fs::directory_iterator(dataFolder, none)) {
        const std::string name = entry.path().filename();
        if (name.starts_with(FOLDER_OF_SERVER)) names.push_back(name);
    }
    // Where prefs.json is missing, last_write_time gives the earliest time there is, so such a
    // folder sorts last.
    std::ranges::sort(names, std::greater(), [&](const std::string& name) {
        return fs::last_write_time(PathOf(dataFolder, name) + "/prefs.json", none); // written by each game
    });
    std::vector<game::KnownServer> servers;
    for (const std::string& name : names) {
        std::vector<std::string> devices = game::DeviceId::KeptIn(Folder(PathOf(dataFolder, name)));
        // A folder in which no device id is kept has no player to return to and is left out.
        if (!devices.empty()) servers.push_back({name, AddressOf(name), std::move(devices)});
    }
    return servers;
}

} // namespace

Destination ChooseDestination(const std::string& dataFolder, ServerAddresses named, const Value& ownSettings,
                              const std::vector<std::string>& formerFolders) {
    const std::string host = named.game.empty() ? ownSettings["servers"][0]["domain"].AsText() : named.game;
    // Rooms that aren't named are looked for on the same host at port 17900: "localhost:8080"
    // gives "localhost:17900".
    if (!host.empty() && named.rooms.empty()) named.rooms = host.substr(0, host.find(':')) + ":17900";
    game::KnownServers known{.root = dataFolder, .ownFolder = host.empty() ? FOLDER_OF_LOCAL_SERVERS : FolderOf(host)};
    // A file in the server's own folder may name another one in which its game goes on. It is
    // followed for one step, and only if that folder exists; the addresses stay as they were.
    const auto goesOnIn = Folder(PathOf(dataFolder, known.ownFolder)).Read(game::KnownServers::GOES_ON_FILE);
    known.folder = goesOnIn && Folder(dataFolder).Exists(*goesOnIn) ? *goesOnIn : known.ownFolder;
    known.others = ServersKnownIn(dataFolder);
    // Leaves out the folder about to be played in and those that this run has left, so the player
    // is offered only real alternatives.
    std::erase_if(known.others, [&](const game::KnownServer& server) {
        return server.folder == known.folder || std::ranges::count(formerFolders, server.folder) > 0;
    });
    // An empty host means local servers. The path is worked out before `known` is moved, as the
    // values in braces are evaluated from left to right.
    return {PathOf(dataFolder, known.folder), std::move(named), host.empty(), std::move(known)};
}

AppOptions GameOptions(const std::string& dataFolder) {
    AppOptions options;
    options.dataFolder = dataFolder;
    options.contentFolder = "content";
    options.hasBundles = true;
    options.hasNetwork = true;
    return options;
}

void OpenGame(const Value& settings, const ServerAddresses& addresses, game::KnownServers knownServers) {
    Value deployment = settings;
    // The device's part goes to Device alone; the rest describes the servers.
    deployment.EditTable().erase("device");
    Device::Configure(settings["device"]);
    Screen::Current().largestAspect = game::ScreenExtensions::THE_MOST_NARROW_RESOLUTION;
    game::Deployment::Configure(deployment);
    // Edits the current deployment, so it must follow Configure.
    if (!addresses.game.empty()) UseServers(addresses);
    game::KnownServers::Current() = std::move(knownServers);
    if (!addresses.rooms.empty()) Rooms::Settings().address = addresses.rooms;
    if (App::Current().options.hasNetwork) Rooms::SetTransport(std::make_shared<EnetTransport>());
    // The types have to be known before the first scene is loaded.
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
    Device::Facts().isDevelopmentBuild = true; // shows the frame rate
    game::RegisterGame(App::Current().Use<Content>().types);
    Scenes::Load("dev/" + name);
    App::Current().Frame();
    // Asked only after a frame has run, when the scene should have become the active one.
    if (Scenes::ActiveName() != name) throw std::runtime_error("there is no scene " + name);
}

} // namespace gathmor
