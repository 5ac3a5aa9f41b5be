/*
 * Invites the player from the main menu to the module shop until a vehicle has an upgraded module.
 * The levels in the profile decide both whether the step is active and whether Init marks the
 * tutorial as accomplished. Buying and receiving a module each cause a refresh.
 */
#include "game/tutorial/purchases/GoToModuleShopTutorial.h"

#include "game/community/scores/ScoresController.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/ui/buttons/MainMenuButtons.h"

namespace game {

using namespace engine;

bool GoToModuleShopTutorial::HasUpgradedModule() {
    // A single level of 1 on a single vehicle is enough: levels 0, 0, 1 give true, while all zeros
    // or an empty profile give false.
    return std::ranges::any_of(*ProfileInfo::vehicleUpgrades, [](const auto& vehicle) {
        return std::ranges::any_of(vehicle.second->moduleLevels, [](const auto& level) { return level.second >= 1; });
    });
}

// The index is not asked: the purchase moves it on while the module is still on its way.
bool GoToModuleShopTutorial::IsActive() const { return !HasUpgradedModule() && GUIPager::ActivePageName() == page; }

void GoToModuleShopTutorial::OnCreated() {
    Tutorial::OnCreated();
    bus.Add(EventId::ModuleBought, On<&GoToModuleShopTutorial::Refresh>(this));
    bus.Add(EventId::ModuleReceived, On<&GoToModuleShopTutorial::Refresh>(this));
}

void GoToModuleShopTutorial::Init() {
    Tutorial::Init();
    // A profile that already has a module counts as having finished this tutorial, even if its
    // steps were never shown.
    if (HasUpgradedModule()) (*ProfileInfo::accomplishedTutorials)[Tutorials::vehicleUpgrade] = true;
    Teach(Tutorials::vehicleUpgrade, TutorialPages::MainMenu);
}

Task<> GoToModuleShopTutorial::InstantiateTutorialParts() {
    const auto tutor = StartTask(InstantiateInvitation("tutorialMessage_2", MenuButtons().moduleShopBtn));
    co_yield Until(tutor);
    // The result is read only after the wait. A null one means that there is no guide, and then
    // the invitation has made no arrow either.
    if (!tutor.Result()) Log::Error("GoToModuleShopTutorial. character is null!");
}

Routine GoToModuleShopTutorial::RefreshingRoutine() {
    return RefreshOver({typeid(ScoresController)}, VoiceEventKey::VehicleUpgradeLesson);
}

} // namespace game
