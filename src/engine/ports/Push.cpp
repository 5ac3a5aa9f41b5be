#include "engine/ports/Push.h"

#include "engine/core/App.h"
#include "engine/device/Device.h"

namespace engine {

namespace {
const std::string PORT = "Push";
Push& Now() { return App::Current().Use<Push>(); }
} // namespace

void Push::SetApplicationCode(const std::string& code) { Ports::Tell(PORT, "SetApplicationCode", {{"code", code}}); }
void Push::SetSenderId(const std::string& id) { Ports::Tell(PORT, "SetSenderId", {{"id", id}}); }

void Push::Register() { Ports::Ask(PORT, "Register", {}, "local push token", On<&Push::OnRegistered>(&Now())); }

void Push::OnRegistered(const PortAnswer& answer) {
    if (answer.error.empty()) {
        token = answer.result.AsText();
        registered.Raise(token);
    } else {
        failed.Raise(answer.error);
    }
}

Event<const std::string&>& Push::Registered() { return Now().registered; }
Event<const std::string&>& Push::Failed() { return Now().failed; }
std::string Push::HardwareId() { return "local " + Device::Facts().model; }
const std::string& Push::Token() { return Now().token; }

void Push::ScheduleLocalNotification(const std::string& text, int delaySeconds) {
    Ports::Tell(PORT, "ScheduleLocalNotification", {{"text", text}, {"delay", delaySeconds}});
}
void Push::ClearLocalNotifications() { Ports::Tell(PORT, "ClearLocalNotifications"); }

} // namespace engine
