#pragma once
#include "engine/ui2d/Ui2dItem.h"

namespace engine {

/// Base of the controls: holds the clickable item that they serve.
class Ui2dItemControl : public Component {
public:
    Ref<Ui2dItem> uiItem; ///< that of the own object when none

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(Ui2dItemControl, (Component), (uiItem), (), ())

protected:
    /// Without an item such a control is a mistake, which is logged.
    virtual bool NeedsItem() const { return true; }
};

} // namespace engine
