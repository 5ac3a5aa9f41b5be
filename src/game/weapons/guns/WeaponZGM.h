#pragma once
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/SceneObject.h"
#include "game/data/UsualWeaponTypes.h"
#include "game/weapons/guns/WeaponHand.h"
#include "game/weapons/shells/SoundSet.h"

namespace game {

class PlayableEffectBase;
class Shell;
class VehicleController;

/// The visible gun of one mount of a robot. When to fire is the robot's business.
class WeaponZGM : public engine::Component {
public:
    static constexpr float SHOT_VOLUME = 1.1f;

    /// Finds its robot and tells it what this hand holds.
    void Init();
    /// Fires one shell at the robot's aim point.
    void Shot();
    void PlayShotSound() const;

    UsualWeaponTypes type = UsualWeaponTypes::None;
    WeaponHand hand = WeaponHand::None;
    engine::Ref<engine::SceneObject> shotPoint = engine::needed; ///< the muzzle
    engine::Template<engine::SceneObject> ShotVisualEffect;
    engine::Ref<PlayableEffectBase> PlayableEffectForShoot;
    SoundSet ShotSounds;
    engine::Template<Shell> ShellOrigin; ///< a mount that only aims has none

    BOOST_DESCRIBE_CLASS(WeaponZGM, (engine::Component),
                         (type, hand, shotPoint, ShotVisualEffect, PlayableEffectForShoot, ShotSounds, ShellOrigin), (),
                         ())

protected:
    virtual void CreateAndActivateShell();
    virtual void DrawVisualEffectAfterShot();
    virtual void PlayShotSounds();

    void PlayAtMuzzle(const engine::Template<engine::SceneObject>& effect) const;

    engine::Ref<VehicleController> ownerVehicle;
};

} // namespace game
