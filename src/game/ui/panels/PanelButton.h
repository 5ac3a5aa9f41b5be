#pragma once
#include "game/ui/state/StateEventSender.h"

namespace game::Brimvale::ButtonsPanel {

/// A button in a `VerticalPanel`.
class PanelButton : public StateEventSender {
public:
    float height = 0;
    int priority = 0; ///< lower ones come first, where the panel sorts

    /// Of all that is seen of it now.
    float CalculateHeight() const;

    BOOST_DESCRIBE_CLASS(PanelButton, (StateEventSender), (height, priority), (), ())
};

} // namespace game::Brimvale::ButtonsPanel
