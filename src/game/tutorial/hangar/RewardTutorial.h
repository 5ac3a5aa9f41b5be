#pragma once
#include "game/tutorial/hangar/WelcomeTutorial.h"

namespace game {

/// The guide on the page of the first reward, until that is confirmed.
class RewardTutorial : public WelcomeTutorial {
public:
    void OnCreated() override;

protected:
    std::string MessageKey() const override { return "tutorialMessageKey_11_23"; }
    void Init() override;
};

} // namespace game
