/*
 * Shows a turned arrow beside the back button while something was just received, the tutorial
 * finished last is the one in `index`, and the active page is `page`. Neither field is set here,
 * so both must come from outside. Purchases and page changes trigger the check.
 */
#include "game/tutorial/hangar/GoBackTutorial.h"

#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/tutorial/purchases/BuyModuleUpgradeTutorial.h"
#include "game/tutorial/purchases/BuyPatternTutorial.h"
#include "game/tutorial/purchases/BuyVehicleTutorial.h"
#include "game/ui/buttons/MainMenuButtons.h"

namespace game {

using namespace engine;

void GoBackTutorial::OnCreated() {
    // Tutorial::OnCreated is not called, so this step does not claim the shared Tutorial instance.
    holder = Object().Get<game::TutorialHolder>();
    for (const EventId id : {EventId::ModuleReceived, EventId::CamouflageBought, EventId::VehicleInstalled}) {
        bus.Add(id, On<&GoBackTutorial::Refresh>(this), 4);
    }
    bus.Add(EventId::PageChanged, On<&GoBackTutorial::Refresh>(this));
}

bool GoBackTutorial::IsActive() const {
    const BuyVehicleTutorial* vehicleStep = BuyVehicleTutorial::Instance();
    const bool hasReceived = BuyModuleUpgradeTutorial::JustReceivedModule() ||
                             BuyPatternTutorial::JustReceivedCamouflage() ||
                             (vehicleStep && vehicleStep->JustInstalledVehicle);
    // Compares with the tutorial finished last, not the current one as the base does, since the
    // purchase has already completed it.
    return hasReceived && ProfileInfo::RecentlyFinishedTutorialIndex() == index && GUIPager::ActivePageName() == page;
}

Task<> GoBackTutorial::InstantiateTutorialParts() {
    for (int frame = 0; frame < 3; ++frame) co_yield NextFrame;
    const Vector3 offset(BackArrowXOffset(), BackArrowYOffset(), 0);
    StartTask(InstantiateTutorialPart({.anchor = CamAnchors::upperLeft,
                                       .eulerAngles = {0, 0, -135},
                                       .position = MenuButtons().backBtn->Position() + offset,
                                       .partName = "backArrow"}));
}

} // namespace game
