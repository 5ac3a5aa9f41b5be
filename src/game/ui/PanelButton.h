#pragma once
#include "game/ui/StateEventSender.h"

namespace Brimvale::ButtonsPanel {

/// A button in a `VerticalPanel`.
class PanelButton : public game::StateEventSender {
public:
    float height = 0;
    int priority = 0; ///< lower ones come first, where the panel sorts

    /// Of all that is seen of it now.
    float CalculateHeight() const;

    BOOST_DESCRIBE_CLASS(PanelButton, (game::StateEventSender), (height, priority), (), ())
};

} // namespace Brimvale::ButtonsPanel
