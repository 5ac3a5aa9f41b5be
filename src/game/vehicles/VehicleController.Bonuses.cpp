// What the bonuses from the ground give: silver, gold and experience as announced, a can of fuel, all the health.
#include "game/vehicles/VehicleController.h"

#include "game/battle/flow/GameManager.h"
#include "game/battle/flow/GoldRush.h"
#include "game/battle/flow/ScoreCounter.h"
#include "game/battle/ui/Notifier.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/services/analytics/CustomEventHitBuilder.h"
#include "game/services/analytics/GoogleAnalyticsWrapper.h"

namespace game {

using namespace engine;

namespace {

// Sends one event with the map as action, the subject as label and the player's level as value;
// `id` takes either a bonus type or a vehicle.
void LogPickUp(GAEvent::Subject subject, auto id) {
    GoogleAnalyticsWrapper::LogEvent(CustomEventHitBuilder()
                                         .SetParameter(GAEvent::Category::PickedUpBonus)
                                         .SetParameter<GAEvent::Action>()
                                         .SetSubject(GAEvent::Subject::MapName, GameManager::CurrentMap())
                                         .SetParameter<GAEvent::Label>()
                                         .SetSubject(subject, id)
                                         .SetValue(ProfileInfo::Level()));
}

} // namespace

/// Reload, boost and attack come as timed effects instead.
void VehicleController::TakeBonus(BonusType bonusType, int amount) {
    if (!IsMine()) return;
    switch (bonusType) {
        case BonusType::Silver: TakeSilverBonus(amount); break;
        case BonusType::Gold: TakeGoldBonus(amount); break;
        case BonusType::Experience: TakeExperienceBonus(amount); break;
        case BonusType::Fuel: TakeFuelBonus(); break;
        case BonusType::Health: TakeHealthBonus(); break;
        case BonusType::GoldRush:
            // Replaces the amount passed in, so that the notice below shows the award itself.
            amount = GoldRush::Award();
            TakeGoldRushBonus();
            break;
        // Nothing is given here, yet the pick-up is still logged and announced below.
        default: break;
    }
    // Bots get this far and may gain experience or health, but the statistics and the notice
    // belong to the player.
    if (IsBot()) return;
    LogPickUp(GAEvent::Subject::BonusType, bonusType);
    LogPickUp(GAEvent::Subject::VehicleID, ProfileInfo::InstalledVehicle());
    Notifier::ShowBonus(bonusType, amount);
}

void VehicleController::TakeSilverBonus(int amount) {
    // Stricter than the check in TakeBonus: a bot's find must not be paid into the player's
    // profile.
    if (!IsMain()) return;
    // The balance changes before the event, so that listeners find the new sum in the profile.
    ProfileInfo::ReplenishBalance(Price::Silver(amount));
    Dispatcher::Send(EventId::SilverAcquired, EventInfo_I(amount));
}

void VehicleController::TakeGoldBonus(int amount) {
    if (!IsMain()) return;
    ProfileInfo::ReplenishBalance(Price::Gold(amount));
    Dispatcher::Send(EventId::GoldAcquired, EventInfo_I(amount));
}

void VehicleController::TakeExperienceBonus(int amount) {
    if (!IsMine()) return;
    // Bots score as well; only the announcement is limited to the main vehicle.
    ScoreCounter::ScoreInto(*this, amount);
    if (IsMain()) Dispatcher::Send(EventId::ExperienceAcquired, EventInfo_I(amount));
}

void VehicleController::TakeFuelBonus() {
    // Always one can; this method changes no stock itself and only announces it.
    if (IsMain()) Dispatcher::Send(EventId::FuelAcquired, EventInfo_I(1));
}

void VehicleController::TakeHealthBonus() {
    if (!IsMine() || !isAvailable) return; // who has died meanwhile stays dead
    // Set before sending, so that the others receive the full value.
    SetArmor(MaxArmor());
    SendNewArmorForAllWithNetwork();
}

} // namespace game
