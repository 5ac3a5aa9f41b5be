/*
 * Spreads the making of objects over all clients by raised events and binds each new object to its
 * announced view id. The same key names that id when an event is sent and when it is withdrawn.
 */
#include "game/battle/net/BattleEvents.h"

#include "engine/core/SceneObject.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/Rooms.h"
#include "engine/rooms/ViewIds.h"

namespace game::BattleEvents {

using namespace engine;

const char* ViewIdKey(BattleEvent event) {
    if (event == BattleEvent::BotSpawn) return "botNetworkId";
    return event == BattleEvent::BonusSpawn ? "bonusNetworkId" : "networkId";
}

void Announce(BattleEvent event, const Value::Table& content) {
    const auto code = static_cast<std::uint8_t>(event);
    if (Rooms::IsOffline()) return Rooms::Raised().Raise(code, content, MessageInfo());
    // Owner 0 stands for the room itself, so such an event outlasts its sender. The content must
    // hold the view id under this key.
    const bool isOfRoom = OwnerOfView(content.find(ViewIdKey(event))->second.AsInt()) == 0;
    const Caching caching = isOfRoom ? Caching::ForRoom : Caching::ForSender;
    Rooms::Raise(code, content, {.receivers = Receivers::All, .caching = caching});
}

void Withdraw(BattleEvent event, int viewId) {
    if (!Rooms::InRoom()) return;
    // Event code and view id together pick out the kept event to remove.
    Rooms::Raise(static_cast<std::uint8_t>(event), Value::Table{{ViewIdKey(event), viewId}},
                 {.caching = Caching::Remove});
}

// The payload is moved into the view, and the time is that of adoption.
MessageInfo Adopt(SceneObject& object, int viewId, Value::List payload) {
    const Ref view(object.Get<NetworkView>());
    view->SetId(viewId);
    view->instantiationId = viewId;
    view->isMadeAtRunTime = true;
    view->instantiationData = std::move(payload);
    return {.time = Rooms::NetworkTime(), .view = view};
}

} // namespace game::BattleEvents
