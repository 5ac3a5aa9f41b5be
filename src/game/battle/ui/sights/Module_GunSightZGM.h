#pragma once
#include "game/battle/ui/sights/GunSightModule.h"

namespace game {

/// The robots' sight: it rests at its place on the screen, and glides onto the enemy that is aimed at.
class Module_GunSightZGM : public GunSightModule {
public:
    enum class States { Static = 1, Target = 2 };

    engine::Ref<engine::SceneObject> gunsightRoot = engine::needed;    ///< moved and switched
    engine::Ref<engine::SceneObject> defaultPosition = engine::needed; ///< where it rests
    engine::Ref<engine::SceneObject> gunsightActivePicture = engine::needed;
    engine::Ref<engine::SceneObject> gunsightDisactivePicture = engine::needed;

    void ShowTargetGunSight(const engine::Vector3& position, float distance) override;
    void ShowStaticGunSight(const engine::Vector3& position) override;
    void HideStaticGunSight() override { SetGunRootActive(false); }

    States State() const { return state; }
    void SetState(States newState);
    bool GunRootActive() const { return gunRootVisible; }
    void SetGunRootActive(bool visible);
    /// Also hides the sight when the point lies behind the camera or well beside the screen, and shows it otherwise.
    engine::Vector3 PositionFrom3DCameraToGUI(const engine::Vector3& point);
    /// Or onto the kept target.
    void MoveStaticGunSightToDefaultPosition();

    void OnCreated() override;
    void OnLateFrame() override;

    BOOST_DESCRIBE_CLASS(Module_GunSightZGM, (GunSightModule),
                         (gunsightRoot, defaultPosition, gunsightActivePicture, gunsightDisactivePicture), (), ())

private:
    void MoveStatic(const engine::Vector3& place);
    void Glide(const engine::Vector3& place);
    void OnMainTankAppeared() override;
    void OnAimChanged(GunSightModule::States aim) override;
    void OnKilled() override { SetGunRootActive(false); }
    void OnTankRespawned(EventId id, const EventInfo* info);

    engine::Vector3 actualPosition{}; ///< the goal of the target sight, which the root follows
    float targetInStackTime = 0;      ///< seconds for which new goals were held back
    States state = States::Static;
    bool instantlySetPosition = false;
    bool gunRootVisible = true;
};

} // namespace game
