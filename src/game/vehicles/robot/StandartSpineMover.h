/*
 * Keeps the turret's angle as a running sum of steps and turns the spine bone by each of them. The
 * subclass adds a second object, which gets the same steps about its own y axis.
 */
#pragma once
#include "game/vehicles/robot/BaseSpineMover.h"

namespace game {

/// For a spine bone whose negative x axis points up.
class StandartSpineMover : public BaseSpineMover {
public:
    engine::Ref<engine::SceneObject> Spine = engine::needed;
    // At zero both ways of turning give a step of zero, so the spine stands still until a speed is
    // set.
    float TurretRotationSpeed = 0; ///< degrees a second

    void RotationToValue(float targetRotationValue) override;
    float RotateOnProcentOfMaxRotationSpeed(float coeff) override;
    void ResetRotation() override { currentRotationValue = 0; }
    void SetRotationSpeed(float newRotationSpeed) override { TurretRotationSpeed = newRotationSpeed; }

    BOOST_DESCRIBE_CLASS(StandartSpineMover, (engine::Component), (Spine, TurretRotationSpeed), (), ())

protected:
    // The bone's x axis points down, so a turn that is positive about the upward axis is negative
    // about x.
    virtual void RotateSpine(float deltaRotation) { Spine->Rotate({-deltaRotation, 0, 0}); }

private:
    // Counted, not read from the bone: any code that turns the spine has to add its step here, or
    // RotationToValue will start from a wrong angle.
    float currentRotationValue = 0;
};

/// Turns a second, upright object along with the spine.
class StandartComponentSpineMoverWithControlOtherObject : public StandartSpineMover {
public:
    engine::Ref<engine::SceneObject> objectForSecondaryRotate = engine::needed;

    void ResetRotation() override;

    BOOST_DESCRIBE_CLASS(StandartComponentSpineMoverWithControlOtherObject, (StandartSpineMover),
                         (objectForSecondaryRotate), (), ())

protected:
    // Calls the base first, then turns the second object by the same angle with its sign
    // unchanged, since its y axis points up.
    void RotateSpine(float deltaRotation) override;
};

} // namespace game
