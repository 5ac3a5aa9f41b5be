#pragma once
#include "game/tutorial/hangar/Tutorial.h"

namespace game {

/// Points at the back button of a shop, right after the purchase that completed its tutorial. Its maker names both.
class GoBackTutorial : public Tutorial {
public:
    bool IsActive() const override;
    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(GoBackTutorial, (Tutorial), (), (), ())

protected:
    engine::Task<> InstantiateTutorialParts() override;
};

} // namespace game
