/*
 * Turns the spine no faster than its speed allows and counts the angle it has turned. Both ways of
 * turning go through the virtual RotateSpine, so a subclass can move more objects by the same
 * step.
 */
#include "game/vehicles/robot/StandartSpineMover.h"

#include "engine/core/Time.h"
#include "engine/math/Angles.h"

namespace game {

using namespace engine;

void StandartSpineMover::RotationToValue(float targetRotationValue) {
    const float longest = TurretRotationSpeed * Time::Delta();
    const float way = DeltaAngle(currentRotationValue, targetRotationValue);
    // At 90 degrees a second and a frame of 0.02 seconds the longest step is 1.8 degrees. With -30
    // to go the step is -1.8; with 1 to go it is 1, so the spine does not swing past the target.
    const float step = std::copysign(std::min(std::abs(way), longest), way);
    RotateSpine(step);
    currentRotationValue += step;
}

float StandartSpineMover::RotateOnProcentOfMaxRotationSpeed(float coeff) {
    // The coefficient is not clamped here: -0.5 turns at half speed the other way.
    const float step = TurretRotationSpeed * coeff * Time::Delta();
    RotateSpine(step);
    currentRotationValue += step;
    return step;
}

void StandartComponentSpineMoverWithControlOtherObject::RotateSpine(float deltaRotation) {
    StandartSpineMover::RotateSpine(deltaRotation);
    objectForSecondaryRotate->Rotate({0, deltaRotation, 0});
}

void StandartComponentSpineMoverWithControlOtherObject::ResetRotation() {
    StandartSpineMover::ResetRotation();
    objectForSecondaryRotate->SetLocalAngles({});
}

} // namespace game
