#pragma once
#include "game/weapons/guns/WeaponZGM.h"

namespace game {

/// Smoke or sparks at the muzzle when a burst is over.
struct EffectAfterShotStreak {
    engine::Template<engine::SceneObject> VisualEffectAfterShotStreak;
    float TimeAfterStartShotStreakForAfterShotStreakEffectPlaying = 0; ///< seconds from the shot
    float MinTimeIntervalForEffectAfterShotStreakPlaying = 0;          ///< guns that reload faster show none

    BOOST_DESCRIBE_CLASS(EffectAfterShotStreak, (),
                         (VisualEffectAfterShotStreak, TimeAfterStartShotStreakForAfterShotStreakEffectPlaying,
                          MinTimeIntervalForEffectAfterShotStreakPlaying),
                         (), ())
};

/// A gun whose shot looks and sounds like a burst: a streak flies towards the aim point, and the muzzle smokes by its
/// heat.
class WeaponZGMWithRotationEffect : public WeaponZGM {
public:
    static constexpr float PERCENT_WEAPON_OVEREATING_FOR_PLAY_SPECIFIC_EFFECT = 0.8f;

    engine::Template<engine::SceneObject> shotVisualEffectWithRotation;
    EffectAfterShotStreak effectsAfterStreakNormal;
    EffectAfterShotStreak effectsAfterStreakInOverheat;
    SoundSet LastShotSounds; ///< for the end of a burst
    int shotSoundsQuantity = 1;
    float shotSoundsInterval = 0.2f; ///< seconds

    BOOST_DESCRIBE_CLASS(WeaponZGMWithRotationEffect, (WeaponZGM),
                         (shotVisualEffectWithRotation, effectsAfterStreakNormal, effectsAfterStreakInOverheat,
                          LastShotSounds, shotSoundsQuantity, shotSoundsInterval),
                         (), ())

protected:
    void DrawVisualEffectAfterShot() override;
    void PlayShotSounds() override;

private:
    void PlayStreak(engine::SceneObject& sight);
    void PlanEffectAfterStreak();
    void PlayNormalEffect() { PlayAtMuzzle(effectsAfterStreakNormal.VisualEffectAfterShotStreak); }
    void PlayOverheatedEffect() { PlayAtMuzzle(effectsAfterStreakInOverheat.VisualEffectAfterShotStreak); }
};

} // namespace game
