/*
 * Shows where hits on the player come from. The manager passes each hit to the indicator that
 * already follows the attacker, or else to a free one. From then on the indicator turns its arrow
 * towards him every frame, waits out a delay and fades, until Clear drops the attacker and so
 * frees it for another. The damage numbers take turns on a set of labels, with sortingOrder
 * recording their age.
 */
#include "game/battle/ui/feedback/AttackDirectionIndicatorMulti.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/random/Random.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/feedback/OwnDamage.h"
#include "game/battle/ui/feedback/ScreenDirection.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

bool IsLabelShown(const Ref<Ui2dTextMesh>& label) { return label->Object().IsSwitchedOn(); }

} // namespace

Vector3 AttackDirectionIndicatorMulti::CalcShotDirection(const VehicleController& attacker) {
    // The player's own vehicle has no direction to itself, so a point ahead of its turret, or of
    // the vehicle if it has none, stands in as the origin.
    if (&attacker != BattleController::MyVehicle()) return CalcShotDirection(attacker.Object().Position());
    const SceneObject& turret = attacker.Turret() ? *attacker.Turret() : attacker.Object();
    return CalcShotDirection(turret.Position() + attacker.LookDirection());
}

Vector3 AttackDirectionIndicatorMulti::CalcShotDirection(const Vector3& attackerPosition) {
    const VehicleController* myVehicle = BattleController::MyVehicle();
    if (!myVehicle) return UP;
    const SceneObject* look = myVehicle->CameraInModelLookDirection();
    return ScreenDirection(look ? *look : myVehicle->Object(), attackerPosition);
}

void AttackDirectionIndicatorMulti::OnCreated() {
    // Read before any hit changes the orders: the first label's value becomes the rank of the
    // newest number.
    if (!damageLbls.empty()) actualDamageLabelSortingOrder = damageLbls.front()->sortingOrder;
    Clear();
    // Reconnecting only drops the attacker; OnFrame then finds none and fades the arrow out at the
    // faster speed.
    Dispatcher::Subscribe(EventId::BeforeReconnecting, On<&AttackDirectionIndicatorMulti::OnReconnect>(this));
}

void AttackDirectionIndicatorMulti::Clear() {
    attacker = nullptr;
    sprIndicator->Object().SetActive(false);
    for (const Ref<Ui2dTextMesh>& label : damageLbls) {
        if (label) label->Object().SetActive(false);
    }
}

void AttackDirectionIndicatorMulti::Indicate(VehicleController& newAttacker, int damage) {
    // Another hit by the same attacker keeps the earlier numbers on screen; a new attacker must
    // not inherit them.
    if (attacker != &newAttacker) Clear();
    attacker = &newAttacker;
    newDamageLbl = GetNextDamageLbl();
    if (newDamageLbl) {
        newDamageLbl->SetText(std::to_string(damage));
        newDamageLbl->color.a = INITIAL_FADE_VALUE;
    }
    PositionLabels();
    sprIndicator->Object().SetActive(true);
    sprIndicator->color.a = INITIAL_FADE_VALUE;
    fadeDelay = duration;
}

// Takes the first label if it is hidden, else a random hidden one. If all are shown, it reuses the
// one with the lowest sortingOrder, which is the oldest.
Ref<Ui2dTextMesh> AttackDirectionIndicatorMulti::GetNextDamageLbl() {
    if (damageLbls.empty()) return nullptr;
    Ref<Ui2dTextMesh> next = damageLbls.front();
    if (IsLabelShown(next)) {
        std::vector<Ref<Ui2dTextMesh>> hidden = damageLbls;
        std::erase_if(hidden, IsLabelShown);
        next = hidden.empty() ? std::ranges::min(damageLbls, {}, [](const auto& label) { return label->sortingOrder; })
                              : hidden[static_cast<std::size_t>(Random::Range(0, static_cast<int>(hidden.size())))];
    }
    // The shown labels sink by one before the new one takes the top. With a top of 10, three hits
    // leave orders 8, 9 and 10; reusing the 8 for a fourth gives 8, 9 and 10 again.
    for (const Ref<Ui2dTextMesh>& label : damageLbls) {
        if (IsLabelShown(label)) --label->sortingOrder;
    }
    next->Object().SetActive(true);
    next->sortingOrder = actualDamageLabelSortingOrder;
    return next;
}

void AttackDirectionIndicatorMulti::PositionLabels() {
    PointUpAlong(*wrapper, CalcShotDirection(*attacker));
    // The wrapper turns the labels along with the arrow, so they are set upright again after it.
    for (const Ref<Ui2dTextMesh>& label : damageLbls) PointUpAlong(label->Object(), UP);
}

void AttackDirectionIndicatorMulti::OnFrame() {
    if (!sprIndicator->Object().IsSwitchedOn()) return;
    // The arrow keeps its last direction here, as there is no valid attacker to point at.
    if (!attacker || !attacker->IsAvailable()) return FadingStep(INDICATOR_WITH_MISS_TARGET_FADE_SPEED_COEFF);
    PositionLabels();
    FadingStep(1);
}

void AttackDirectionIndicatorMulti::FadingStep(float fadeSpeed) {
    // The step is a share of the whole fade, and the delay is counted in the same unit. With the
    // defaults a frame of 0.05 s gives 0.1, so the delay of 1.5 lasts 0.75 s and the fade another
    // 0.5 s. A fadeOutDuration of 0 gives a step of 1 and avoids the division.
    const float step = fadeOutDuration > 0 ? Time::Delta() / fadeOutDuration * fadeSpeed : 1;
    if (fadeDelay > 0) {
        fadeDelay -= step;
    } else if (const float alpha = sprIndicator->color.a - step; alpha >= 0) {
        sprIndicator->color.a = alpha;
        if (newDamageLbl) newDamageLbl->color.a = alpha;
    } else {
        Clear();
    }
    for (const Ref<Ui2dTextMesh>& label : damageLbls) {
        // Older numbers fade from the moment a newer one replaces them, without waiting for the
        // delay; the newest fades together with the arrow above.
        if (label == newDamageLbl || !IsLabelShown(label)) continue;
        label->color.a -= step;
        if (label->color.a < 0) label->Object().SetActive(false);
    }
}

void AttackDirectionIndicatorMultiManager::OnCreated() {
    Dispatcher::Subscribe(EventId::TankDamageApplied,
                          On<&AttackDirectionIndicatorMultiManager::DetermineAtackDirectrion>(this));
}

void AttackDirectionIndicatorMultiManager::DetermineAtackDirectrion(EventId, const EventInfo* info) {
    const auto hit = OwnDamage::FromEvent(info);
    if (!hit || !hit->attacker || !IsRunning()) return;
    // Looks for the attacker's own arrow first, or a second hit would take up another one for him.
    auto chosen = std::ranges::find(indicators, hit->attacker, [](const auto& one) { return one->GetAttacker(); });
    if (chosen == indicators.end())
        chosen = std::ranges::find_if(indicators, [](const auto& one) { return one->CheckAvailability(); });
    // If all arrows are taken by other attackers, the hit is not shown.
    if (chosen != indicators.end()) (*chosen)->Indicate(*hit->attacker, hit->amount);
}

} // namespace game
