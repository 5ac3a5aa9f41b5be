#pragma once
#include "game/vehicles/flight/FlightController.h"
#include "game/weapons/aiming/AimPointInfo.h"

namespace game {

/// What aeroplane and helicopter share: they capture the nearest vehicle ahead of the gun by themselves, and launch
/// guided missiles at it from every client's copy.
class MissileCarrier : public FlightController {
public:
    mutable engine::Ref<engine::SceneObject> indicatorPoint;
    std::vector<engine::Ref<engine::SceneObject>> rocketLaunchPoints; ///< used in turn
    engine::Asset<engine::AudioClip> rocketGuidanceSound;

    /// A target is kept while it can be captured, also when another comes nearer.
    void Aiming() override;
    /// Only a vehicle within `checkedSqrTargetDistance`, which then becomes its own.
    virtual bool TargetCanBeCaptured(const VehicleController* vehicle, float& checkedSqrTargetDistance) const;
    /// The nearest one that can be captured.
    VehicleController* GetPossibleTarget() const;
    /// On the owner: has every copy fire it.
    virtual void UseSecondaryWeapon(ShellType shellType);

    void InitAimingController() override {}
    engine::Task<> OnNetworkInstantiate(engine::MessageInfo info) override;

    BOOST_DESCRIBE_CLASS(MissileCarrier, (FlightController), (indicatorPoint, rocketLaunchPoints, rocketGuidanceSound),
                         (), ())

protected:
    Vector3 IndicatorDeltaOffset() const override { return {0, 5, 0}; }
    engine::SceneObject* IndicatorPoint() const override { return CachedChild(indicatorPoint, "IndicatorPoint"); }

    void SetEngineAudio() override; ///< they have no sound controller in any product

    virtual void OnSecondaryWeaponUsed(EventId eventId, const EventInfo* info) = 0;
    /// Registers the shot, ready or not, and sends the shell on its way.
    void Launch(ShellType shellType, int targetId, Vector3 aimPointLocalToTarget);
    virtual engine::SceneObject* NextLaunchPoint(ShellType shellType);
    /// A loop that the pilot hears from all sides.
    engine::AudioSource* AddCockpitLoop(const engine::Asset<engine::AudioClip>& clip);

    AimPointInfo aimPointInfo;
    engine::Ref<engine::AudioSource> rocketGuidanceAudio;

private:
    VehicleController* FindNearestTarget(float& sqrDistance) const;
    engine::Task<> DoSecondaryFireAsync(ShellType shellType, int targetId, Vector3 aimPointLocalToTarget);

    int currentRocketLaunchPointIndex = 0;
    float sqrMaxAimDistance = 0;
    float minAimAngleCos = 0;
};

} // namespace game
