#pragma once
#include <deque>
#include <map>

#include "engine/core/Ref.h"
#include "engine/rooms/ViewIds.h"

namespace engine {

class NetworkView;

/// The networked objects of one client by their ids.
class NetworkViews {
public:
    /// A newer one takes the place of an older one with the same id.
    void Add(int id, NetworkView& view);
    /// Leaves a newer one alone.
    void Remove(int id, const NetworkView& view);
    NetworkView* Find(int id) const;
    const std::map<int, Ref<NetworkView>>& All() const { return views; }

    /// Ascending; an id comes back only when all others were given out.
    int Allocate(int owner);
    /// The master before may have given out ids that nobody has seen yet.
    void StartAsMaster() { lastRoomId += 100; }

    void RememberDestroyed(int id);
    bool WasDestroyed(int id) const;
    void Forget();

private:
    static constexpr std::size_t REMEMBERED = 1000;

    std::map<int, Ref<NetworkView>> views;
    std::deque<int> destroyed;
    int lastRoomId = FIRST_ROOM_VIEW - 1;
    int lastOwnId = 0;
};

} // namespace engine
