#pragma once
#include "engine/core/Component.h"
#include "game/core/events/EventInfo.h"

namespace game {

/// Turns what happens in battles and tutorials into a new player's steps. It stands beside the analytics' wrapper.
class DevToDevDispatcher : public engine::Component {
public:
    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(DevToDevDispatcher, (engine::Component), (), (), ())

private:
    void OnEvent(EventId id, const EventInfo* info);
};

} // namespace game
