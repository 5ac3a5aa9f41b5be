#pragma once
#include <string>
#include <string_view>

#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "engine/math/Curve.h"
#include "engine/math/Vectors.h"

namespace engine {
class Camera;
class Material;
class ParticleSystem;
} // namespace engine

namespace game {

/// Base of the components that animate one property of the own material of their object's renderer.
class FX_MaterialAnimator : public engine::Component {
public:
    void OnStarted() override;

protected:
    void Write(std::string_view property, float value);

private:
    engine::Asset<engine::Material> material;
};

/// Fades "_Opacity" in and out again, once the tracked particles have stopped.
class FX_ShaderOpacityAnimator : public FX_MaterialAnimator {
public:
    float Opacity = 0;
    float TimeStart = 0; ///< seconds of fading in
    float TimeEnd = 0;   ///< seconds of fading out
    engine::Ref<engine::ParticleSystem> Tracking;

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(FX_ShaderOpacityAnimator, (engine::Component), (Opacity, TimeStart, TimeEnd, Tracking), (), ())

private:
    float time1 = 0;
    float time2 = 0;
};

/// Runs a property from 0 down to -1.
class FX_ShaderTimeAnimation : public FX_MaterialAnimator {
public:
    float lifeTime = 1;    ///< seconds
    float destroyTime = 1; ///< seconds after the run
    std::string variablesName = "variables name";
    bool DestroyThisObject = false;
    bool Reload = false; ///< holds it at its start

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(FX_ShaderTimeAnimation, (engine::Component),
                         (lifeTime, destroyTime, variablesName, DestroyThisObject, Reload), (), ())

private:
    float time = 0;
};

/// Runs "_Slice" along a curve, again and again with a pause between.
class FX_ShieldAnimator : public FX_MaterialAnimator {
public:
    static constexpr float PAUSE = 2; ///< seconds

    float TimeAnimation = 0;           ///< seconds
    engine::Curve SliceAnimationCurve; ///< over 0 to 1
    bool Reload = false;               ///< holds it at its start

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(FX_ShieldAnimator, (engine::Component), (TimeAnimation, SliceAnimationCurve, Reload), (), ())

private:
    float time1 = 0;
};

/// A shield that follows a robot without turning with it.
class FX_Shield_Kostyl : public engine::Component {
public:
    engine::Ref<engine::SceneObject> Robot;
    engine::Vector3 PositionShield{};

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(FX_Shield_Kostyl, (engine::Component), (Robot, PositionShield), (), ())
};

/// Lets a camera make a depth texture.
class FX_CameraDepthTextureRender : public engine::Component {
public:
    engine::Ref<engine::Camera> camera;

    void OnEnabled() override;

    BOOST_DESCRIBE_CLASS(FX_CameraDepthTextureRender, (engine::Component), (camera), (), ())
};

} // namespace game
