#include "game/RegisterGame.h"

#include "engine/animation/RegisterAnimation.h"
#include "engine/audio/RegisterAudio.h"
#include "engine/navigation/RegisterNavigation.h"
#include "engine/physics/RegisterPhysics.h"
#include "engine/ports/RegisterPorts.h"
#include "engine/render/RegisterRender.h"
#include "engine/rooms/RegisterRooms.h"
#include "engine/ui2d/RegisterUi2d.h"
#include "game/boot/RegisterBoot.h"
#include "game/core/RegisterCore.h"
#include "game/hangar/RegisterHangar.h"
#include "game/hangar/RegisterPages.h"
#include "game/social/RegisterSocial.h"
#include "game/ui/RegisterUi.h"

namespace game {

void RegisterGame(engine::Types& types) {
    engine::RegisterAnimation(types);
    engine::RegisterAudio(types);
    engine::RegisterNavigation(types);
    engine::RegisterPhysics(types);
    engine::RegisterPorts(types);
    engine::RegisterRender(types);
    engine::RegisterRooms(types);
    engine::RegisterUi2d(types);
    RegisterBoot(types);
    RegisterCore(types);
    RegisterHangar(types);
    RegisterPages(types);
    RegisterSocial(types);
    RegisterUi(types);
}

} // namespace game
