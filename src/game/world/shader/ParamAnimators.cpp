/*
 * Animates shader parameters: one class switches a flag, kept both as an int and as a keyword, and
 * another built on it moves a float between an off and an on value. On raises the flag at once,
 * and repeated calls of CustomUpdate then move the float. On the way back the flag stays up until
 * the float has reached its off value.
 */
#include "game/world/shader/ParamAnimators.h"

#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "engine/render/Material.h"

namespace game {

using namespace engine;

namespace {

constexpr float NEAR_OFF_VALUE = 0.02f;

// A way from 0 to 3 in 2 seconds gives a speed of 1.5. For 0.01 seconds or less the divisor is 1,
// which avoids dividing by zero.
float SpeedOver(float way, float seconds) { return std::abs(way) / (seconds > 0.01f ? seconds : 1); }

} // namespace

ParamAnimatorBool::ParamAnimatorBool(Asset<Material> material, std::string boolParamName)
    : ParamAnimatorBase(std::move(material)), boolParamName(std::move(boolParamName)) {}

void ParamAnimatorBool::SetFlag(bool isSet) {
    isActive = isSet;
    materialForAnimation->SetInt(boolParamName, isSet ? 1 : 0);
    materialForAnimation->SetKeyword(boolParamName, isSet);
}

ParamAnimatorBoolFloat::ParamAnimatorBoolFloat(Asset<Material> material, std::string boolParamName,
                                               std::string floatParamName, float offValue, float onValue,
                                               float onAnimationTime, float offAnimationTime)
    : ParamAnimatorBool(std::move(material), std::move(boolParamName)),
      offValue(offValue),
      currentFloatValue(offValue),
      floatParamName(std::move(floatParamName)),
      onValue(onValue),
      onAnimationSpeed(SpeedOver(onValue - offValue, onAnimationTime)),
      offAnimationSpeed(SpeedOver(onValue - offValue, offAnimationTime)) {}

void ParamAnimatorBoolFloat::On() {
    SetFlag(true);
    isOn = true;
}

void ParamAnimatorBoolFloat::CustomUpdate() {
    if (!isActive) return;
    const float speed = isOn ? onAnimationSpeed : offAnimationSpeed;
    currentFloatValue = MoveTowards(currentFloatValue, isOn ? onValue : offValue, speed * Time::Delta());
    // Close to offValue the float snaps to it and the flag falls; the write below still stores
    // that exact value.
    if (!isOn && std::abs(currentFloatValue - offValue) < NEAR_OFF_VALUE) {
        currentFloatValue = offValue;
        SetFlag(false);
    }
    materialForAnimation->SetFloat(floatParamName, currentFloatValue);
}

} // namespace game
