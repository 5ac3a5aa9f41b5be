#pragma once
#include <vector>

#include "game/vehicles/flight/parts/Aileron.h"

namespace game {

class AircraftController;
class Propeller;

/// Spins an aeroplane's propellers and, on the player's own, turns the flaps and shakes the body.
class AircraftAnimationController : public engine::Component {
public:
    /// One physics step.
    void Receive();
    void SpinPropeller(float value);
    void TurnAilerons(Aileron::Steering steering, float value);
    void RestoreValues();

    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(AircraftAnimationController, (engine::Component), (), (), ())

private:
    void PlaceBody(const glm::vec3& offset);

    engine::Ref<AircraftController> aircraftController;
    std::vector<engine::Ref<Aileron>> ailerons;
    std::vector<engine::Ref<Propeller>> propellers;
    float currentVerticalTurnValue = 0;
    float currentHorizontalTurnValue = 0;
    glm::vec3 initialBodyLocalPosition{};
};

} // namespace game
