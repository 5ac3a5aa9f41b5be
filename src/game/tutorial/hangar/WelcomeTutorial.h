#pragma once
#include "game/tutorial/hangar/Tutorial.h"

namespace game {

/// Base of the steps between the battle tutorial and the first battle, in which the guide of the training ground
/// speaks.
class WelcomeTutorial : public Tutorial {
protected:
    bool IsBattleTutor() const override { return true; }
    float CharacterYOffset() const override { return -425; }
    float MessageXOffset() const override { return -100; }
    float MessageYOffset() const override { return -50; }

    virtual std::string MessageKey() const = 0;
    engine::Task<> InstantiateTutorialParts() override;
    engine::Routine RefreshingRoutine() override;
};

} // namespace game
