#pragma once
#include "game/tutorial/hangar/WelcomeTutorial.h"

namespace game {

/// Points at the main menu's battle button, until the player goes into a battle.
class GoToBattleTutorial : public WelcomeTutorial {
public:
    void OnCreated() override;

protected:
    float CharacterYOffset() const override { return -525; }
    std::string MessageKey() const override { return "tutorialMessage_1"; }
    void Init() override;
    engine::Task<> InstantiateTutorialParts() override;
    engine::Routine RefreshingRoutine() override;
    void CloseTutorial() override;
};

} // namespace game
