/*
 * Offers the screen rectangle of a renderer as a dead zone and announces by event when that zone
 * appears or goes.
 */
#include "game/input/DeadZoneObjectChangeStateSender.h"

#include "engine/core/Log.h"
#include "engine/render/Renderer.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

MiscTools::Rect DeadZoneObjectChangeStateSender::GetDeadZone() const {
    Renderer* renderer = objRenderer ? objRenderer.Get() : Object().Get<Renderer>();
    if (!renderer) {
        Log::Error("Dead zone Renderer is undefined for object {}", MiscTools::GetFullTransformName(&Object()));
    }
    return MiscTools::GetScreenRectOfRenderer(renderer);
}

void DeadZoneObjectChangeStateSender::Announce(bool isShown) {
    // Sends the zone itself, not its rectangle, so a receiver can measure it again later.
    Dispatcher::Send(EventId::DeadZoneObjectStateChanged, EventInfo_U({Value::Box(Ref<IDeadZone>(this)), isShown}));
}

} // namespace game
