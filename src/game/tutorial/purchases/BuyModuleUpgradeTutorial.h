#pragma once
#include "game/tutorial/purchases/GoToModuleShopTutorial.h"
#include "game/tutorial/purchases/SingleStep.h"

namespace game {

/// Points at the armory's button that buys the first module, and then delivers it.
class BuyModuleUpgradeTutorial : public SingleStep<BuyModuleUpgradeTutorial, GoToModuleShopTutorial> {
public:
    /// A module has arrived while this step existed; false without the step.
    static bool JustReceivedModule() { return HasInstance() && Instance()->justReceivedModule; }

    void OnCreated() override;

protected:
    void Init() override;
    engine::Task<> InstantiateTutorialParts() override;
    engine::Routine RefreshingRoutine() override { return RefreshArrows(); }

private:
    void OnModuleReceived() { justReceivedModule = true; }

    bool justReceivedModule = false;
};

} // namespace game
