#pragma once
#include "game/battle/ui/sights/GunSightModule.h"

namespace engine {
class Ui2dSlicedSprite;
class Ui2dSprite;
} // namespace engine

namespace game {

class VehicleController;

/// A cross between two braces that close as the gun reloads, and a frame around a locked target.
class Module_GunSightZR : public GunSightModule {
public:
    engine::Ref<engine::SceneObject> gunsightWrapper = engine::needed;
    engine::Ref<engine::Ui2dSprite> leftBrace = engine::needed;
    engine::Ref<engine::Ui2dSprite> rightBrace = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprCrosshair = engine::needed;
    float additiveX = 40; ///< how much wider each brace stands right after a shot
    engine::Ref<engine::SceneObject> targetLockGunsightWrapper = engine::needed;
    engine::Ref<engine::Ui2dSlicedSprite> targetLockGunsight = engine::needed;
    engine::Vector2 minTargetLockGunsightSize{};

    void ShowTargetGunSight(const engine::Vector3& position, float distance) override;
    void HideTargetGunSight() override { gunsightWrapper->SetActive(false); }
    void ShowStaticGunSight(const engine::Vector3& position) override;

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(Module_GunSightZR, (GunSightModule),
                         (gunsightWrapper, leftBrace, rightBrace, sprCrosshair, additiveX, targetLockGunsightWrapper,
                          targetLockGunsight, minTargetLockGunsightSize),
                         (), ())

private:
    void OnAimChanged(States newState) override;
    void OnTargetLockChanged(EventId id, const EventInfo* info);
    void PlaceBraces(float reloadingProgress);
    void FrameLockedTarget();

    float initialPos = 0; ///< of the right brace, with a loaded gun
    engine::Ref<VehicleController> lockedTarget;
    States state = States::Static;
};

} // namespace game
