#pragma once
#include "engine/core/Component.h"

namespace game {

/// Takes the place of a battle on a map that has none yet: shows the scene and leads back to the hangar.
class BattleStandIn : public engine::Component {
public:
    void OnStarted() override;
    void OnFrame() override;
    void Leave();

    BOOST_DESCRIBE_CLASS(BattleStandIn, (engine::Component), (Leave), (), ())
};

} // namespace game
