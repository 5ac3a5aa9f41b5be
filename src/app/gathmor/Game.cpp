#include "app/gathmor/Game.h"

#include "engine/animation/RegisterAnimation.h"
#include "engine/audio/RegisterAudio.h"
#include "engine/content/Content.h"
#include "engine/content/Scenes.h"
#include "engine/input/InputMapping.h"
#include "engine/navigation/RegisterNavigation.h"
#include "engine/physics/RegisterPhysics.h"
#include "engine/ports/RegisterPorts.h"
#include "engine/render/RegisterRender.h"
#include "engine/rooms/EnetTransport.h"
#include "engine/rooms/RegisterRooms.h"
#include "engine/rooms/Rooms.h"
#include "engine/ui2d/RegisterUi2d.h"
#include "game/boot/RegisterBoot.h"
#include "game/hangar/RegisterHangar.h"
#include "game/hangar/RegisterPages.h"
#include "game/net/server/Deployment.h"
#include "game/ui/RegisterUi.h"

namespace gathmor {

using namespace engine;

namespace {

void RegisterAll(Types& types) {
    RegisterAnimation(types);
    RegisterAudio(types);
    RegisterNavigation(types);
    RegisterPhysics(types);
    RegisterPorts(types);
    RegisterRender(types);
    RegisterRooms(types);
    RegisterUi2d(types);
    game::RegisterBoot(types);
    game::RegisterUi(types);
    game::RegisterHangar(types);
    game::RegisterPages(types);
}

void UseServers(const ServerAddresses& addresses) {
    auto& deployment = game::Deployment::Current();
    for (Http::Server& server : deployment.servers) server.domain = addresses.game;
    deployment.contentServer = fmt::format("http://{}/", addresses.game);
    Rooms::Settings().address = addresses.rooms;
}

} // namespace

AppOptions GameOptions(const std::string& dataFolder) {
    AppOptions options;
    options.dataFolder = dataFolder;
    options.contentFolder = "content";
    options.hasBundles = true;
    options.hasNetwork = true;
    return options;
}

void OpenGame(const Value& settings, const ServerAddresses& addresses) {
    game::Deployment::Configure(settings);
    if (!addresses.game.empty()) UseServers(addresses);
    Rooms::SetTransport(std::make_shared<EnetTransport>());
    RegisterAll(App::Current().Use<Content>().types);
    Scenes::Load(0);
}

} // namespace gathmor
