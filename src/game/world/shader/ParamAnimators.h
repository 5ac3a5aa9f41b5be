#pragma once
#include <string>

#include "engine/content/Asset.h"

namespace engine {
class Material;
} // namespace engine

namespace game {

/// Base of the small animators of one material's properties. Its owner calls `CustomUpdate` each frame.
class ParamAnimatorBase {
public:
    explicit ParamAnimatorBase(engine::Asset<engine::Material> material) : materialForAnimation(std::move(material)) {}
    virtual ~ParamAnimatorBase() = default;

    virtual void On() { isActive = true; }
    virtual void Refresh() {}
    virtual void Off() { isActive = false; }
    virtual void CustomUpdate() {}

protected:
    engine::Asset<engine::Material> materialForAnimation;
    bool isActive = false;
};

/// Switches a flag: an int property and the keyword of the same name.
class ParamAnimatorBool : public ParamAnimatorBase {
public:
    ParamAnimatorBool(engine::Asset<engine::Material> material, std::string boolParamName);

    void On() override { SetFlag(true); }
    void Off() override { SetFlag(false); }

protected:
    void SetFlag(bool isSet);

private:
    std::string boolParamName;
};

/// Also moves a float between two values; the flag goes off once the float is back.
class ParamAnimatorBoolFloat : public ParamAnimatorBool {
public:
    /// Times in seconds; one of about 0 counts as 1.
    ParamAnimatorBoolFloat(engine::Asset<engine::Material> material, std::string boolParamName,
                           std::string floatParamName, float offValue, float onValue, float onAnimationTime,
                           float offAnimationTime);

    void On() override;
    void Off() override { isOn = false; }
    void CustomUpdate() override;

protected:
    float offValue;
    float currentFloatValue;

private:
    std::string floatParamName;
    float onValue;
    float onAnimationSpeed;
    float offAnimationSpeed;
    bool isOn = false;
};

/// `Refresh` lets the float rise again from its off value.
class ParamAnimatorBoolFloatRefreshable : public ParamAnimatorBoolFloat {
public:
    using ParamAnimatorBoolFloat::ParamAnimatorBoolFloat;

    void Refresh() override { currentFloatValue = offValue; }
};

} // namespace game
