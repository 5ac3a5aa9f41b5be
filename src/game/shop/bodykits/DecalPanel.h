#pragma once
#include "game/shop/frame/PanelBase.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// What the decal of the installed vehicle gives, in percent.
class DecalPanel : public PanelBase {
public:
    void InitParam() override;

    engine::Ref<engine::SceneObject> consumBlok = engine::needed; ///< holds all below
    // A decal with one gain
    engine::Ref<engine::Ui2dTextMesh> param1 = engine::needed;
    engine::Ref<engine::SceneObject> armor = engine::needed; ///< the icon of odd ids
    engine::Ref<engine::SceneObject> speed = engine::needed; ///< the icon of even ids
    // One with two
    engine::Ref<engine::SceneObject> all = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> param2 = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> param3 = engine::needed;

    BOOST_DESCRIBE_CLASS(DecalPanel, (PanelBase), (consumBlok, param1, armor, speed, all, param2, param3), (), ())
};

} // namespace game
