#pragma once
#include "engine/core/Component.h"
#include "engine/core/Event.h"

namespace game {

/// Tells that its object was switched on or off, also through a parent.
class StateEventSender : public engine::Component {
public:
    engine::Event<StateEventSender&, bool> StateChanged;

    void OnEnabled() override { StateChanged.Raise(*this, true); }
    void OnDisabled() override { StateChanged.Raise(*this, false); }

    BOOST_DESCRIBE_CLASS(StateEventSender, (engine::Component), (), (), ())
};

} // namespace game
