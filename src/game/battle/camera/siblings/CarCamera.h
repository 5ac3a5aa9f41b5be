#pragma once
#include "engine/core/Layers.h"
#include "game/battle/camera/BattleCamera.h"

namespace game {

class CarController;

/// The chase camera of cars: behind the direction of the turret, in front of obstacles, at the gun when zoomed.
/// It starts disabled and moves once it is enabled.
class CarCamera : public BattleCamera {
public:
    static CarCamera* Instance() { return dynamic_cast<CarCamera*>(BattleCamera::Instance()); }

    engine::LayerMask hitMask;   ///< obstacles
    float speed = 3;             ///< share of the way to its place, a second
    float moveTowardsSpeed = 18; ///< metres a second, in front of an obstacle
    float sphereCastRadius = 0.3f;
    float correctCamDistance = 1; ///< metres that it keeps from an obstacle

    void ReturnToStart() override;

    void OnCreated() override;
    void OnLateFrame() override;
    void OnTriggerStaying(engine::Collider& other) override { ShowIfMine(other, false); }
    void OnTriggerLeft(engine::Collider& other) override { ShowIfMine(other, true); }

    BOOST_DESCRIBE_CLASS(CarCamera, (BattleCamera),
                         (hitMask, speed, moveTowardsSpeed, sphereCastRadius, correctCamDistance), (), ())

protected:
    void Unsubscribes() override;
    void OnZoomBtn() override;
    void CamRegularMotion() override;
    void ShowKillerMotion() override;
    void ZoomMotion() override;

private:
    void AfterBattleInit();
    void MoveAroundBarriers(const engine::Vector3& hitPoint);
    void NormalMove();
    void CamLookAtTarget();
    void ShowIfMine(const engine::Collider& collider, bool visible);

    engine::Ref<CarController> myCar;
    // For the car.
    engine::Vector3 camDeltaPos{};
    engine::Vector3 lookDeltaPos{};
    // In the world, of this frame.
    engine::Vector3 camPos{};
    engine::Vector3 lookPos{};
};

} // namespace game
