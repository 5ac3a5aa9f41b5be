#pragma once
#include "game/tutorial/hangar/WelcomeTutorial.h"

namespace game {

/// The guide on the page of the name, until one is entered or that is put off.
class EnterNameTutorial : public WelcomeTutorial {
public:
    static bool IsNameSettled();

    bool IsActive() const override { return !IsNameSettled() && Tutorial::IsActive(); }
    void OnCreated() override;

protected:
    std::string MessageKey() const override { return "tutorialMessage_0"; }
    void Init() override;
};

} // namespace game
