#pragma once
#include "engine/math/Numbers.h"
#include "engine/render/Camera.h"
#include "engine/render/Gizmos.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace game {

ENUM(SkyDomeType, int, Cylindrical = 0, Hemisphere = 1)

/// A picture around every camera that never comes nearer: far mountains, or clouds that flow.
class SkyDome : public engine::Component, public engine::HasGizmos {
public:
    engine::Asset<engine::Texture> skyTexture;
    engine::Asset<engine::Shader> shader;
    SkyDomeType type = SkyDomeType::Hemisphere;
    engine::Asset<engine::Mesh> meshSkyDome;
    float exposure = 0;
    float domeHeight = 0; ///< of its middle above the camera
    bool imitateFog = true;
    float fogHeight = 0;
    float fogSpread = 0.1f;
    bool flow = true;
    float flowRotate = 0; ///< degrees from forward
    float flowSpeed = 1;

    void Init();
    /// A copy whose second uv says where the picture flows; none of none.
    engine::Asset<engine::Mesh> GenerateFlowMap(const engine::Asset<engine::Mesh>& mesh) const;
    /// Against the clock.
    static engine::Vector2 RotateVector(const engine::Vector2& vec, const engine::Vector2& around, float degrees);
    static float Remap(float value, float low, float high) { return engine::Ratio(value - low, high - low); }

    void OnEnabled() override;
    /// Only where there is a display.
    void OnStarted() override;
    void OnDestroyed() override;
    void DrawGizmos(engine::Gizmos& gizmos, bool isSelected) override;

    BOOST_DESCRIBE_CLASS(SkyDome, (engine::Component),
                         (skyTexture, shader, type, meshSkyDome, exposure, domeHeight, imitateFog, fogHeight, fogSpread,
                          flow, flowRotate, flowSpeed),
                         (), ())

private:
    void SkyUpdate(engine::Camera& camera);

    engine::Asset<engine::Material> material;
    engine::Asset<engine::Mesh> meshGenerated;
};

} // namespace game
