#pragma once
#include "game/tutorial/kinds/BattleTutorialFlights_PC.h"

namespace game {

/// The aeroplane's lessons for keys, with its missile drill.
class BattleTutorialAircrafts_PC : public BattleTutorialFlights_PC {
public:
    BOOST_DESCRIBE_CLASS(BattleTutorialAircrafts_PC, (BattleTutorialFlights_PC), (), (), ())

protected:
    engine::Routine MoveLesson() override;
    engine::Routine ThrottleLesson() override;
    engine::Routine FireLesson() override;
};

} // namespace game
