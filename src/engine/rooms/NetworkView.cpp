/*
 * Ties an object to its view id in the app's Rooms, from creation to destruction, and passes calls
 * and states between Rooms and the object's components.
 */
#include "engine/rooms/NetworkView.h"

#include "engine/core/App.h"
#include "engine/rooms/Rooms.h"

namespace engine {

NetworkView* NetworkView::Find(int id) { return Rooms::Self().views.Find(id); }

void NetworkView::OnCreated() {
    // An id given before creation has already registered the view.
    if (!isKnown) SetId(viewId);
}

void NetworkView::OnDestroyed() { HomeApp().Use<Rooms>().views.Remove(viewId, *this); }

void NetworkView::SetId(int id) {
    NetworkViews& views = HomeApp().Use<Rooms>().views;
    views.Remove(viewId, *this);
    viewId = id;
    // Sending times read under the old id must not hold back states of the new one.
    lastState = 0;
    isKnown = true;
    views.Add(id, *this);
}

std::shared_ptr<const NetworkPlayer> NetworkView::Owner() const { return HomeApp().Use<Rooms>().Find(OwnerId()); }

bool NetworkView::IsMine() const {
    const Rooms& rooms = HomeApp().Use<Rooms>();
    if (!IsRoomOwned()) return OwnerId() == rooms.local->id;
    // Room objects have no owning player, so whoever is master drives them, and only while in the
    // room.
    return rooms.state == RoomState::InRoom && rooms.masterId == rooms.local->id;
}

void NetworkView::Send(const std::string& name, const CallTarget& target, Value::List arguments) {
    App::Scope scope(HomeApp());
    HomeApp().Use<Rooms>().Call(*this, name, target, std::move(arguments));
}

bool NetworkView::Stream(StateStream& stream, const MessageInfo& info) {
    // The search for Streamed components is repeated only when their object's component count has
    // changed.
    if (componentsSeen != Object().Components().size()) {
        componentsSeen = Object().Components().size();
        streamed.clear();
        for (Streamed* component : Object().GetAll<Streamed>()) streamed.emplace_back(component);
    }
    for (const Ref<Streamed>& component : streamed) {
        if (!component) continue;
        try {
            component->OnNetworkSerializeView(stream, info);
        } catch (...) {
            // One component that throws does not keep the others from their turn.
            LogCaught(typeid(*component).name());
        }
    }
    return !streamed.empty();
}

} // namespace engine
