#pragma once
#include "engine/core/Component.h"
#include "game/core/events/Dispatcher.h"

namespace game {

/// On a panel that covers a part of the screen: tells the hangar's camera when it comes and goes.
class TouchableAreaChanger : public engine::Component {
public:
    void OnEnabled() override { Tell(); }
    void OnDisabled() override { Tell(); }

    BOOST_DESCRIBE_CLASS(TouchableAreaChanger, (engine::Component), (), (), ())

private:
    static void Tell() { Dispatcher::Send(EventId::TouchableAreaChanged, EventInfo_SimpleEvent()); }
};

} // namespace game
