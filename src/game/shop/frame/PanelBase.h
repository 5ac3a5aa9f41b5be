#pragma once
#include "engine/core/Component.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

/// Shows one kind of body kit that the installed vehicle wears.
class PanelBase : public engine::Component {
public:
    /// Draws it anew.
    virtual void InitParam() {}
    virtual bool IsAvailable(int id) const { return id > 0; }

    engine::Ref<engine::Ui2dSprite> sprCellEmpety = engine::needed; ///< shown when nothing is installed

    BOOST_DESCRIBE_CLASS(PanelBase, (engine::Component), (sprCellEmpety), (), ())
};

} // namespace game
