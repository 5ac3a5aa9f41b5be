#pragma once
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/math/Colors.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class ParticleSystem;
} // namespace engine

namespace game {

class ParticleSystemWrapper;

/// The particle templates that belong to a map's ground and air.
class MapParticles : public engine::Component, public Singleton<MapParticles, SecondCopy::Replaces> {
public:
    using Effect = engine::Template<engine::SceneObject>;

    Effect groundDust;                                     ///< kicked up by an impact
    engine::Template<engine::ParticleSystem> groundDustZL; ///< behind a driving vehicle
    Effect cloudsTemplate;                                 ///< around the own vehicle, from high quality on
    engine::Color cloudsColor = engine::Colors::WHITE;
    engine::Template<ParticleSystemWrapper> waterTrail; ///< below a low helicopter
    std::vector<Effect> cameraParticles;                ///< the battle camera carries a copy of each

    const Effect& GroundDust() const { return groundDust; }
    const engine::Template<engine::ParticleSystem>& GroundDustZL() const { return groundDustZL; }
    const engine::Color& CloudsColor() const { return cloudsColor; }
    const engine::Template<ParticleSystemWrapper>& WaterTrail() const { return waterTrail; }
    const std::vector<Effect>& CameraParticles() const { return cameraParticles; }

    void OnCreated() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(MapParticles, (engine::Component),
                         (groundDust, groundDustZL, cloudsTemplate, cloudsColor, waterTrail, cameraParticles), (), ())

private:
    void OnMainTankAppeared();
};

} // namespace game
