/*
 * Sends the requests for push messages to Ports and keeps the token of the last registration that
 * succeeded. Register asks; OnRegistered receives the answer in a later step and raises one of the
 * two events, so a listener has to subscribe before the answer arrives.
 */
#include "engine/ports/Push.h"

#include "engine/core/App.h"
#include "engine/device/Device.h"

namespace engine {

namespace {
const std::string PUSH = "Push";
Push& PushPort() { return App::Current().Use<Push>(); }
} // namespace

void Push::SetApplicationCode(const std::string& code) { Ports::Tell(PUSH, "SetApplicationCode", {{"code", code}}); }
void Push::SetSenderId(const std::string& id) { Ports::Tell(PUSH, "SetSenderId", {{"id", id}}); }

void Push::Register() {
    Ports::Ask(PUSH, "Register", {}, "local push token",
               Callback<const PortAnswer&>(On<&Push::OnRegistered>(&PushPort())));
}

void Push::OnRegistered(const PortAnswer& answer) {
    if (answer.error.empty()) {
        // Stored before the event, so that a listener which reads Token() sees the new one.
        token = answer.result.AsText();
        registered.Raise(token);
    } else {
        // An earlier token stays in place.
        failed.Raise(answer.error);
    }
}

Event<const std::string&>& Push::Registered() { return PushPort().registered; }
Event<const std::string&>& Push::Failed() { return PushPort().failed; }
std::string Push::HardwareId() { return "local " + Device::Facts().model; }
const std::string& Push::Token() { return PushPort().token; }

void Push::ScheduleLocalNotification(const std::string& text, int delaySeconds) {
    Ports::Tell(PUSH, "ScheduleLocalNotification", {{"text", text}, {"delay", delaySeconds}});
}
void Push::ClearLocalNotifications() { Ports::Tell(PUSH, "ClearLocalNotifications"); }

} // namespace engine
