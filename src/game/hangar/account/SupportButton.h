#pragma once
#include "engine/core/Component.h"

namespace game {

class Indicator;

/// Opens the player's support page in the browser, and shows how many answers he has not read there.
class SupportButton : public engine::Component {
public:
    void OnCreated() override;

    engine::Ref<Indicator> unreadIndicator = engine::needed;

    BOOST_DESCRIBE_CLASS(SupportButton, (engine::Component), (unreadIndicator), (), ())

private:
    void ApplyUnreadMessages();
    static void OnClick();
};

} // namespace game
