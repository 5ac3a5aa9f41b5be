#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Vectors.h"

namespace game {

class VehicleController;

/// Raises dust where the vehicle last struck something, once for each time that it rocks.
class DustController : public engine::Component {
public:
    int maxParticleSystems = 1;            ///< in one burst
    float angularVelocityThreshold = 0.5f; ///< radians a second of pitch or roll

    void OnCreated() override;
    void OnContactBegan(const engine::Contact& collision) override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(DustController, (engine::Component), (maxParticleSystems, angularVelocityThreshold), (), ())

private:
    engine::Ref<VehicleController> vehicleController;
    std::vector<engine::Vector3> groundContacts;
    bool isDusting = false;
};

} // namespace game
