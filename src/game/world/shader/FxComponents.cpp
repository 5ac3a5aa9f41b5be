/*
 * Drives visual effects from frame to frame: material properties that fade or follow a curve, and
 * a shield held at an offset from a robot. The material animators share a base that takes the
 * renderer's material in OnStarted; without a renderer their writes do nothing.
 */
#include "game/world/shader/FxComponents.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "engine/render/Camera.h"
#include "engine/render/ParticleSystem.h"

namespace game {

using namespace engine;

void FX_MaterialAnimator::OnStarted() {
    if (auto* renderer = Object().Get<Renderer>()) material = renderer->Material();
}

void FX_MaterialAnimator::Write(std::string_view property, float value) {
    if (material) material->SetFloat(property, value);
}

void FX_ShaderOpacityAnimator::OnFrame() {
    time1 += Time::Delta();
    if (time1 < TimeStart) {
        // With TimeStart 2 and Opacity 0.8, one second in gives 1 / 2 * 0.8 = 0.4.
        Write("_Opacity", time1 / TimeStart * Opacity);
    } else if (time2 < TimeEnd) {
        time2 += Time::Delta();
        Write("_Opacity", Lerp(Opacity, 0, time2 / TimeEnd));
    }
    // Playing particles set both clocks back each frame, so the fade gets going only after they
    // stop.
    if (Tracking && Tracking->IsPlaying()) time1 = time2 = 0;
}

void FX_ShaderTimeAnimation::OnFrame() {
    time += Time::Delta();
    if (time < lifeTime) Write(variablesName, -(time / lifeTime));
    if (time > lifeTime + destroyTime && DestroyThisObject) Destroy(Object());
    if (Reload) time = 0;
}

void FX_ShieldAnimator::OnFrame() {
    time1 += Time::Delta();
    if (time1 <= TimeAnimation) Write("_Slice", SliceAnimationCurve(InverseLerp(0, TimeAnimation, time1)));
    // With TimeAnimation 3 the curve ends at 3 seconds and starts over after 5.
    if (Reload || time1 > TimeAnimation + PAUSE) time1 = 0;
}

void FX_Shield_Kostyl::OnFrame() {
    if (Robot) Object().SetPosition(Robot->Position() + PositionShield);
    Object().SetAngles(Vector3(0));
}

void FX_CameraDepthTextureRender::OnEnabled() {
    if (camera) camera->makesDepthTexture = true;
}

} // namespace game
