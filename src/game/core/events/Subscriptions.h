#pragma once
#include <initializer_list>

#include "game/core/events/Dispatcher.h"

namespace game {

struct BusSubscription {
    EventId id;
    Dispatcher::EventSubscribeHandler handler;
    int order = Dispatcher::NORMAL_PRIORITY;
};

/// Makes or ends them all, so that a class lists its events once.
inline void SetSubscribed(bool isSubscribed, std::initializer_list<BusSubscription> subscriptions) {
    for (const auto& [id, handler, order] : subscriptions) {
        if (isSubscribed) {
            Dispatcher::Subscribe(id, handler, order);
        } else {
            Dispatcher::Unsubscribe(id, handler);
        }
    }
}

} // namespace game
