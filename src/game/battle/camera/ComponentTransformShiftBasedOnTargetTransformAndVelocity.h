#pragma once
#include "engine/core/Component.h"
#include "game/core/collections/MemoryArrayFloat.h"
#include "game/core/scene/TransformAndDirectionFunctions.h"

namespace game {

class VehicleController;

/// Slides its object, and may turn another, while a robot walks across the view or along it: the camera lags behind.
class ComponentTransformShiftBasedOnTargetTransformAndVelocity : public engine::Component {
public:
    using Direct = TransformAndDirectionFunctions::Direct;

    engine::Ref<engine::SceneObject> robotCameraMainRoot = engine::needed;
    engine::Ref<engine::SceneObject> target;      ///< the robot; the root of this object when none
    engine::Ref<VehicleController> targetVehicle; ///< that of the target when none
    engine::Vector3 shiftDirect{};                ///< below the parent
    Direct directOrigin = Direct::forward;        ///< the axis of the target that is measured
    Direct directForNormal = Direct::right;       ///< against this one of the camera root; `right`: walking sideways
    engine::Vector2 moveFrame{};                  ///< metres at a value of -1 and of 1
    int stackShift = 4;                           ///< physics steps of delay
    int stackVelocityHistory = 25;                ///< physics steps over which the shift builds up
    Direct rotationDirect = Direct::None;         ///< `right` turns the view sideways, `up` upwards
    engine::Ref<engine::SceneObject> PointForRotation;
    engine::Vector2 RotationFrame{}; ///< degrees at a value of -1 and of 1
    float smoothTime = 0.2f;         ///< seconds

    void Initialization();
    void ShiftsUpdate();
    void CustomLateTick();
    /// From -1 to 1.
    void ApplyParametr(float parametr);
    float MaxVelocityHistorySumm() const { return maxVelocityHistorySumm; }
    void SetMaxVelocityHistorySumm(float value);

    void OnCreated() override { Initialization(); }
    void OnPhysicsStep() override;

    BOOST_DESCRIBE_CLASS(ComponentTransformShiftBasedOnTargetTransformAndVelocity, (engine::Component),
                         (robotCameraMainRoot, target, targetVehicle, shiftDirect, directOrigin, directForNormal,
                          moveFrame, stackShift, stackVelocityHistory, rotationDirect, PointForRotation, RotationFrame,
                          smoothTime),
                         (), ())

private:
    float MoveWeight() const;

    MemoryArrayFloat shiftsWithDelay{1};
    MemoryArrayFloat velocityHistory{1};
    float maxVelocityHistorySumm = 0;
    float modifiedShiftCoeff = 0;
    engine::Vector3 refForPos{};
};

} // namespace game
