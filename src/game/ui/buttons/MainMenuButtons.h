#pragma once
#include "engine/core/Component.h"

namespace game {

/// Where the buttons of the main menu stand, for the pointers of the tutorials.
class MainMenuButtons : public engine::Component {
public:
    using Place = engine::Ref<engine::SceneObject>;
    Place vehicleShopBtn;
    Place moduleShopBtn;
    Place patternShopBtn;
    Place decalShopBtn; ///< not read
    Place goToBattleBtn;
    Place backBtn;

    BOOST_DESCRIBE_CLASS(MainMenuButtons, (engine::Component),
                         (vehicleShopBtn, moduleShopBtn, patternShopBtn, decalShopBtn, goToBattleBtn, backBtn), (), ())
};

} // namespace game
