#pragma once
#include "engine/content/Template.h"
#include "engine/core/Event.h"
#include "engine/core/PerApp.h"
#include "game/hangar/pages/IQueueablePage.h"
#include "game/services/notifications/NotificationWindow.h"

namespace game {

/// Takes the server's messages from the profile and shows them one after another. A message leaves the queue only by
/// one of its buttons or the Back key; until then it comes back with the main menu.
class NotificationsManager : public engine::Component,
                             public IQueueablePage,
                             public Singleton<NotificationsManager, SecondCopy::Replaces> {
public:
    using Queue = std::vector<std::shared_ptr<NotificationModels::Notification>>;

    static constexpr const char* PAGE_NAME = "NotificationWindow";

    static bool Dbg() { return HasInstance() && Instance()->debug; }
    const Queue& Notifications() const { return *notifications; } ///< the first one is shown
    /// As by a button "Close", whatever buttons the shown message has.
    void CloseShown();
    /// For developers: two sample messages arrive.
    static void TestFromEditor();

    void BeforeActivation() override;
    void Activated() override;

    engine::Event<> OnNotificationsChanged;

    engine::Template<NotificationWindow> notificationWindowTemplate = engine::needed;
    engine::Ref<engine::SceneObject> notificationWindowParentWrapper = engine::needed;
    bool debug = false; ///< logs every step

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(NotificationsManager, (engine::Component),
                         (notificationWindowTemplate, notificationWindowParentWrapper, debug), (), ())

private:
    void ProcessNotifications();
    static engine::Routine ProcessNotificationsRoutine(Queue arrived);
    void NotificationsChangedHandler();
    void OnPageChanged();
    void Drop(const std::shared_ptr<NotificationModels::Notification>& notification);

    static inline engine::PerApp<Queue> notifications; ///< the next hangar goes on with them
    engine::Ref<NotificationWindow> window; ///< made under a hidden page, it is no instance until that is shown
};

} // namespace game
