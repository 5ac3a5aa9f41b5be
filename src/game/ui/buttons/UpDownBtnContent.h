#pragma once
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"

namespace game {

/// What stands on a button.
class UpDownBtnContent : public engine::Component {
public:
    engine::Ref<engine::Ui2dTextMesh> txtLbl; ///< not read
    engine::Ref<engine::Ui2dSprite> spr;      ///< not read

    BOOST_DESCRIBE_CLASS(UpDownBtnContent, (engine::Component), (txtLbl, spr), (), ())
};

} // namespace game
