/*
 * Keeps the views of one client by id and hands out new ids, skipping those in use or recently
 * destroyed.
 */
#include "engine/rooms/NetworkViews.h"

#include "engine/rooms/NetworkView.h"

namespace engine {

namespace {
bool IsMadeForRoom(int id) { return id >= FIRST_ROOM_VIEW && OwnerOfView(id) == 0; }
} // namespace

void NetworkViews::Add(int id, NetworkView& view) {
    if (id <= 0) return;
    views[id] = &view;
    // Ids given out by other clients count too, so that this one goes on above them if it becomes
    // master.
    if (IsMadeForRoom(id)) lastRoomId = std::max(lastRoomId, id);
}

void NetworkViews::Remove(int id, const NetworkView& view) {
    const auto found = views.find(id);
    // A view that was replaced under its id must not remove its successor.
    if (found != views.end() && (!found->second || found->second == &view)) views.erase(found);
}

NetworkView* NetworkViews::Find(int id) const {
    const auto found = views.find(id);
    return found == views.end() ? nullptr : found->second.Get();
}

int NetworkViews::Allocate(int owner) {
    int& last = owner == 0 ? lastRoomId : lastOwnId;
    const int first = owner == 0 ? FIRST_ROOM_VIEW : 1;
    // One full round through the owner's numbers, then 0 for none free.
    for (int tries = first; tries < VIEWS_OF_ONE; ++tries) {
        last = last + 1 < VIEWS_OF_ONE ? last + 1 : first;
        const int id = owner * VIEWS_OF_ONE + last;
        if (!Find(id) && !WasDestroyed(id)) return id;
    }
    return 0;
}

void NetworkViews::RememberDestroyed(int id) {
    if (IsMadeForRoom(id)) lastRoomId = std::max(lastRoomId, id);
    destroyed.push_back(id);
    // Only the newest 1000 are remembered; the oldest drops out first.
    if (destroyed.size() > REMEMBERED) destroyed.pop_front();
}

bool NetworkViews::WasDestroyed(int id) const {
    return std::find(destroyed.begin(), destroyed.end(), id) != destroyed.end();
}

void NetworkViews::Forget() {
    destroyed.clear();
    lastRoomId = FIRST_ROOM_VIEW - 1;
    lastOwnId = 0;
}

} // namespace engine
