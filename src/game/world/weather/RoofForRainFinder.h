#pragma once
#include "engine/core/Component.h"
#include "engine/core/Layers.h"
#include "engine/math/Vectors.h"

namespace engine {
class ParticleSystem;
} // namespace engine

namespace game {

/// Stops the rain while there is a roof over a point.
class RoofForRainFinder : public engine::Component {
public:
    engine::Ref<engine::ParticleSystem> rootParticleSystem; ///< that of its object when none
    engine::Ref<engine::SceneObject> checkPoint;            ///< its object when none
    engine::LayerMask barriersLayers;
    engine::Vector3 findingDirection = engine::UP;
    float findingLenght = 50; ///< metres
    float checkInterval = 1;  ///< seconds

    bool FindBarriers() const;
    void EffectOn();
    void EffectOff();

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(RoofForRainFinder, (engine::Component),
                         (rootParticleSystem, checkPoint, barriersLayers, findingDirection, findingLenght,
                          checkInterval, EffectOn, EffectOff),
                         (), ())

private:
    void CheckRoof();

    float timeWithoutCheck = 100; ///< so the first frame looks
};

} // namespace game
