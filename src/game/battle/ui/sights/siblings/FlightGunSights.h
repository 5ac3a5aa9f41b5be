/*
 * Declares two sights on top of GunSightModule which differ in how their marks are switched. In
 * the first, the static mark comes on with each ShowStaticGunSight and the aim event alone
 * switches the target mark on. The second remembers the aim state for its turning rings, and ties
 * its static mark to the life of the vehicle: on at appearance and respawn, off at death.
 */
#pragma once
#include "game/battle/ui/sights/GunSightModule.h"
#include "game/battle/ui/sights/siblings/ProgressBarSectored.h"

// The sights with two marks: one where the guns point, one on the target.
namespace game {

/// Its target mark carries the ring of a missile's lock.
class Module_GunSightZY : public GunSightModule {
public:
    engine::Ref<engine::SceneObject> staticGunSightWrapper = engine::needed;
    engine::Ref<engine::SceneObject> targetGunSightWrapper = engine::needed;
    engine::Ref<ProgressBarSectored> targetLockedBar = engine::needed;

    void ShowTargetGunSight(const engine::Vector3& position, float distance) override;
    void HideTargetGunSight() override;
    void ShowStaticGunSight(const engine::Vector3& position) override;
    // Lends the bar out without giving up the reference; the base class answers null here.
    IProgressBar* TargetLockedProgressBar() const override { return targetLockedBar.Get(); }

    BOOST_DESCRIBE_CLASS(Module_GunSightZY, (GunSightModule),
                         (staticGunSightWrapper, targetGunSightWrapper, targetLockedBar), (), ())

private:
    // The sole place that shows the target mark. ShowTargetGunSight does not, so positions that
    // arrive before the aim event move a hidden mark.
    void OnAimChanged(States newState) override { targetGunSightWrapper->SetActive(newState == States::Target); }
    void OnKilled() override { staticGunSightWrapper->SetActive(false); }
};

/// Its target mark is two rings that turn against each other.
class Module_GunSightZN : public GunSightModule {
public:
    engine::Ref<engine::SceneObject> staticGunsight = engine::needed;
    engine::Ref<engine::SceneObject> targetGunsight = engine::needed;
    engine::Ref<engine::Ui2dSprite> innerSprite = engine::needed;
    engine::Ref<engine::Ui2dSprite> outerSprite = engine::needed;
    float innerRotationSpeed = 50; ///< degrees a second
    // The opposite sign is what makes the rings turn against each other.
    float outerRotationSpeed = -50;

    void ShowTargetGunSight(const engine::Vector3& position, float distance) override;
    void HideTargetGunSight() override { targetGunsight->SetActive(false); }
    void ShowStaticGunSight(const engine::Vector3& position) override;

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(Module_GunSightZN, (GunSightModule),
                         (staticGunsight, targetGunsight, innerSprite, outerSprite, innerRotationSpeed,
                          outerRotationSpeed),
                         (), ())

private:
    void OnMainTankAppeared() override;
    void OnAimChanged(States newState) override;
    void OnKilled() override;
    // Undoes OnKilled for the static mark. The target mark waits for the next aim event that
    // reports a target.
    void OnMyTankRespawned() { staticGunsight->SetActive(true); }

    // Set by OnAimChanged alone and not reset by a death; OnFrame therefore also asks whether the
    // target mark is active.
    States state = States::Static;
};

} // namespace game
