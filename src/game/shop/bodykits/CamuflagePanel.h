#pragma once
#include "game/shop/frame/PanelBase.h"

namespace game {

/// The camouflage that the installed vehicle wears.
class CamuflagePanel : public PanelBase {
public:
    void InitParam() override;

    engine::Ref<engine::Ui2dSprite> sprImageCamouflage = engine::needed;

    BOOST_DESCRIBE_CLASS(CamuflagePanel, (PanelBase), (sprImageCamouflage), (), ())
};

} // namespace game
