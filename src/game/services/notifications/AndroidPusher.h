/*
 * Declares an interface of two calls, schedule and clear, and a component that implements it, so
 * callers can work through the interface alone.
 */
#pragma once
#include "engine/core/Component.h"

namespace game {

/// Hands the reminders to the device.
class IPusher {
public:
    virtual ~IPusher() = default;
    virtual void SchedulingLocalNotifications() = 0;
    virtual void RemovingOldNotifications() = 0;
};

class AndroidPusher : public engine::Component, public IPusher {
public:
    void SchedulingLocalNotifications() override;
    void RemovingOldNotifications() override;
};

} // namespace game
