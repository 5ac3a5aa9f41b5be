#pragma once
#include "game/vehicles/ground/ShellTankController.h"

namespace game {

class TransmissionControllerZL;

/// The tracked tank of the ZL line: speed and turn follow the controls with inertia.
class TankControllerZL : public ShellTankController {
public:
    engine::Asset<engine::AudioClip> idleSound;
    engine::Asset<engine::AudioClip> trackSound;
    engine::Asset<engine::AudioClip> accelerationSound;
    engine::Asset<engine::AudioClip> reverseSound;
    float xAxisAccelerationStep = 4;          ///< change of the turn axis in a second
    float yAxisAccelerationStep = 1.5f;       ///< of the drive axis
    float xAxisInertion = 1.2f;               ///< factor on the step while the axis eases towards 0
    float yAxisInertion = 0.45f;              ///< the same for the drive
    float yAxisChangingDirectionInertion = 5; ///< factor on either step while the control has the other sign
    float rotationSpeedInZoom = 20;           ///< at most

    float XAxisAcceleration() const override { return xAxisAcceleration; }
    float YAxisAcceleration() const override { return yAxisAcceleration; }
    float RotationSpeed() const override { return MaxSpeed() * rotationSpeedQualifier * xAxisAcceleration; }
    float ZoomRotationSpeed() const override;
    /// One step of an axis from `oldSpeed` towards `newSpeed`; announces the state that this means.
    float Accelerate(float oldSpeed, float newSpeed, float step, float inertionRatio, bool xAxis) const;

    engine::Task<> OnNetworkInstantiate(engine::MessageInfo info) override;
    void OnPhysicsStep() override;
    void MovePlayerOrOurBot() override;
    void AnimateClone() override;
    void Respawn(Vector3 position, Quaternion rotation, bool restoreLife) override;

    BOOST_DESCRIBE_CLASS(TankControllerZL, (ShellTankController),
                         (idleSound, trackSound, accelerationSound, reverseSound, xAxisAccelerationStep,
                          yAxisAccelerationStep, xAxisInertion, yAxisInertion, yAxisChangingDirectionInertion,
                          rotationSpeedInZoom),
                         (), ())

protected:
    // Each advances its axis from the control and returns it. A bot does so whenever the axis is read.
    float CalcXAxisAcceleration() const;
    float CalcYAxisAcceleration() const;
    Vector3 LimitClimb(const Vector3& velocity) const override;

    mutable float xAxisAcceleration = 0; ///< -1 to 1
    mutable float yAxisAcceleration = 0;

private:
    engine::Ref<TransmissionControllerZL> transmissionController;
};

} // namespace game
