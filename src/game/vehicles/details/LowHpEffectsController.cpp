/*
 * Puts two copies of an effect group on the vehicle and feeds them a share of armour, where 1
 * stands for undamaged. The first copy follows the real share, while the second stays at 1 until
 * health is critical. Changes of health or availability refresh both, a kill clears them, and
 * joining the battle clears and then refreshes them. The handlers are subscribed only once both
 * groups exist, so they use them unchecked.
 */
#include "game/vehicles/details/LowHpEffectsController.h"

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/random/Random.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/scene/TransformExtensions.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

// A share of the full armour, with the limit included: 20 left of 1000 is critical, 21 is not.
constexpr float CRITICAL_HEALTH = 0.02f;
// Given to the second group in place of the real share, so it reacts as if a tenth were left.
constexpr float SECONDARY_VALUE_WHEN_CRITICAL = 0.1f;

} // namespace

void LowHpEffectsController::OnCreated() {
    vehicle = Object().GetAbove<VehicleController>();
    // Points set in the template win over the search. With none at all the setup ends here, since
    // picking a point below needs at least one.
    if (pointsForEffect.empty() && FindAllPointsForLowHpEffectsInVehicleControllerHierarchy() == 0)
        return Log::Error("{} has no point for the effects of low health", Object().name);
    CreateEffectsInRandomPoints();
    Dispatcher::Subscribe(EventId::TankHealthChanged, On<&LowHpEffectsController::OnTankHealthChanged>(this));
    // The same handler serves both events, so this one too must carry an EventInfo_II with the
    // player id first.
    Dispatcher::Subscribe(EventId::TankAvailabilityChanged, On<&LowHpEffectsController::OnTankHealthChanged>(this));
    Dispatcher::Subscribe(EventId::TankKilled, On<&LowHpEffectsController::OnTankKilled>(this));
    Dispatcher::Subscribe(EventId::TankJoinedBattle, On<&LowHpEffectsController::OnTankJoinedBattle>(this));
}

void LowHpEffectsController::OnDestroyed() {
    Dispatcher::Unsubscribe(EventId::TankHealthChanged, On<&LowHpEffectsController::OnTankHealthChanged>(this));
    Dispatcher::Unsubscribe(EventId::TankAvailabilityChanged, On<&LowHpEffectsController::OnTankHealthChanged>(this));
    Dispatcher::Unsubscribe(EventId::TankKilled, On<&LowHpEffectsController::OnTankKilled>(this));
    Dispatcher::Unsubscribe(EventId::TankJoinedBattle, On<&LowHpEffectsController::OnTankJoinedBattle>(this));
}

int LowHpEffectsController::FindAllPointsForLowHpEffectsInVehicleControllerHierarchy() {
    const auto found = TransformExtensions::FindChildsInHierarchyByPartOfName(vehicle->Object(),
                                                                              START_NAME_PART_POINTS_FOR_LOW_HP_EFFECT);
    pointsForEffect.assign(found.begin(), found.end());
    return static_cast<int>(pointsForEffect.size());
}

void LowHpEffectsController::CreateEffectsInRandomPoints() {
    const int count = static_cast<int>(pointsForEffect.size());
    const auto place = [&](int point) {
        auto& group = Content::Instantiate(*reactOnParametrEffectsGroupTemplate, pointsForEffect[point].Get());
        // A new group starts as undamaged, whatever its template holds, until the first health
        // arrives.
        group.SetActualParametrValue(1);
        return &group;
    };
    const int first = Random::Range(0, count);
    currentHpEffects = place(first);
    // The next point in the list, wrapping at the end: with 4 points and first at 3, it is (3 + 1)
    // % 4 = 0. With a single point both groups share it.
    secondaryHpEffects = place((first + 1) % count);
}

/// Or came into play: a hidden one can't smoke yet.
void LowHpEffectsController::OnTankHealthChanged(EventId, const EventInfo* info) {
    // The data is tested first, as the event may come before this vehicle has any.
    if (vehicle->data && As<EventInfo_II>(info).int1 == vehicle->PlayerId()) ShowHealth();
}

void LowHpEffectsController::ShowHealth() {
    if (vehicle->Armor() < 1) return; // a wreck, or one whose new life is seen before its new health is heard of
    const float health = Ratio(static_cast<float>(vehicle->Armor()), static_cast<float>(vehicle->MaxArmor()));
    currentHpEffects->SetActualParametrValue(health);
    secondaryHpEffects->SetActualParametrValue(health <= CRITICAL_HEALTH ? SECONDARY_VALUE_WHEN_CRITICAL : 1);
}

void LowHpEffectsController::OnTankKilled(EventId, const EventInfo* info) {
    if (As<EventInfo_III>(info).int1 == vehicle->PlayerId()) StopAndClearEffects();
}

void LowHpEffectsController::OnTankJoinedBattle(EventId, const EventInfo* info) {
    if (As<EventInfo_I>(info).int1 != vehicle->PlayerId()) return;
    // Removes what an earlier life left behind. If the armour is below 1, ShowHealth returns early
    // and both groups stay at 1.
    StopAndClearEffects();
    ShowHealth(); // after a lost line he is as badly damaged as before
}

void LowHpEffectsController::StopAndClearEffects() {
    // The values go back before the clearing, so that the old damage doesn't bring out new
    // particles afterwards.
    currentHpEffects->SetActualParametrValue(1);
    secondaryHpEffects->SetActualParametrValue(1);
    currentHpEffects->Clear();
    secondaryHpEffects->Clear();
}

} // namespace game
