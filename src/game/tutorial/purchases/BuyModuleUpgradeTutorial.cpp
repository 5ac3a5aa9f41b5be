/*
 * Moves the module step on to the armory, puts an arrow at its Buy button and notes when a module
 * arrives.
 */
#include "game/tutorial/purchases/BuyModuleUpgradeTutorial.h"

#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

void BuyModuleUpgradeTutorial::OnCreated() {
    SingleStep::OnCreated();
    bus.Add(EventId::ModuleReceived, On<&BuyModuleUpgradeTutorial::OnModuleReceived>(this));
}

void BuyModuleUpgradeTutorial::Init() {
    GoToModuleShopTutorial::Init();
    // The base has already called Teach with the main menu's page, so this call must come after
    // it.
    Teach(Tutorials::vehicleUpgrade, TutorialPages::Armory);
}

Task<> BuyModuleUpgradeTutorial::InstantiateTutorialParts() { return InstantiateBuyArrow(ModuleBuyButton()); }

} // namespace game
