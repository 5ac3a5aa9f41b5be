/*
 * Tints the view when the player's own vehicle is hit, in three ways that share one overlay
 * sprite. The base class listens for damage events, shows the sprite and hands the hit to the
 * kind's `OnOwnDamage`; the kinds then let the tint drain, by a coroutine or frame by frame,
 * through `Tint`. `isFading` marks a tint in progress, and `Finish` puts the overlay back to its
 * hidden start state.
 */
#include "game/battle/ui/feedback/DamageEffectScreen.h"

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/battle/flow/NewbieProtection.h"
#include "game/battle/net/TankData.h"
#include "game/battle/ui/feedback/OwnDamage.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

/// The damage of a usual hit of that attacker; 0 when he has left.
float ReferenceAttack(const OwnDamage& hit) {
    if (!hit.attacker) return 0;
    const TankData& attacker = *hit.attacker->data;
    const int attack =
        GameFacts::IsGame(Game::Polvrek | Game::Lumisk | Game::Gathmor) ? attacker.attack : attacker.rocketAttack;
    return static_cast<float>(attack) * (hit.victim.data->newbie ? NewbieProtection::NEWBIE_DAMAGE_RATIO : 1);
}

} // namespace

void DamageEffectScreenBase::OnCreated() {
    Finish();
    Dispatcher::Subscribe(EventId::TankDamageApplied, On<&DamageEffectScreenBase::OnVehicleTakesDamage>(this));
}

void DamageEffectScreenBase::OnVehicleTakesDamage(EventId, const EventInfo* info) {
    const auto hit = OwnDamage::FromEvent(info);
    // Hits that come while the component is not running are dropped, so the overlay stays as
    // `Finish` left it.
    if (!hit || !IsRunning()) return;
    sprDamageEffectScreen->Object().SetActive(true);
    OnOwnDamage(*hit);
}

void DamageEffectScreenBase::Finish() {
    // A stopped `Fading` never reaches its own last lines; with the flag left set, no later hit
    // would start it again.
    StopRoutines();
    isFading = false;
    if (!sprDamageEffectScreen) return;
    sprDamageEffectScreen->color = startColor;
    sprDamageEffectScreen->Object().SetActive(false);
}

void DamageEffectScreenBase::Tint(const Color& towards, float share) {
    sprDamageEffectScreen->color = Lerp(startColor, towards, share);
}

void DamageEffectScreen::OnOwnDamage(const OwnDamage& hit) {
    const float share = Ratio(hit.amount, std::max(ReferenceAttack(hit), 0.0f));
    damageProgress += share;
    endColor = Lerp(minEndColor, maxEndColor, share);
    // A running fade reads `endColor` and `damageProgress` anew in each frame, so a further hit
    // changes it without a restart.
    if (!isFading) Start(Fading());
}

Routine DamageEffectScreen::Fading() {
    isFading = true;
    float progress = 0;
    while (progress < 1) {
        progress += fadingInSpeedRatio * Time::Delta();
        Tint(endColor, progress);
        co_yield NextFrame;
    }
    while (progress > 0) {
        // With the default speeds, a `damageProgress` of 0 clears at 10 a second, in 0.1 s; 0.5
        // gives 5.3 a second.
        const float speed = Lerp(maxFadingOutSpeedRatio, minFadingOutSpeedRatio, damageProgress);
        if (HelpTools::Approximately(speed, minFadingOutSpeedRatio, 0.000001f)) damageProgress = 0;
        progress -= speed * Time::Delta();
        Tint(endColor, progress);
        co_yield NextFrame;
    }
    isFading = false;
    lastFadingTime = Time::Now();
}

void DamageEffectScreen::OnFrame() {
    if (damageProgress > 0) damageProgress -= damageProgressDecreasingSpeed * Time::Delta();
    if (!isFading && Time::Now() - lastFadingTime > DISACTIVATION_TIME)
        sprDamageEffectScreen->Object().SetActive(false);
}

void DamageEffectScreenAlt::OnOwnDamage(const OwnDamage& hit) {
    isFading = true;
    // With 1000 armor and a ratio of 0.3, a sum of 300 tints fully and 150 by half.
    maxAccumulatedDamage = static_cast<float>(hit.victim.data->maxArmor) * maxDamageToArmorRatio;
    accumulatedDamage += static_cast<float>(hit.amount);
}

void DamageEffectScreenAlt::Finish() {
    DamageEffectScreenBase::Finish();
    accumulatedDamage = 0;
}

void DamageEffectScreenAlt::OnFrame() {
    if (!isFading) return;
    if (accumulatedDamage <= 0) return Finish();
    accumulatedDamage -= damageDecreasingSpeed * Time::Delta();
    Tint(endColor, Ratio(accumulatedDamage, maxAccumulatedDamage));
}

void DamageEffectScreenAltFixed::OnOwnDamage(const OwnDamage& hit) {
    isFading = true;
    // Set, not added: a hit for a quarter of the armor gives 0.4 + 0.6 * 0.25 = 0.55, which drains
    // in 1.1 s of a `duration` of 2.
    accumulatedDamageRatio =
        PercentColorForMinDamage + (1 - PercentColorForMinDamage) * Clamp01(Ratio(hit.amount, hit.victim.MaxArmor()));
}

void DamageEffectScreenAltFixed::OnFrame() {
    if (!isFading) return;
    // The test of `duration` also keeps the division below from dividing by zero.
    if (accumulatedDamageRatio <= 0 || duration <= 0) return Finish();
    accumulatedDamageRatio -= Time::Delta() / duration;
    Tint(endColor, accumulatedDamageRatio);
}

} // namespace game
