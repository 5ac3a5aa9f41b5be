#pragma once
#include "game/vehicles/ground/AxleInfo.h"
#include "game/vehicles/ground/ShellTankController.h"

namespace engine {
class TransformView;
} // namespace engine

namespace game {

/// The wheeled tank of the ZR line. Its owner drives it by the torques of sprung wheels, and its `MaxSpeed` counts in
/// kilometres an hour. Copies get their place from a `TransformView`, which stands before it on the object.
class TankControllerZR : public ShellTankController {
public:
    std::string shellTemplateName = "Shell_1";
    engine::Asset<engine::AudioClip> machinegunReloadingSound;
    engine::Asset<engine::AudioClip> agsReloadingSound;
    engine::Asset<engine::AudioClip> atgwReloadingSound;
    std::vector<AxleInfo> axleInfos;
    float engineTorque = 600;       ///< a tenth of the newton metres at each driven wheel
    float brakingPower = 300;       ///< newton metres at each wheel
    float steeringSensitivity = 20; ///< degrees at the full turn axis
    float suspSpring = 35000;
    float suspDamping = 1200;
    float suspTarget = 0.5f;
    float downForce = 3;          ///< newtons for the square of a metre a second
    float stopSpeed = 0.4f;       ///< metres a second below which it stands
    float stability = 0.3f;       ///< how far the righting torque looks ahead
    float stabilitySpeed = 2;     ///< shortens that look; the torque grows with its square
    float returnToUpTorque = 400; ///< while it lies on its roof

    float speed = 0; ///< forwards, metres a second
    float speedKmH = 0;
    float cloneSteer = 0; ///< degrees that the wheels of a copy show

    float CurrentSpeed() const override { return speedKmH; }
    float MaxVelocity() const;                                       ///< metres a second
    float DragStartVelocity() const { return 0.8f * MaxVelocity(); } ///< from here the drive fades
    bool IsRotateOnPlace() const { return isRotateOnPlace; }
    void SetIsRotateOnPlace(bool value);
    engine::SceneObject* BodyMeshTransform() const override;
    engine::SceneObject* GetShotPoint(const BattleItem& weapon) const override;

    engine::Task<> OnNetworkInstantiate(engine::MessageInfo info) override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnPhysicsStep() override;
    void MovePlayerOrOurBot() override;
    void Respawn(Vector3 position, Quaternion rotation, bool restoreLife) override;

    void OnNetworkSerializeView(engine::StateStream& stream, const engine::MessageInfo& info) override;
    void MoveClone() override;

    BOOST_DESCRIBE_CLASS(TankControllerZR, (ShellTankController),
                         (shellTemplateName, machinegunReloadingSound, agsReloadingSound, atgwReloadingSound, axleInfos,
                          engineTorque, brakingPower, steeringSensitivity, suspSpring, suspDamping, suspTarget,
                          downForce, stopSpeed, stability, stabilitySpeed, returnToUpTorque),
                         (), ())

protected:
    void OnMaxSpeedChanged() override { CalcCachedSpeedLimitValues(); }
    void OnTankKilledForMain(EventId eventId, const EventInfo* info) override;
    void OnIamMaster(EventId eventId, const EventInfo* info) override;
    float TurretAxisControl() const override;
    std::string ShellName() const override { return shellTemplateName; }
    float SpeedAtShot() const override { return speed; }

private:
    void SetUpWheel(WheelZR& wheel, const AxleInfo& axle) const;
    void CalcCachedSpeedLimitValues();
    void MeasureSpeed();
    void ReadControls();
    void KeepUpright();
    void BringToRest();

    void HideUntilPlaced();
    engine::Task<> EnableTransformViewAsync();
    engine::SceneObject* ExtraShotPoint(engine::Ref<engine::SceneObject>& cache, std::string_view path) const;

    float steering = 0; ///< degrees
    float sqrDragStartVelocity = 0;
    float sqrDragVelocityRange = 0;
    bool isBrake = false;
    bool isRotateOnPlace = false;

    engine::Ref<engine::TransformView> networkTransformView;
    Vector3 placeBeforeHiding{};
    mutable engine::Ref<engine::SceneObject> shotPointMachineGun, shotPointAGS, shotPointATGWLeft, shotPointATGWRight;
    mutable bool useLeftATGWShotPoint = false; ///< the last missile did
};

} // namespace game
