#pragma once
#include "game/tutorial/purchases/PurchaseTutorial.h"

namespace game {

/// Points at the main menu's button of the armory until a module has arrived. Base of the steps of the first upgrade.
class GoToModuleShopTutorial : public PurchaseTutorial {
public:
    static bool HasUpgradedModule(); ///< on any vehicle

    bool IsActive() const override;
    void OnCreated() override;

protected:
    void Init() override;
    engine::Task<> InstantiateTutorialParts() override;
    engine::Routine RefreshingRoutine() override;
};

} // namespace game
