#pragma once
#include "game/battle/ui/sights/GunSightModule.h"

namespace game {

/// One mark that glides between where the vehicle looks and the enemy that it aims at.
class Module_GunSightZL : public GunSightModule {
public:
    engine::Ref<engine::SceneObject> gunsightWrapper = engine::needed;
    float staticSpeed = 5; ///< of the remaining way, a second

    void ShowTargetGunSight(const engine::Vector3& position, float distance) override;
    void ShowStaticGunSight(const engine::Vector3& position) override;
    void HideStaticGunSight() override { gunsightWrapper->SetActive(false); }

    void OnCreated() override;
    void OnLateFrame() override;

    BOOST_DESCRIBE_CLASS(Module_GunSightZL, (GunSightModule), (gunsightWrapper, staticSpeed), (), ())

private:
    void OnMainTankAppeared() override;
    void OnAimChanged(States newState) override;
    void OnKilled() override { HideStaticGunSight(); }
    void OnTankRespawned(EventId id, const EventInfo* info);
    void ShowAnew();

    States state = States::Static;
    bool instantlySetPosition = false;
};

} // namespace game
