/*
 * Gathers what the shaders need to know about camera, sun, air and wind, and writes it into a
 * program's uniforms. The constructor reads the camera and the sun; `Tell` adds the atmosphere and
 * wind from the scene, which must outlive this object. Shadow values keep their defaults until
 * they are set from outside, so that has to happen before `Tell`.
 */
#include "engine/display/Lighting.h"

#include "engine/render/Light.h"
#include "engine/render/Rendering.h"

namespace engine {
namespace {

constexpr double LONGEST_SHADER_TIME = 3600; ///< seconds; a float that grew on would make waves and wind jerk

/// Speed, amplitude and frequency of the big or small wind; calm unless its keyword is on.
Vector3 Wind(const Rendering& scene, const std::string& kind, std::string_view keyword) {
    if (!scene.globalKeywords.contains(keyword)) return Vector3(0);
    const auto number = [&](const char* name) {
        // Builds the name from its parts: "Big" and "Speed" look up `_WindBigSpeed`. A missing
        // value counts as 0.
        const auto found = scene.globalValues.find("_Wind" + kind + name);
        return found == scene.globalValues.end() ? 0 : found->second.x;
    };
    return {number("Speed"), number("Amplitude"), number("Frequency")};
}

} // namespace

Lighting::Lighting(const Camera& camera, const Rendering& scene)
    : scene(scene),
      toClip(camera.Projection() * camera.ToView()),
      eye(camera.Object().Position()),
      sunRotation(FromTo(FORWARD, Normalized(Vector3(-0.4f, -1, 0.5f)))) {
    // Only the first directional light counts as the sun. Without one, the slanting default
    // direction and white colour stay, and no shadows are cast.
    const auto sun = std::ranges::find(scene.lights, Light::Kind::Directional, &Light::kind);
    if (sun == scene.lights.end()) return;
    sunRotation = (*sun)->Object().Rotation();
    sunColor = (*sun)->color * (*sun)->intensity;
    sunCastsShadows = (*sun)->castsShadows;
}

void Lighting::Tell(const ShaderProgram& program) const {
    const Atmosphere& air = scene.atmosphere;
    program.Set("toClip", toClip);
    program.Set("eye", eye);
    // The remainder is taken before narrowing to float, so the fraction keeps its precision:
    // 3601.5 becomes 1.5.
    program.Set("time", static_cast<float>(std::fmod(Time::Now(), LONGEST_SHADER_TIME)));
    program.Set("toSun", sunRotation * -FORWARD);
    program.Set("sunColor", sunColor);
    program.Set("ambient", Vector3(air.ambient));
    program.Set("bounce", Vector3(air.bounce));
    program.Set("zenith", Vector3(air.sky ? air.sky->MainColor() : air.ambient));
    // The alpha serves as the switch for fog: 1 on, 0 off.
    program.Set("fogColor", Color(Vector3(air.fogColor), air.isFoggy ? 1 : 0));
    // Keeps the end at least 0.01 beyond the start, so the range has a width to divide by: 50 and
    // 50 become 50 and 50.01.
    program.Set("fogRange", Vector2(air.fogStart, std::max(air.fogEnd, air.fogStart + 0.01f)));
    program.Set("toShadow", toShadow);
    program.Set("shadowTexel", shadowTexel);

    const auto direction = scene.globalValues.find("_WindDirection");
    program.Set("windDirection", direction == scene.globalValues.end() ? Vector3(0) : Vector3(direction->second));
    program.Set("bigWind", Wind(scene, "Big", "_WIND_MAINBENDING"));
    program.Set("smallWind", Wind(scene, "Small", "_WIND_DETAILBENDING"));
}

} // namespace engine
