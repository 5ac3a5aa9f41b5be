#pragma once
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/shop/actionboxes/ActionBoxBase.h"

namespace game {

/// Says from which level an item can be had.
class HangarInaccessibleBox : public ActionBoxBase, public IActionBox_Inaccessible {
public:
    void SetLevel(const std::string& text) override {
        if (lblLevel) lblLevel->SetText(text);
    }

    engine::Ref<engine::Ui2dTextMesh> lblLevel;

    BOOST_DESCRIBE_CLASS(HangarInaccessibleBox, (ActionBoxBase), (lblLevel), (), ())
};

} // namespace game
