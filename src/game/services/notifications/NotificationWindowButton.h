#pragma once
#include "engine/core/Component.h"
#include "game/services/notifications/Notification.h"

namespace game {

/// A button of the message window: does what the message asks and tells the server of the press.
class NotificationWindowButton : public engine::Component {
public:
    /// It answers clicks from now until it is switched off.
    void Setup(const NotificationModels::ActionButton& shown, int id, engine::Callback<> afterClick);
    /// Bound in content: a listener that the next message adds during a click would get that same click.
    void ClickedHandler();
    static void CallbackOnPress(int id, NotificationModels::Button pressed);

    NotificationModels::Button button = NotificationModels::Button::OK; ///< the kind that it stands for

    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(NotificationWindowButton, (engine::Component), (button, ClickedHandler), (), ())

private:
    std::optional<NotificationModels::ActionButton> actionButton;
    bool subscribed = false;
    int notificationId = 0;
    engine::Callback<> clickedAction;
};

} // namespace game
