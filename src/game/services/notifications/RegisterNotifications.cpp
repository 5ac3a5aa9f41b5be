#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/services/notifications/DeepLinks.h"
#include "game/services/notifications/NotificationsManager.h"
#include "game/services/notifications/PushNotifications.h"
#include "game/ui/layout/UniAlignerBase.h"

namespace game {

void RegisterNotifications(engine::Types& types) {
    types.Add<DeepLinks, NotificationsManager, NotificationWindow, NotificationWindowButton, PushNotifications,
              PushwooshRequestManager>();
}

} // namespace game
