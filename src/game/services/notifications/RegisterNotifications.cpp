#include "game/services/notifications/RegisterNotifications.h"

#include "engine/content/Describe.h"
#include "game/services/notifications/DeepLinks.h"
#include "game/services/notifications/NotificationsManager.h"
#include "game/services/notifications/PushNotifications.h"

namespace game {

void RegisterNotifications(engine::Types& types) {
    types.Add<DeepLinks, NotificationsManager, NotificationWindow, NotificationWindowButton, PushNotifications,
              PushwooshRequestManager>();
}

} // namespace game
