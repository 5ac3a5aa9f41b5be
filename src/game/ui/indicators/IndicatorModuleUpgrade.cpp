/*
 * Switches a badge by the state of the profile and looks again whenever the money changes. When
 * the hangar isn't ready at creation, the first look waits for the event that tells of its start.
 */
#include "game/ui/indicators/IndicatorModuleUpgrade.h"

#include "engine/core/SceneObject.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/hangar/HangarController.h"

namespace game {

using namespace engine;

void IndicatorModuleUpgrade::OnCreated() {
    Dispatcher::Subscribe(EventId::ProfileMoneyChange, On<&IndicatorModuleUpgrade::Update>(this));
    if (HangarController::IsReady()) {
        Update();
    } else {
        Dispatcher::Subscribe(EventId::AfterHangarInit, On<&IndicatorModuleUpgrade::Update>(this));
    }
}

void IndicatorModuleUpgrade::Update() {
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    // The null check stands first and ends the chain, so a profile without upgrades just hides the
    // badge.
    _upgradeIndicator->SetActive(upgrades && upgrades->HasMoneyForNextModuleUpgrade() &&
                                 upgrades->IsAnyModuleCanBePurchasedOrDelivered() &&
                                 ProfileInfo::IsVehicleUpgrageTutorialCompleted());
}

} // namespace game
