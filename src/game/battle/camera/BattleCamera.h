#pragma once
#include "engine/core/Component.h"
#include "engine/math/Rotations.h"
#include "game/battle/camera/CamState.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Camera;
} // namespace engine

namespace game {

class EventInfo;
class VehicleController;
enum class EventId : int;

/// The player's view of a battle, on the object that carries the main camera or is its parent. It follows the life of
/// the own vehicle; each kind of vehicle has a kind of camera that supplies the motions.
class BattleCamera : public engine::Component, public Singleton<BattleCamera, SecondCopy::Replaces> {
public:
    static constexpr int LATE_ORDER = -100; ///< indicators and sights are placed by the view of the same frame

    float turretIndicationZoomSqrDist = 2000;
    float vehicleIndicationZoomSqrDist = 2000;
    float cameraZoomMoveSpeed = 500;      ///< metres a second
    float cameraZoomFOVChangeSpeed = 250; ///< degrees a second
    float defaultCamFOV = 60;
    float zoomedCamFOV = 10;
    float enemyShowingRotationSpeed = 1; ///< not read

    float TurretIndicationZoomSqrDist() const { return turretIndicationZoomSqrDist; }
    float VehicleIndicationZoomSqrDist() const { return vehicleIndicationZoomSqrDist; }
    float CameraZoomMoveSpeed() const { return cameraZoomMoveSpeed; }
    float CameraZoomFOVChangeSpeed() const { return cameraZoomFOVChangeSpeed; }
    float DefaultCamFOV() const { return defaultCamFOV; }
    float ZoomedCamFOV() const { return zoomedCamFOV; }
    bool IsZoomed() const { return currentState == &zoomedState; }

    /// Back to the place where it stood before the own vehicle appeared.
    virtual void ReturnToStart();
    virtual void SwitchToKiller();
    virtual void OnDeathAnimationDone();
    /// Once a frame, for a camera that can zoom.
    void CheckJoystickZoomBtn();
    /// Flies the main camera to the own vehicle's gun.
    engine::Routine CameraToShotPoint();

    void OnCreated() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(BattleCamera, (engine::Component),
                         (turretIndicationZoomSqrDist, vehicleIndicationZoomSqrDist, cameraZoomMoveSpeed,
                          cameraZoomFOVChangeSpeed, defaultCamFOV, zoomedCamFOV, enemyShowingRotationSpeed),
                         (), ())

protected:
    /// Each time the own vehicle appears, which it does again after a reconnect.
    virtual void Init();
    virtual void Unsubscribes();
    virtual void OnVehicleKilled(EventId id, const EventInfo* info);
    virtual void SwitchToMyVehicle();
    virtual void OnTargetAimed(EventId id, const EventInfo* info);
    virtual void ChangeZoomState();
    virtual void OnBattleEnd();
    virtual void ResetCameraParams();
    virtual void SetLookPoint(engine::SceneObject* point);

    virtual void OnZoomBtn() = 0;
    virtual void CamRegularMotion() = 0;
    virtual void ShowKillerMotion() = 0;
    virtual void ZoomMotion() = 0;

    /// One step of the main camera's field of view towards `camFOV`.
    void SetFOV();
    void MoveToStartPose();

    const CamState idleState{*this};
    const CamState regularState{*this, &BattleCamera::CamRegularMotion};
    const CamState showKillerState{*this, &BattleCamera::ShowKillerMotion};
    const CamState zoomedState{*this, &BattleCamera::ZoomMotion};
    const CamState* currentState = nullptr; ///< none until the own vehicle appears

    float camFOV = 0; ///< the field of view that it is on its way to
    bool targetAimed = false;
    engine::Ref<engine::Camera> mainCam;
    engine::Ref<engine::SceneObject> camTransform; ///< the main camera's object
    engine::Ref<engine::SceneObject> lookPointTransform;
    engine::Ref<VehicleController> myVehicle;
    engine::Ref<VehicleController> killer; ///< until the own vehicle is back
    engine::Ref<VehicleController> vehicleInView;
    engine::Vector3 camStartPos{};
    engine::Quaternion camStartRotation = engine::NO_ROTATION;
    engine::Ref<engine::SceneObject> camStartParent;

private:
    void Listen(bool isListening);
    void CopyCameraParticles();
    void OnVehicleLeft(EventId id, const EventInfo* info);

    bool wasInitialized = false;
};

} // namespace game
