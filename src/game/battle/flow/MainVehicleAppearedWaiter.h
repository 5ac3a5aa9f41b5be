#pragma once
#include "engine/core/Component.h"

namespace game {

/// Gives up on a battle in which the player's vehicle does not appear. Each room that he tries has its own time.
class MainVehicleAppearedWaiter : public engine::Component {
public:
    static constexpr float MAX_WAIT_MAIN_TANK_APPEARED_WAITING = 15; ///< seconds

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(MainVehicleAppearedWaiter, (engine::Component), (), (), ())

private:
    void OnMainTankAppeared() { isMainTankAppeared = true; }
    void StartAnew();
    engine::Routine Wait();

    bool isMainTankAppeared = false;
};

} // namespace game
