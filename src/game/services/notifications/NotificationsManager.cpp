/*
 * Moves messages from the profile into a queue and shows them one at a time. A profile event takes
 * the list, a routine waits for the pictures and queues what passes the validator, and the change
 * event then queues the page, refills the window from the front or returns to the main menu.
 * Dropping a message raises that event again, which brings up the next one.
 */
#include "game/services/notifications/NotificationsManager.h"

#include "engine/value/Json.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/net/server/HttpManager.h"

namespace game {

using namespace engine;

namespace {

constexpr EventId PROFILE_EVENTS[] = {EventId::AfterHangarInit, EventId::ProfileInfoLoadedFromServer};

constexpr const char* SAMPLE_PROFILE = R"({"Notifications": [
    {"id": 1, "header": "A week for veterans", "imageUri": "/public/pictures/news.png",
     "text": "Pilots with ^CF2A23CFFVIP^CE8EEF4FF earn more silver and experience in every battle.",
     "buttons": [{"button": "Close"},
                 {"button": "Action",
                  "action": {"type": "Page", "location": "Bank", "tab": "Vip", "value": "brimvale.vip_30"}}]},
    {"id": 2, "header": "The servers are back", "imageUri": "/public/pictures/news.png",
     "text": "Thank you for waiting.", "buttons": [{"button": "Close"}]}
]})";

} // namespace

void NotificationsManager::OnCreated() {
    ClaimInstance();
    for (const EventId id : PROFILE_EVENTS) {
        Dispatcher::Subscribe(id, On<&NotificationsManager::ProcessNotifications>(this));
    }
    Dispatcher::Subscribe(EventId::PageChanged, On<&NotificationsManager::OnPageChanged>(this));
    OnNotificationsChanged.Add(On<&NotificationsManager::NotificationsChangedHandler>(this));
}

void NotificationsManager::OnDestroyed() {
    OnNotificationsChanged.Remove(On<&NotificationsManager::NotificationsChangedHandler>(this));
    ReleaseInstance();
}

void NotificationsManager::ProcessNotifications() {
    if (!ProfileInfo::IsGoToBattleTutorialCompleted()) return; // the first lessons open pages of their own
    // Taken and emptied in one step, so the second of the two profile events does not process the
    // same messages again.
    const Value::List list = std::exchange(*ProfileInfo::notificationsList, {});
    if (Dbg()) Log::Error("ProcessNotifications(), ProfileInfo.notificationsList: {}", WriteJson(list));
    Http::Manager& host = Http::Manager::Instance(); // outlives the hangar
    const NotificationModels::NotificationsModel model(list, host);
    // The routine gets its own copy of the list of shared pointers, so it does not depend on the
    // local model.
    if (!model.notifications.empty()) host.Start(ProcessNotificationsRoutine(model.notifications));
}

Routine NotificationsManager::ProcessNotificationsRoutine(Queue arrived) {
    if (Dbg()) Log::Error("ProcessNotificationsRoutine()");
    bool notificationWasAdded = false;
    // Messages are awaited in order: a slow picture holds back those behind it, and the queue
    // keeps the server's order.
    for (const auto& notification : arrived) {
        if (Dbg()) Log::Error("Got notification: {}", notification->ToString());
        while (!notification->loaded) co_yield NextFrame;
        if (!NotificationModels::NotificationValidator::IsNotificationCorrect(*notification)) {
            Log::Error(
                "NotificationValidator: Notification not correct "
                "(Возможно контент, на который ссылается нотификация недоступен)");
        } else if (std::ranges::none_of(*notifications, [&](const auto& queued) { return *queued == *notification; })) {
            // Equality goes by id, so a message whose id is already queued does not get here.
            if (Dbg()) Log::Error("Notification added: {}", notification->ToString());
            notifications->push_back(notification);
            notificationWasAdded = true;
        }
    }
    // Raised once for the whole batch. The routine is run by the HTTP manager and can outlast this
    // component, so the instance is looked up only now.
    if (notificationWasAdded && HasInstance()) Instance()->OnNotificationsChanged.Raise();
}

void NotificationsManager::NotificationsChangedHandler() {
    if (Dbg()) Log::Error("NotificationsChangedHandler()");
    // Away from the message page, the page is queued unless it already waits. On it, the next
    // message refills the window in place, and an empty queue leaves the page and destroys the
    // window.
    if (GUIPager::ActivePageName() != PAGE_NAME) {
        if (!notifications->empty() && !GUIPager::QueueContainsPage(PAGE_NAME)) GUIPager::EnqueuePage(PAGE_NAME, false);
    } else if (!notifications->empty()) {
        BeforeActivation();
    } else {
        GUIPager::ToMainMenu();
        if (window) Destroy(window->Object());
        window = nullptr;
    }
}

void NotificationsManager::OnPageChanged() {
    // Messages that are still queued get their page again once the player is back at the main
    // menu.
    if (GUIPager::ActivePageName() == GUIPager::MAIN_MENU) NotificationsChangedHandler();
}

void NotificationsManager::BeforeActivation() {
    if (notifications->empty()) return;
    // The window is created on first need and reused until the queue runs out.
    if (!window) {
        window = &NotificationWindow::Instantiate(*notificationWindowTemplate, *notificationWindowParentWrapper);
    }
    const auto notification = notifications->front();
    if (Dbg()) Log::Error("Showing notification: {}", notification->ToString());
    // The callback holds the message itself, so the one that was shown is dropped even if it is no
    // longer at the front.
    window->FillData(*notification, With(this, [this, notification] { Drop(notification); }));
}

void NotificationsManager::Drop(const std::shared_ptr<NotificationModels::Notification>& notification) {
    // This compares pointers, not ids. If the message is already gone nothing is erased, and the
    // event is raised all the same.
    std::erase(*notifications, notification);
    OnNotificationsChanged.Raise();
}

// Closes the front message without a click on its buttons: the server is told of a Close press and
// no action is carried out.
void NotificationsManager::CloseShown() {
    if (notifications->empty()) return GUIPager::ToMainMenu();
    const auto shown = notifications->front();
    NotificationWindowButton::CallbackOnPress(shown->id, NotificationModels::Button::Close);
    Drop(shown);
}

void NotificationsManager::Activated() {
    // The queue may have emptied between the queuing of the page and its opening.
    if (notifications->empty()) GUIPager::ToMainMenu();
}

void NotificationsManager::TestFromEditor() {
    Value::List samples = ReadJson(SAMPLE_PROFILE).value[ProfileInfo::NOTIFICATIONS_JSON_OBJECT_NAME].AsList();
    for (Value& sample : samples) {
        Value& address = sample.EditTable()["imageUri"];
        // The samples hold only a path. Without the server in front it would fail the web address
        // test and no picture would load.
        address = Http::Manager::CurrentServer() + address.AsText();
    }
    *ProfileInfo::notificationsList = std::move(samples);
    // The samples take the same event as a loaded profile, so the whole path from parsing to the
    // window is run.
    Dispatcher::Send(EventId::ProfileInfoLoadedFromServer);
}

} // namespace game
