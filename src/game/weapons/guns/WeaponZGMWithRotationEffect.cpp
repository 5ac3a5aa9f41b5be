/*
 * Adds to the plain shot a flying streak, a delayed effect at the muzzle and a series of sounds.
 * The base class calls the two overrides during a shot, and the drawing one runs only when the
 * shell did not start inside a collider. The delayed effect is planned only after a streak, and
 * heat and reload time decide which one it is.
 */
#include "game/weapons/guns/WeaponZGMWithRotationEffect.h"

#include "engine/math/Rotations.h"
#include "engine/physics/Physics.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/guns/Weapon.h"
#include "game/world/effects/EffectMover.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

namespace {
constexpr float ROOM_FOR_STREAK = 12; ///< metres; it would shine through anything nearer
constexpr float STREAK_START = 2;     ///< metres ahead of the muzzle
} // namespace

void WeaponZGMWithRotationEffect::DrawVisualEffectAfterShot() {
    WeaponZGM::DrawVisualEffectAfterShot();
    SceneObject* sight = ownerVehicle->ShotPoint();
    // With no sight or something within 12 metres of it, the delayed effect is dropped along with
    // the streak.
    if (!sight || Physics::RayCast(sight->Position(), ownerVehicle->LookDirection(), ROOM_FOR_STREAK)) return;
    PlayStreak(*sight);
    PlanEffectAfterStreak();
}

void WeaponZGMWithRotationEffect::PlayStreak(SceneObject& sight) {
    const Vector3 start = shotPoint->Position() + sight.Forward() * STREAK_START;
    const Vector3 aimPoint = ownerVehicle->TargetPosition();
    // The rotation is taken from the shifted start, so the streak still points exactly at the aim
    // point.
    const SceneObject* streak = EffectPoolDispatcher::GetFromPool(
        shotVisualEffectWithRotation, start, LookRotation(aimPoint - start, shotPoint->Up()), true, &sight);
    if (auto* mover = streak ? streak->Get<EffectMover>() : nullptr) mover->SetPointForLook(aimPoint);
}

void WeaponZGMWithRotationEffect::PlanEffectAfterStreak() {
    const Weapon* gun = ownerVehicle->GetWeapon(ownerVehicle->DefaultShellType());
    // The normal effect is the switch for both: without it the overheated one is not planned
    // either.
    if (!gun || !effectsAfterStreakNormal.VisualEffectAfterShotStreak) return;
    const auto fits = [&](const EffectAfterShotStreak& effect) {
        return effect.VisualEffectAfterShotStreak &&
               gun->ReloadingTimeSeconds() >= effect.MinTimeIntervalForEffectAfterShotStreakPlaying;
    };
    // A hot gun whose overheated effect doesn't fit falls back to the normal one. At heat 0.85 and
    // a reload of 2 seconds, minimums of 3 (overheated) and 1 (normal) give the normal effect.
    if (gun->HeatingProgress >= PERCENT_WEAPON_OVEREATING_FOR_PLAY_SPECIFIC_EFFECT &&
        fits(effectsAfterStreakInOverheat)) {
        After(effectsAfterStreakInOverheat.TimeAfterStartShotStreakForAfterShotStreakEffectPlaying,
              On<&WeaponZGMWithRotationEffect::PlayOverheatedEffect>(this));
    } else if (fits(effectsAfterStreakNormal)) {
        After(effectsAfterStreakNormal.TimeAfterStartShotStreakForAfterShotStreakEffectPlaying,
              On<&WeaponZGMWithRotationEffect::PlayNormalEffect>(this));
    }
}

void WeaponZGMWithRotationEffect::PlayShotSounds() {
    SoundSeries{ShotSounds, shotSoundsQuantity, shotSoundsInterval, SHOT_VOLUME, LastShotSounds}.Play(*this,
                                                                                                      shotPoint.Get());
}

} // namespace game
