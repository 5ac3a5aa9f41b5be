#pragma once
#include <utility>
#include <vector>

#include "game/core/events/Dispatcher.h"

namespace game {

/// For subscriptions that must end before their component: of functions without an object, and on a vehicle, which
/// sends events while it is being destroyed. All others need only `Dispatcher::Subscribe`.
class BusSubscriptions {
public:
    void Add(EventId id, const Dispatcher::EventSubscribeHandler& handler, int order = Dispatcher::NORMAL_PRIORITY) {
        Dispatcher::Subscribe(id, handler, order);
        entries.emplace_back(id, handler);
    }
    void Clear() {
        for (const auto& [id, handler] : std::exchange(entries, {})) Dispatcher::Unsubscribe(id, handler);
    }

private:
    std::vector<std::pair<EventId, Dispatcher::EventSubscribeHandler>> entries;
};

} // namespace game
