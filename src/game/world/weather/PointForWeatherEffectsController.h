#pragma once
#include <vector>

#include "engine/core/Component.h"

namespace engine {
class ParticleSystem;
} // namespace engine

namespace game {

class IPositionSynchroniser;
class VehicleController;

/// Keeps rain or snow over the player's own vehicle, by the position synchroniser on its object.
class PointForWeatherEffectsController : public engine::Component {
public:
    std::vector<engine::Ref<engine::ParticleSystem>> effectsForPlay; ///< started when the vehicle is there

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(PointForWeatherEffectsController, (engine::Component), (effectsForPlay), (), ())

private:
    void FindMainVehicleAndStartFallowing();
    void PlayEffects() const;

    engine::Ref<VehicleController> ourVehicle;
    engine::Ref<IPositionSynchroniser> positionSynchroniser;
};

} // namespace game
