#pragma once
#include "engine/physics/BoxCollider.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dMask.h"

namespace game {

/// A button that `PanelBtnsSwitcher` finds by the name of its object.
class UIButton : public engine::Component {
public:
    engine::Ref<engine::Ui2dItem> uiItem;                          ///< not read
    engine::Ref<engine::BoxCollider> boxCollider = engine::needed; ///< makes it clickable
    engine::Ref<engine::Ui2dMask> depthMask;                       ///< shows it over the dark overlay while active

    BOOST_DESCRIBE_CLASS(UIButton, (engine::Component), (uiItem, boxCollider, depthMask), (), ())
};

/// The same for what can't be clicked.
class UIField : public engine::Component {
public:
    engine::Ref<engine::Ui2dMask> depthmask = engine::needed;

    BOOST_DESCRIBE_CLASS(UIField, (engine::Component), (depthmask), (), ())
};

} // namespace game
