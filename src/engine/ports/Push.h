#pragma once
#include <string>

#include "engine/core/Event.h"
#include "engine/core/Service.h"
#include "engine/ports/Ports.h"

namespace engine {

/// Messages that reach the player while the game is closed.
class Push : public Service {
public:
    // Of the current App.
    static void SetApplicationCode(const std::string& code);
    static void SetSenderId(const std::string& id);
    /// Ends in `Registered` with the token or in `Failed` with the reason.
    static void Register();
    static Event<const std::string&>& Registered();
    static Event<const std::string&>& Failed();

    static std::string HardwareId();
    static const std::string& Token(); ///< empty until registered
    static void ScheduleLocalNotification(const std::string& text, int delaySeconds);
    static void ClearLocalNotifications();

private:
    void OnRegistered(const PortAnswer& answer);

    std::string token;
    Event<const std::string&> registered;
    Event<const std::string&> failed;
};

} // namespace engine
