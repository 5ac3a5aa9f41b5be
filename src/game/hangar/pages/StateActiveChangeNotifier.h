#pragma once
#include "engine/core/Component.h"
#include "engine/core/Event.h"

namespace game {

/// Stands on the wrapper of a page and tells when that becomes active or inactive.
class StateActiveChangeNotifier : public engine::Component {
public:
    engine::Event<bool> OnActiveStateChanged;

    void OnEnabled() override { OnActiveStateChanged.Raise(true); }
    void OnDisabled() override { OnActiveStateChanged.Raise(false); }

    BOOST_DESCRIBE_CLASS(StateActiveChangeNotifier, (engine::Component), (), (), ())
};

} // namespace game
