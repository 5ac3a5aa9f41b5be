// Messages to the players. They wait in a player's profile until he has pressed one of their buttons.
#include "server/endpoints/Notifications.h"

#include "engine/core/Log.h"
#include "server/Endpoints.h"

namespace server {

using engine::Value;

void DeliverNotifications(Call& call) {
    const int last = call.Profile("LastNotificationId").AsInt();
    for (const Value& message : call.Options("Notifications").AsList()) {
        const int id = message["id"].AsInt();
        if (id <= last) continue;
        Value::List waiting = call.Profile("Notifications").AsList();
        waiting.push_back(message);
        call.account.profile["Notifications"] = std::move(waiting);
        call.account.profile["LastNotificationId"] = std::max(id, call.Profile("LastNotificationId").AsInt());
    }
}

namespace {

/// A further press changes nothing. The reply lacks the remaining messages: the game may have closed them meanwhile.
void TakePress(Call& call) {
    constexpr std::string_view BUTTONS[] = {"OK", "Close", "Acquire", "Action"};
    const std::string button = call.Field("button");
    if (std::ranges::count(BUTTONS, button) == 0) return call.Fail(ServerError::InvalidParameters);
    const std::int64_t id = call.Number("id");
    Value::List waiting = call.Profile("Notifications").AsList();
    if (std::erase_if(waiting, [&](const Value& message) { return message["id"].AsInt64() == id; }) == 0) return;
    call.account.profile["Notifications"] = std::move(waiting);
    engine::Log::Info("Player {} answers message {} with {}", call.account.id, id, button);
}

} // namespace

std::vector<Endpoint> NotificationEndpoints() {
    return {{"/player/notification/callback", {"id", "button"}, TakePress}};
}

} // namespace server
