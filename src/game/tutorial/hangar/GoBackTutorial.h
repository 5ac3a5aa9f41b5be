#pragma once
#include "game/tutorial/hangar/Tutorial.h"

namespace game {

/// Points at the back button of a shop, right after the purchase that completed its tutorial. `SetParams` names both.
class GoBackTutorial : public Tutorial {
public:
    bool IsActive() const override;
    void OnCreated() override;

protected:
    engine::Task<> InstantiateTutorialParts() override;
};

} // namespace game
